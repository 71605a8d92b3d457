import { randomUuid } from '#shell/uuid.ts'

/** Prefix of the ids of cards, goals and badges made by operators. No other ids have it. */
export const madeIdPrefix = 'c_'

export function newMadeId(): string {
  return `${madeIdPrefix}${randomUuid().replaceAll('-', '').slice(0, 16)}`
}

export function isMadeId(id: unknown): id is string {
  return typeof id === 'string' && /^c_[a-z0-9]{6,40}$/.test(id)
}
