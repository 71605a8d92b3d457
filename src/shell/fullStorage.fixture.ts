/** How many characters of keys and values Chromium can store. */
const capacity = 5 * 2 ** 20
const fillerKey = 'filler'

/** Fills local storage until only `free` more characters fit. */
export function fillStorage(free: number): void {
  localStorage.removeItem(fillerKey)
  const used = Object.entries(localStorage).reduce((sum, [key, text]) => sum + key.length + text.length, 0)
  localStorage.setItem(fillerKey, 'x'.repeat(capacity - used - fillerKey.length - free))
}
