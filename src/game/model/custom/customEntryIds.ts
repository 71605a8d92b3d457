import { randomUuid } from '#shell/uuid.ts'

/** Prefix of the ids of cards, goals and badges made by operators. No other ids have it. */
export const customEntryIdPrefix = 'c_'

export function newCustomEntryId(): string {
  return `${customEntryIdPrefix}${randomUuid().replaceAll('-', '').slice(0, 16)}`
}

export function isCustomEntryId(id: unknown): id is string {
  return typeof id === 'string' && /^c_[a-z0-9]{6,40}$/.test(id)
}
