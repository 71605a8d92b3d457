import { handOverFigures } from './figures.ts'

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
  const { askEvery, longestAnswer } = handOverFigures
  const { port1, port2 } = new MessageChannel()
  let askedAt: number
  let sure = look()
  let next: ReturnType<typeof setTimeout>
  function ask() {
    askedAt = performance.now()
    port2.postMessage('')
  }
  port1.onmessage = () => {
    const now = look()
    if (now.time - askedAt <= longestAnswer) sure = now
    next = setTimeout(ask, askEvery)
  }
  ask()
  return {
    /** The given moment, or the last one before the page began to hold back what comes. */
    lastSure: (now: Moment) => (now.time - sure.time > 2 * askEvery ? sure : now),
    close() {
      port1.onmessage = null
      port1.close()
      clearTimeout(next)
    },
  }
}
