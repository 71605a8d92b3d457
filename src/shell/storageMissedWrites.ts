/** What this page has written under a key since it last saw another tab's text there. */
interface OwnWrites {
  last: string
  /** The texts in whose place it wrote. */
  over: (string | null)[]
}

/** By the keys that are followed; null before the first write. */
const ownWrites = new Map<string, OwnWrites | null>()
const maxFollowed = 20

// Chromium tells a page that wakes of all that others have stored meanwhile. They had seen what it wrote before.
globalThis.addEventListener?.('freeze', forgetWrites, { capture: true })

export type MissedWrite = Pick<StorageEvent, 'key' | 'oldValue' | 'newValue'>

/**
 * A page sees what other tabs write a moment late, and what it stores meanwhile takes the place of theirs. Answers how
 * to find that out under these keys when the browser tells of another tab's write: with the text from which both tabs
 * went on, or with undefined when nothing was overwritten.
 */
export function followWrites(keys: readonly string[]) {
  for (const key of keys) ownWrites.set(key, null)
  return ({ key, oldValue, newValue }: MissedWrite): string | null | undefined => {
    const own = ownWrites.get(key ?? '')
    if (!own?.over.includes(oldValue) || localStorage.getItem(key!) !== own.last) return undefined
    // Both may have stored the same change.
    if (newValue === own.last) return undefined
    // The other tab may have gone on from there, unseen as well.
    own.over.push(newValue)
    return oldValue
  }
}

function forgetWrites(): void {
  for (const key of ownWrites.keys()) ownWrites.set(key, null)
}

/** Writes a text, and throws when the storage refuses it. */
export function writeText(storage: Pick<Storage, 'getItem' | 'setItem'>, key: string, text: string): void {
  const isFollowed = ownWrites.has(key) && storage === localStorage
  const before = isFollowed ? storage.getItem(key) : null
  storage.setItem(key, text)
  if (!isFollowed) return
  const own = ownWrites.get(key)
  const over = own?.last === before ? own.over : []
  ownWrites.set(key, { last: text, over: [...over, before].slice(-maxFollowed) })
}
