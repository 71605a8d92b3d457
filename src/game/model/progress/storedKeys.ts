import { type StoredKey, storedKeys } from './storedKeys.data.ts'

/** The prefix of all keys in `storedKeys`. */
export const gameKeyPrefix = 'zorboclimb.'

export function storedKey(name: string): StoredKey | undefined {
  return storedKeys.find(({ key }) => name === key || (/[.:]$/.test(key) && name.startsWith(key)))
}
