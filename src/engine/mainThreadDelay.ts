import { mainThreadCheckInterval } from './figures.ts'

/** How many bytes had been transferred by a point in time (`performance.now()`). */
export interface TransferSnapshot {
  time: number
  bytes: number
}

/**
 * Detects when the main thread delays a worker's data. In Safari, both that data and the worker's messages to itself
 * pass through the main thread. As long as these messages arrive immediately, no data is delayed.
 */
export function watchMainThreadDelay(look: () => TransferSnapshot) {
  const { port1, port2 } = new MessageChannel()
  let sure: TransferSnapshot
  let next: ReturnType<typeof setTimeout>
  function ask() {
    sure = look()
    port2.postMessage('')
  }
  port1.onmessage = () => {
    // Wait before the next check: if this message was delayed, delayed data may arrive just after it.
    next = setTimeout(ask, mainThreadCheckInterval)
  }
  ask()
  return {
    /** Returns `now` or, if the main thread is delaying data, the last `TransferSnapshot` before the delay began. */
    lastSure: (now: TransferSnapshot) => (now.time - sure.time > 2 * mainThreadCheckInterval ? sure : now),
    close() {
      port1.onmessage = null
      port1.close()
      clearTimeout(next)
    },
  }
}
