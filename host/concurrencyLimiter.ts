interface ConcurrencyLimits {
  /** How many of one visitor's tasks may run at the same time. */
  concurrent: number
  /** How many further tasks may wait. */
  waiting: number
  /** Creates the error for tasks that arrive when the queue is full, and for those that have waited too long. */
  refuse: () => Error
  timeoutMs?: number
}

/** One visitor's running tasks, and functions that start the waiting ones, in order. */
interface Queue {
  underWay: number
  waiting: Set<() => void>
}

/** Limits how many tasks run at the same time for each visitor. Nobody waits for other visitors' tasks. */
export class ConcurrencyLimiter {
  readonly #limits: ConcurrencyLimits
  readonly #lines = new Map<string, Queue>()

  constructor(limits: ConcurrencyLimits) {
    this.#limits = limits
  }

  /**
   * Waits for the visitor's turn, unless the signal says that they have left. Resolves with a function to call when
   * the task is done; a second call does no harm.
   */
  async enter(visitor: string, signal?: AbortSignal): Promise<() => void> {
    signal?.throwIfAborted()
    const { concurrent, waiting, refuse } = this.#limits
    const line = this.#lines.get(visitor) ?? { underWay: 0, waiting: new Set() }
    if (line.underWay < concurrent) {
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

  #turn(line: Queue, signal?: AbortSignal): Promise<void> {
    const { refuse, timeoutMs = 20_000 } = this.#limits
    return new Promise((resolve, reject) => {
      const begin = () => {
        clearTimeout(timeout)
        resolve()
      }
      const giveUp = (reason: Error) => {
        clearTimeout(timeout)
        // Has no effect on a task that has already started.
        if (line.waiting.delete(begin)) reject(reason)
      }
      const timeout = setTimeout(() => giveUp(refuse()), timeoutMs)
      signal?.addEventListener('abort', () => giveUp(signal.reason))
      line.waiting.add(begin)
    })
  }
}
