import { type StoredKey, storedKeys } from './storedKeys.data.ts'

/** All keys of the game begin with it. */
export const gameKeyPrefix = 'zorboclimb.'

export function storedKey(name: string): StoredKey | undefined {
  return storedKeys.find(({ key }) => name === key || (/[.:]$/.test(key) && name.startsWith(key)))
}
