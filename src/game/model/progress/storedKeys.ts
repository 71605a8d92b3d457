import { type StoredKey, storedKeys } from './storedKeys.data.ts'

/** The prefix of all local storage keys used by the game. */
export const gameKeyPrefix = 'zorboclimb.'

export function storedKey(name: string): StoredKey | undefined {
  return storedKeys.find(({ key }) => name === key || (/[.:]$/.test(key) && name.startsWith(key)))
}
