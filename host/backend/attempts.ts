const windowMs = 10 * 60_000
const remembered = 10_000

/** Counts attempts by whoever makes them, and says when it is enough for the next ten minutes. */
export class Attempts {
  readonly #counts = new Map<string, { count: number; until: number }>()

  allow(key: string, limit: number, amount = 1): boolean {
    const now = Date.now()
    const entry = this.#counts.get(key)
    if (entry && entry.until > now) {
      entry.count += amount
      return entry.count <= limit
    }
    this.#counts.delete(key)
    this.#counts.set(key, { count: amount, until: now + windowMs })
    // The oldest come first.
    for (const [oldest, { until }] of this.#counts) {
      if (until > now && this.#counts.size <= remembered) break
      this.#counts.delete(oldest)
    }
    return true
  }

  forget(key: string): void {
    this.#counts.delete(key)
  }
}
