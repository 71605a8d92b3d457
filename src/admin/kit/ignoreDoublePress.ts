import type { MouseEvent } from 'react'
import { ignoreSecondPress } from '#shell/kit/doublePress.ts'

/**
 * Returns a click handler that ignores the second half of a double press. For buttons that create something, and for
 * those that delete an entry without a question and then stand for the next one.
 */
export function ignoreDoublePress(action: () => void): (press: MouseEvent) => void {
  return (press) => {
    ignoreSecondPress(press)
    action()
  }
}
