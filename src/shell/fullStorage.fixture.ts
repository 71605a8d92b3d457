/** Chromium's limit for local storage: the total length of all keys and values, in characters. */
const capacity = 5 * 2 ** 20
const fillerKey = 'filler'

/** Fills local storage until only `free` more characters fit. */
export function fillStorage(free: number): void {
  localStorage.removeItem(fillerKey)
  const used = Object.entries(localStorage).reduce((sum, [key, text]) => sum + key.length + text.length, 0)
  localStorage.setItem(fillerKey, 'x'.repeat(capacity - used - fillerKey.length - free))
}
