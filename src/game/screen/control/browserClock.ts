/*
 * Supplies the game's time from the browser; `after` and `onFrame` return functions that cancel
 * the pending action.
 */
import type { Clock } from './environment.ts'

export const browserClock: Clock = {
  now: () => performance.now(),
  after(ms, action) {
    const timer = setTimeout(action, ms)
    return () => clearTimeout(timer)
  },
  onFrame(action) {
    const frame = requestAnimationFrame(action)
    return () => cancelAnimationFrame(frame)
  },
}
