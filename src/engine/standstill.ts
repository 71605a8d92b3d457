import { standstillFigures } from './figures.ts'

const readClocks = () => ({
  steady: performance.now(),
  daytime: Date.now(),
  isHidden: typeof document !== 'undefined' && document.hidden,
})

/**
 * Answers whether the page stood still since it was asked last, as on a phone that sleeps or shows another app. In the
 * background browsers wake pages once a minute at least; whoever can live with that says so, or with a busy page.
 */
export function watchStandstill(): (mayBe?: { inBackground?: boolean; busy?: boolean }) => boolean {
  let last = readClocks()
  return ({ inBackground, busy } = {}) => {
    const now = readClocks()
    const wasHidden = last.isHidden || now.isHidden
    // The steady clock may stop while a device sleeps, and the other one may be set. A page that sleeps is hidden first.
    const gap = Math.max(
      wasHidden || !busy ? now.steady - last.steady : 0,
      wasHidden ? now.daytime - last.daytime : 0,
    )
    last = now
    return gap > (wasHidden && inBackground ? standstillFigures.maxBackgroundGap : standstillFigures.maxGap)
  }
}
