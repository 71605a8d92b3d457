import { onWindow } from '#shell/onWindow.ts'

/** Keeps the game at the same place on the screen when the content above it changes its height. Used as a ref. */
export function keepInPlace(game: HTMLDivElement) {
  // Otherwise, Chromium remembers which text was at the top when the page closes, and scrolls to it before the game has
  // opened above it.
  const stopHolding = onWindow(['pagehide'], holdPage)
  const topNow = () => game.getBoundingClientRect().top
  let top = topNow()
  const remember = () => {
    top = topNow()
  }
  const observer = new ResizeObserver(() => {
    const shift = topNow() - top
    if (Math.abs(shift) > 1) window.scrollBy({ top: shift, behavior: 'instant' })
    remember()
  })
  observer.observe(game.parentElement!)
  window.addEventListener('scroll', remember, { passive: true })
  return () => {
    stopHolding()
    observer.disconnect()
    window.removeEventListener('scroll', remember)
  }
}

/** Scrolls once the page has its new layout. Any earlier, `keepInPlace` would undo it. */
export function afterLayout(scroll: () => void): void {
  requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(scroll)))
}

/**
 * Keeps the browser from scrolling with the text when the content above it changes its height, until the visitor does
 * something. A page that reopens with its game is already where it was when the game pushes the text down.
 */
export function holdPage(): void {
  const { style } = document.documentElement
  style.overflowAnchor = 'none'
  // Applies the style immediately.
  document.body.getBoundingClientRect()
  const stop = onWindow(['wheel', 'pointerdown', 'keydown'], () => {
    style.overflowAnchor = ''
    stop()
  })
}
