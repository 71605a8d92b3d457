/** This page's latest writes to one key, without any write by another tab in between. */
interface OwnWrites {
  last: string
  /** The values that this page's writes replaced. */
  replaced: (string | null)[]
}

/** This page's recent writes to each tracked key, or null if there are none. */
const ownWrites = new Map<string, OwnWrites | null>()
const maxReplacedValues = 20

// Forget this page's writes when it goes to sleep. When it wakes up, Chromium reports everything that other tabs have
// stored since. These reports would look as if this page had overwritten the other tabs' values, but those tabs had
// already seen its writes.
globalThis.addEventListener?.('freeze', forgetWrites, { capture: true })

export type StorageChange = Pick<StorageEvent, 'key' | 'oldValue' | 'newValue'>

/**
 * Detects when this page has overwritten another tab's value. This can happen because other tabs' writes become visible
 * only after a short delay. Returns a function to call with each storage event. That function returns the value on
 * which both tabs' changes were based, or undefined if nothing was overwritten.
 */
export function createOverwriteDetector(keys: readonly string[]) {
  for (const key of keys) ownWrites.set(key, null)
  return ({ key, oldValue, newValue }: StorageChange): string | null | undefined => {
    const own = ownWrites.get(key ?? '')
    if (!own?.replaced.includes(oldValue) || localStorage.getItem(key!) !== own.last) return undefined
    // Both tabs stored the same value, so nothing was lost.
    if (newValue === own.last) return undefined
    // Count this value as overwritten too, because the other tab's next change may be based on it.
    own.replaced.push(newValue)
    return oldValue
  }
}

function forgetWrites(): void {
  for (const key of ownWrites.keys()) ownWrites.set(key, null)
}

/**
 * Writes a value. For a tracked key, also records the value that was replaced. Throws if storage refuses the new value.
 */
export function writeValue(storage: Pick<Storage, 'getItem' | 'setItem'>, key: string, text: string): void {
  const isTracked = ownWrites.has(key) && storage === localStorage
  const before = isTracked ? storage.getItem(key) : null
  storage.setItem(key, text)
  if (!isTracked) return
  const own = ownWrites.get(key)
  const replaced = own?.last === before ? own.replaced : []
  ownWrites.set(key, { last: text, replaced: [...replaced, before].slice(-maxReplacedValues) })
}
