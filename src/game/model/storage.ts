import { localStore } from '#shell/storage.ts'

/**
 * Runs an action that writes several keys of local storage which belong together. When any part of it throws,
 * all keys get back the texts they had and the answer is null: nothing was paid, nothing was taken.
 */
export function withRollback<T>(keys: readonly string[], action: () => T): T | null {
  const before = readStored(keys)
  if (!before) return null
  try {
    return action()
  } catch {
    // In a full storage a text may only fit once the others have shrunk back.
    before.filter((entry) => !putBack(entry)).forEach(putBack)
    return null
  }
}

/** Writes the text or throws, for use inside `withRollback`. */
export function mustWrite(key: string, text: string): void {
  if (!localStore.write(key, text)) throw new Error(`Local storage refused ${key}`)
}

/** Writes the value as JSON or throws, for use inside `withRollback`. */
export function mustWriteJson(key: string, value: unknown): void {
  if (!localStore.writeJson(key, value)) throw new Error(`Local storage refused ${key}`)
}

type StoredText = readonly [key: string, text: string | null]

/**
 * The stored texts, or null when one cannot be read. The shared store would call such a key absent, and a
 * rollback would then delete it.
 */
function readStored(keys: readonly string[]): StoredText[] | null {
  try {
    return keys.map((key) => [key, localStorage.getItem(key)])
  } catch {
    return null
  }
}

function putBack([key, text]: StoredText): boolean {
  return text === null ? localStore.remove(key) : localStore.write(key, text)
}
