export const tenMinutesMs = 10 * 60_000
/** More than come to a busy site in a day, and no more than 20 MB. */
const remembered = 100_000

/** Counts attempts by whoever makes them, and says when it is enough for the time being. */
export class Attempts {
  readonly #windowMs: number
  readonly #counts = new Map<string, { count: number; until: number }>()

  constructor(windowMs = tenMinutesMs) {
    this.#windowMs = windowMs
  }

  allow(key: string, limit: number, amount = 1): boolean {
    // Nobody sets this clock back.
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
      if (until > now && this.#counts.size <= remembered) return
      this.#counts.delete(oldest)
    }
  }
}
