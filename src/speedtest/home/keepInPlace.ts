import { onWindow } from '#shell/onWindow.ts'

/** Keeps the game in the same place on the screen when the content above it changes height. Used as a ref. */
export function keepInPlace(game: HTMLDivElement) {
  // Turn off scroll anchoring when the page closes. Otherwise, Chromium would remember the text at the top and, after a
  // reload, scroll to it before the game has opened above it.
  const stopListening = onWindow(['pagehide'], disableScrollAnchoring)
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
    stopListening()
    observer.disconnect()
    window.removeEventListener('scroll', remember)
  }
}

/** Scrolls after the page has its new layout. Otherwise `keepInPlace` would undo the scrolling. */
export function afterLayout(scroll: () => void): void {
  requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(scroll)))
}

/**
 * Turns off scroll anchoring until the visitor scrolls, clicks or presses a key. Otherwise, the browser would scroll a
 * reloaded page away from its restored position when the game opens and pushes the text down.
 */
export function disableScrollAnchoring(): void {
  const { style } = document.documentElement
  style.overflowAnchor = 'none'
  // Reading the layout makes the browser apply the style immediately.
  document.body.getBoundingClientRect()
  const stop = onWindow(['wheel', 'pointerdown', 'keydown'], () => {
    style.overflowAnchor = ''
    stop()
  })
}
