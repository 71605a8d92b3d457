import { type StoredKey, storedKeys } from './storedKeys.data.ts'

/** The beginning of all keys of the game. */
export const gameKeyPrefix = 'zorboclimb.'

export function storedKey(name: string): StoredKey | undefined {
  return storedKeys.find(({ key }) => name === key || (/[.:]$/.test(key) && name.startsWith(key)))
}
