import { askPageEvery } from './figures.ts'

/** How many bytes had been transferred by a point in time (`performance.now()`). */
export interface Moment {
  time: number
  bytes: number
}

/**
 * Detects when the main thread delays a worker's data. In Safari, both that data and the worker's messages to itself
 * pass through the main thread. As long as these messages arrive immediately, no data is delayed.
 */
export function watchHandOver(look: () => Moment) {
  const { port1, port2 } = new MessageChannel()
  let sure: Moment
  let next: ReturnType<typeof setTimeout>
  function ask() {
    sure = look()
    port2.postMessage('')
  }
  port1.onmessage = () => {
    // Wait before the next check: if this message was delayed, delayed data may arrive just after it.
    next = setTimeout(ask, askPageEvery)
  }
  ask()
  return {
    /** Returns `now` or, if the main thread is delaying data, the last `Moment` before the delay began. */
    lastSure: (now: Moment) => (now.time - sure.time > 2 * askPageEvery ? sure : now),
    close() {
      port1.onmessage = null
      port1.close()
      clearTimeout(next)
    },
  }
}
