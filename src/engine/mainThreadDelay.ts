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
export function watchMainThreadDelay(takeSnapshot: () => TransferSnapshot) {
  const { port1, port2 } = new MessageChannel()
  let undelayed: TransferSnapshot
  let next: ReturnType<typeof setTimeout>
  function check() {
    undelayed = takeSnapshot()
    port2.postMessage('')
  }
  port1.onmessage = () => {
    // Wait before the next check: if this message was delayed, delayed data may arrive just after it.
    next = setTimeout(check, mainThreadCheckInterval)
  }
  check()
  return {
    /** Returns `now` or, if the main thread is delaying data, the last `TransferSnapshot` before the delay began. */
    lastUndelayed: (now: TransferSnapshot) =>
      now.time - undelayed.time > 2 * mainThreadCheckInterval ? undelayed : now,
    close() {
      port1.onmessage = null
      port1.close()
      clearTimeout(next)
    },
  }
}
