import { randomUuid } from '#shell/uuid.ts'

/** With it begin the ids of the cards, goals and badges that operators make, and no others. */
export const madeIdPrefix = 'c_'

export function newMadeId(): string {
  return `${madeIdPrefix}${randomUuid().replaceAll('-', '').slice(0, 16)}`
}

export function isMadeId(id: unknown): id is string {
  return typeof id === 'string' && /^c_[a-z0-9]{6,40}$/.test(id)
}
