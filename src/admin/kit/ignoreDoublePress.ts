import type { MouseEvent } from 'react'
import { isDoublePress } from '#shell/kit/doublePress.ts'

/** The button that was pressed last, and when, in `performance.now()` time. */
let latest: { button: Element; pressedAt: number } | undefined

/**
 * Returns a click handler that ignores the second half of a double press. For buttons that stay in place but create
 * something, delete the next entry, or lead back.
 */
export function ignoreDoublePress(action: () => void): (press: MouseEvent) => void {
  return (press) => {
    const before = latest
    // Not `performance.now()`: a slow device handles a press late, and would then ignore the next one.
    latest = { button: press.currentTarget, pressedAt: press.timeStamp }
    if (before?.button !== latest.button || !isDoublePress(press, before.pressedAt)) action()
  }
}
