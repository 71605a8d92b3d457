import { type StoredKey, storedKeys } from './storedKeys.data.ts'

/** Prefix of all the game's keys. */
export const gameKeyPrefix = 'zorboclimb.'

export function storedKey(name: string): StoredKey | undefined {
  return storedKeys.find(({ key }) => name === key || (/[.:]$/.test(key) && name.startsWith(key)))
}
