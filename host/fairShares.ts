interface Share {
  /** How much of one visitor's is under way at a time. */
  atOnce: number
  /** How much more of his may wait. */
  waiting: number
  /** What those beyond are told, and those who have waited too long. */
  refuse: () => Error
  timeoutMs?: number
}

/** What a visitor has under way, and what begins the rest of his, one after the other. */
interface Line {
  underWay: number
  waiting: Set<() => void>
}

/** Gives each visitor a share of what can be done at once. Nobody waits for another visitor's. */
export class FairShares {
  readonly #share: Share
  readonly #lines = new Map<string, Line>()

  constructor(share: Share) {
    this.#share = share
  }

  /**
   * Waits for room in the visitor's share, unless the signal says that he has left. What it gives has to be called at the
   * end; once more does no harm.
   */
  async enter(visitor: string, signal?: AbortSignal): Promise<() => void> {
    signal?.throwIfAborted()
    const { atOnce, waiting, refuse } = this.#share
    const line = this.#lines.get(visitor) ?? { underWay: 0, waiting: new Set() }
    if (line.underWay < atOnce) {
      this.#lines.set(visitor, line)
      line.underWay += 1
    } else {
      if (line.waiting.size >= waiting) throw refuse()
      await this.#turn(line, signal)
    }
    let hasLeft = false
    return () => {
      if (hasLeft) return
      hasLeft = true
      const [next] = line.waiting
      if (next) {
        line.waiting.delete(next)
        return next()
      }
      line.underWay -= 1
      if (line.underWay === 0) this.#lines.delete(visitor)
    }
  }

  #turn(line: Line, signal?: AbortSignal): Promise<void> {
    const { refuse, timeoutMs = 20_000 } = this.#share
    return new Promise((resolve, reject) => {
      const begin = () => {
        clearTimeout(timeout)
        resolve()
      }
      const giveUp = (reason: Error) => {
        clearTimeout(timeout)
        // Whose turn has come is no longer in the line.
        if (line.waiting.delete(begin)) reject(reason)
      }
      const timeout = setTimeout(() => giveUp(refuse()), timeoutMs)
      signal?.addEventListener('abort', () => giveUp(signal.reason))
      line.waiting.add(begin)
    })
  }
}
