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
  running: number
  waiting: Set<() => void>
}

/** Limits how many tasks run at the same time for each visitor. Nobody waits for other visitors' tasks. */
export class ConcurrencyLimiter {
  readonly #limits: ConcurrencyLimits
  readonly #queues = new Map<string, Queue>()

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
    const queue = this.#queues.get(visitor) ?? { running: 0, waiting: new Set() }
    if (queue.running < concurrent) {
      this.#queues.set(visitor, queue)
      queue.running += 1
    } else {
      if (queue.waiting.size >= waiting) throw refuse()
      await this.#turn(queue, signal)
    }
    let isDone = false
    return () => {
      if (isDone) return
      isDone = true
      const [next] = queue.waiting
      if (next) {
        queue.waiting.delete(next)
        return next()
      }
      queue.running -= 1
      if (queue.running === 0) this.#queues.delete(visitor)
    }
  }

  #turn(queue: Queue, signal?: AbortSignal): Promise<void> {
    const { refuse, timeoutMs = 20_000 } = this.#limits
    return new Promise((resolve, reject) => {
      const begin = () => {
        clearTimeout(timeout)
        resolve()
      }
      const giveUp = (reason: Error) => {
        clearTimeout(timeout)
        // Has no effect on a task that has already started.
        if (queue.waiting.delete(begin)) reject(reason)
      }
      const timeout = setTimeout(() => giveUp(refuse()), timeoutMs)
      signal?.addEventListener('abort', () => giveUp(signal.reason))
      queue.waiting.add(begin)
    })
  }
}
