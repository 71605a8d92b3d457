import type { MouseEvent } from 'react'
import { isDoublePress } from '#shell/kit/doublePress.ts'

/** When such a button was last pressed, in `performance.now()` time. */
let pressedAt = Number.NEGATIVE_INFINITY

/**
 * Returns a click handler that ignores the second half of a double press. For buttons that create something, and for
 * those that delete an entry without a question and then stand for the next one.
 */
export function ignoreDoublePress(action: () => void): (press: MouseEvent) => void {
  return (press) => {
    const before = pressedAt
    // Not `performance.now()`: a slow device handles a press late, and would then ignore the next one.
    pressedAt = press.timeStamp
    if (!isDoublePress(press, before)) action()
  }
}
