interface TurnsOptions {
  /** How much of one visitor's is under way at a time. */
  atOnce: number
  /** How much more of his may wait. */
  waiting: number
  /** What those beyond are told. */
  refuse: () => Error
}

/** Lets each visitor have his turns, one after another. Nobody waits for another visitor's. */
export class Turns {
  readonly #options: TurnsOptions
  readonly #lines = new Map<string, { underWay: number; waiting: (() => void)[] }>()

  constructor(options: TurnsOptions) {
    this.#options = options
  }

  /** Waits for a turn. What it gives has to be called at its end; once more does no harm. */
  async take(visitor: string): Promise<() => void> {
    const { atOnce, waiting, refuse } = this.#options
    const line = this.#lines.get(visitor) ?? { underWay: 0, waiting: [] }
    if (line.underWay < atOnce) {
      this.#lines.set(visitor, line)
      line.underWay += 1
    } else {
      if (line.waiting.length >= waiting) throw refuse()
      await new Promise<void>((begin) => line.waiting.push(begin))
    }
    let hasEnded = false
    return () => {
      if (hasEnded) return
      hasEnded = true
      const next = line.waiting.shift()
      if (next) return next()
      line.underWay -= 1
      if (line.underWay === 0) this.#lines.delete(visitor)
    }
  }
}
