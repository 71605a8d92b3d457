import { standstillFigures } from './figures.ts'

const readClocks = () => ({
  steady: performance.now(),
  daytime: Date.now(),
  isHidden: typeof document !== 'undefined' && document.hidden,
})

/**
 * Returns a function that checks whether the page has stood still since the last check, as it does on a phone that
 * sleeps or shows another app. `inBackground` allows the long pauses of background pages, which browsers wake at least
 * once a minute, and `busy` those of a busy page.
 */
export function watchStandstill(): (mayBe?: { inBackground?: boolean; busy?: boolean }) => boolean {
  let last = readClocks()
  return ({ inBackground, busy } = {}) => {
    const now = readClocks()
    const wasHidden = last.isHidden || now.isHidden
    // `performance.now()` may stop while a device sleeps, and `Date.now()` may be changed by its owner. So the latter
    // only counts for a hidden page, as every page is before it sleeps.
    const gap = Math.max(
      wasHidden || !busy ? now.steady - last.steady : 0,
      wasHidden ? now.daytime - last.daytime : 0,
    )
    last = now
    return gap > (wasHidden && inBackground ? standstillFigures.maxBackgroundGap : standstillFigures.maxGap)
  }
}
