interface Share {
  /** How much of one visitor's is under way at a time. */
  atOnce: number
  /** How much more of his may wait. */
  waiting: number
  /** What those beyond are told. */
  refuse: () => Error
}

/** Gives each visitor a share of what can be done at once. Nobody waits for another visitor's. */
export class FairShares {
  readonly #share: Share
  readonly #lines = new Map<string, { underWay: number; waiting: (() => void)[] }>()

  constructor(share: Share) {
    this.#share = share
  }

  /** Waits for room in the visitor's share. What it gives has to be called at the end; once more does no harm. */
  async enter(visitor: string): Promise<() => void> {
    const { atOnce, waiting, refuse } = this.#share
    const line = this.#lines.get(visitor) ?? { underWay: 0, waiting: [] }
    if (line.underWay < atOnce) {
      this.#lines.set(visitor, line)
      line.underWay += 1
    } else {
      if (line.waiting.length >= waiting) throw refuse()
      await new Promise<void>((begin) => line.waiting.push(begin))
    }
    let hasLeft = false
    return () => {
      if (hasLeft) return
      hasLeft = true
      const next = line.waiting.shift()
      if (next) return next()
      line.underWay -= 1
      if (line.underWay === 0) this.#lines.delete(visitor)
    }
  }
}
