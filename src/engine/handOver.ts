import { askPageEvery } from './figures.ts'

/** How many bytes had been moved at a moment of the page's clock. */
export interface Moment {
  time: number
  bytes: number
}

/**
 * Safari hands a worker what it receives by way of the page, and late when that stands still. What the worker sends to
 * itself goes the same way: while it comes back at once, missing bytes are the line's own silence.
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
    // What was held back comes with a late answer, and just after it: by the next question all of it is here.
    next = setTimeout(ask, askPageEvery)
  }
  ask()
  return {
    /** The given moment, or the last one before the page began to hold back what comes. */
    lastSure: (now: Moment) => (now.time - sure.time > 2 * askPageEvery ? sure : now),
    close() {
      port1.onmessage = null
      port1.close()
      clearTimeout(next)
    },
  }
}
