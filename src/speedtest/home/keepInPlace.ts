import { onWindow } from '#shell/onWindow.ts'

/**
 * Keeps the game at the same place on the screen when the content above it changes its height, and when the page
 * reopens. Used as a ref.
 */
export function keepInPlace(game: HTMLDivElement) {
  const stopHolding = holdReopenedPage()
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
  const act = () => {
    releasePage()
    scroll()
  }
  requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(act)))
}

/**
 * A page that reopens with its game is already where it was when the game pushes the text down. Until the visitor does
 * something, this keeps the browser from scrolling with the text. Returns a function that ends it.
 */
function holdReopenedPage(): () => void {
  holdPage()
  const stops = [
    onWindow(['pagehide'], holdPage),
    onWindow(['wheel', 'pointerdown', 'keydown'], releasePage),
    releasePage,
  ]
  return () => {
    for (const stop of stops) stop()
  }
}

function holdPage(): void {
  document.documentElement.style.overflowAnchor = 'none'
  // Applies it immediately. Otherwise, Chromium remembers which text was at the top when the page closes, and scrolls to
  // it before the game has opened above it.
  document.body.getBoundingClientRect()
}

function releasePage(): void {
  document.documentElement.style.overflowAnchor = ''
}
