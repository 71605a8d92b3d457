import { suspensionFigures } from './figures.ts'

const readClocks = () => ({
  monotonic: performance.now(),
  wallClock: Date.now(),
  isHidden: typeof document !== 'undefined' && document.hidden,
})

/**
 * Returns a function that checks whether the page has been suspended since the last check, for example because the
 * phone slept or showed another app. `inBackground` allows for the long pauses between a background page's timers, and
 * `busy` for those of a busy page.
 */
export function createSuspensionCheck(): (mayBe?: { inBackground?: boolean; busy?: boolean }) => boolean {
  let last = readClocks()
  return ({ inBackground, busy } = {}) => {
    const now = readClocks()
    const wasHidden = last.isHidden || now.isHidden
    // `performance.now()` may stop while a device sleeps, and `Date.now()` jumps when somebody sets the clock. So gaps
    // in `Date.now()` count only if the page was hidden, as every page is before its device sleeps.
    const gap = Math.max(
      wasHidden || !busy ? now.monotonic - last.monotonic : 0,
      wasHidden ? now.wallClock - last.wallClock : 0,
    )
    last = now
    return gap > (wasHidden && inBackground ? suspensionFigures.maxBackgroundGap : suspensionFigures.maxGap)
  }
}
