import { attempt, succeeds } from './attempt.ts'
import { writeText } from './storageMissedWrites.ts'

/** A key with its text; null when it is absent. */
type Change = [key: string, text: string | null]
type StoredTexts = Readonly<Record<string, string | null>>

/** Holds a change that is being written. */
const changeKey = 'zq:change'

/**
 * Stores texts in local storage: all of them or none, also when the page dies in between. Answers which. Only a storage
 * that is too full to note the change first could be left with a part of it.
 */
export function storeTogether(texts: StoredTexts): boolean {
  return attempt(() => {
    const storage = openLocalStorage()
    const changes = Object.entries(texts).filter(([key, text]) => text !== storage.getItem(key))
    const after = Object.fromEntries(changes)
    // One alone needs no note.
    if (changes.length <= 1) return putAll(after)
    const before = Object.fromEntries(changes.map(([key]) => [key, storage.getItem(key)]))
    const isRecorded = succeeds(() => storage.setItem(changeKey, JSON.stringify({ before, after })))
    const isStored = isRecorded && putAll(after)
    if (!isStored) putAll(before)
    storage.removeItem(changeKey)
    // The note may have taken the room that the change itself needs.
    if (isStored || putWithoutNote(changes)) return true
    putAll(before)
    return false
  }, false)
}

/**
 * What shrinks makes room, and nothing is taken away before the rest is safe. Where that doesn't fit, keys go one by one,
 * in the order in which they were removed.
 */
function putWithoutNote(changes: readonly Change[]): boolean {
  const growth = ([key, text]: Change) => text!.length - (localStorage.getItem(key)?.length ?? 0)
  const removals = changes.filter(([, text]) => text === null)
  const texts = changes.filter(([, text]) => text !== null).sort((a, b) => growth(a) - growth(b))
  const makeRoom = () => removals.length > 0 && put(removals.shift()!)
  for (const change of texts) while (!put(change)) if (!makeRoom()) return false
  return removals.every(put)
}

/** Answers whether every key holds its text now. */
function putAll(texts: StoredTexts): boolean {
  const refused = Object.entries(texts).filter((entry) => !put(entry))
  // In a full storage a text may only fit once the others have shrunk.
  return refused.filter((entry) => !put(entry)).length === 0
}

function put([key, text]: Change): boolean {
  return succeeds(() => {
    if (text === localStorage.getItem(key)) return
    if (text === null) localStorage.removeItem(key)
    else writeText(localStorage, key, text)
  })
}

let isChangeFinished = false

/** Whoever comes first after a start finishes what the page before was writing. */
export function openLocalStorage(): Storage {
  if (!isChangeFinished) isChangeFinished = attempt(finishChange, true)
  return localStorage
}

/** Answers false while storage refuses both to finish the change and to undo it. */
function finishChange(): boolean {
  const note = localStorage.getItem(changeKey)
  if (!note) return true
  const { before, after }: Record<'before' | 'after', StoredTexts> = JSON.parse(note)
  // A key that holds neither text was written since: the change was over, and only its note stayed.
  const isOpen = Object.keys(after).every((key) => {
    const text = localStorage.getItem(key)
    return text === after[key] || text === before[key]
  })
  return (!isOpen || putAll(after) || putAll(before)) && succeeds(() => localStorage.removeItem(changeKey))
}
