const tenMinutesMs = 10 * 60_000
/** The maximum number of keys to remember: more than a busy site's daily visitors, in at most 20 MB of memory. */
const maxKeys = 100_000

/** Counts attempts per key. Those over a limit are refused until the key's period has passed. */
export class Attempts {
  readonly #windowMs: number
  readonly #counts = new Map<string, { count: number; until: number }>()

  constructor(windowMs = tenMinutesMs) {
    this.#windowMs = windowMs
  }

  allow(key: string, limit: number, amount = 1): boolean {
    // Monotonic, unlike `Date.now()`: changes to the system clock don't matter.
    const now = performance.now()
    let entry = this.#counts.get(key)
    if (!entry || entry.until <= now) {
      entry = { count: 0, until: now + this.#windowMs }
      this.#counts.delete(key)
      this.#counts.set(key, entry)
      this.#forgetOldest(now)
    }
    entry.count += amount
    return entry.count <= limit
  }

  forget(key: string): void {
    this.#counts.delete(key)
  }

  #forgetOldest(now: number): void {
    for (const [oldest, { until }] of this.#counts) {
      if (until > now && this.#counts.size <= maxKeys) return
      this.#counts.delete(oldest)
    }
  }
}
