import { randomUuid } from '#shell/uuid.ts'

/** Begins the ids of cards, goals and badges made by operators, and no other ids. */
export const madeIdPrefix = 'c_'

export function newMadeId(): string {
  return `${madeIdPrefix}${randomUuid().replaceAll('-', '').slice(0, 16)}`
}

export function isMadeId(id: unknown): id is string {
  return typeof id === 'string' && /^c_[a-z0-9]{6,40}$/.test(id)
}
