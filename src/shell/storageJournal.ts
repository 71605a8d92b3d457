import { attempt, succeeds } from './attempt.ts'
import { writeValue } from './storageOverwrites.ts'

/** A key and its new value, or null if the key is to be removed. */
type Change = [key: string, text: string | null]
type StoredValues = Readonly<Record<string, string | null>>

/** Local storage key of the journal: a record of the change that is being written. */
const journalKey = 'zq:change'

/**
 * Stores values in local storage: all or none, even if the page dies in between. Returns whether they were stored.
 * Exception: if the storage is too full for the journal, a page that dies can leave the change half written.
 */
export function storeAtomically(texts: StoredValues): boolean {
  return attempt(() => {
    const storage = openLocalStorage()
    const changes = Object.entries(texts).filter(([key, text]) => text !== storage.getItem(key))
    const after = Object.fromEntries(changes)
    // A single key can't be left half written, so it needs no journal.
    if (changes.length <= 1) return putAll(after)
    const before = Object.fromEntries(changes.map(([key]) => [key, storage.getItem(key)]))
    const isRecorded = succeeds(() => storage.setItem(journalKey, JSON.stringify({ before, after })))
    const isStored = isRecorded && putAll(after)
    if (!isStored) putAll(before)
    storage.removeItem(journalKey)
    // If the change didn't fit, try again without the journal, which may have taken the space.
    if (isStored || writeWithoutJournal(changes)) return true
    putAll(before)
    return false
  }, false)
}

/**
 * Starts with the values that free the most space. Removes keys last, except that whenever a value doesn't fit, it
 * removes one key and tries again.
 */
function writeWithoutJournal(changes: readonly Change[]): boolean {
  const growth = ([key, text]: Change) => text!.length - (localStorage.getItem(key)?.length ?? 0)
  const removals = changes.filter(([, text]) => text === null)
  const texts = changes.filter(([, text]) => text !== null).sort((a, b) => growth(a) - growth(b))
  const makeRoom = () => removals.length > 0 && put(removals.shift()!)
  for (const change of texts) while (!put(change)) if (!makeRoom()) return false
  return removals.every(put)
}

/** Writes the values. Returns whether every key now has its new value. */
function putAll(texts: StoredValues): boolean {
  const refused = Object.entries(texts).filter((entry) => !put(entry))
  // Try the refused values again: in full storage, they may fit only after others have shrunk.
  return refused.filter((entry) => !put(entry)).length === 0
}

function put([key, text]: Change): boolean {
  return succeeds(() => {
    if (text === localStorage.getItem(key)) return
    if (text === null) localStorage.removeItem(key)
    else writeValue(localStorage, key, text)
  })
}

let isChangeFinished = false

/** Returns local storage. The first call on a page finishes a change that an earlier page left half written. */
export function openLocalStorage(): Storage {
  if (!isChangeFinished) isChangeFinished = attempt(finishChange, true)
  return localStorage
}

/** Finishes a half-written change, or undoes it if storage refuses. Returns false if both fail. */
function finishChange(): boolean {
  const journal = localStorage.getItem(journalKey)
  if (!journal) return true
  const { before, after }: Record<'before' | 'after', StoredValues> = JSON.parse(journal)
  // If every key has its old or its new value, the change may be half written. Any other value was written later, after
  // the change was complete.
  const mayBeUnfinished = Object.keys(after).every((key) => {
    const text = localStorage.getItem(key)
    return text === after[key] || text === before[key]
  })
  return (
    (!mayBeUnfinished || putAll(after) || putAll(before)) &&
    succeeds(() => localStorage.removeItem(journalKey))
  )
}
