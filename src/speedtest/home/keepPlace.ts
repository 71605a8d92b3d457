import { onWindow } from '#shell/onWindow.ts'

/** Keeps a panel at the same place on the screen when the content above it changes its height. Used as a ref. */
export function keepInPlace(panel: HTMLDivElement) {
  const topNow = () => panel.getBoundingClientRect().top
  let top = topNow()
  const remember = () => {
    top = topNow()
  }
  const observer = new ResizeObserver(() => {
    const shift = topNow() - top
    if (Math.abs(shift) > 1) window.scrollBy({ top: shift, behavior: 'instant' })
    remember()
  })
  observer.observe(panel.parentElement!)
  window.addEventListener('scroll', remember, { passive: true })
  return () => {
    observer.disconnect()
    window.removeEventListener('scroll', remember)
  }
}

/** Scrolls once the page has its new layout. Any earlier, `keepInPlace` would undo it. */
export function afterLayout(scroll: () => void): void {
  requestAnimationFrame(() => requestAnimationFrame(() => setTimeout(scroll)))
}

/**
 * Keeps the browser from scrolling while a page reopens with its game, which pushes the text below down. This ends with
 * the visitor's first action, or when the returned function is called.
 */
export function keepReopenedPlace(): () => void {
  const { style } = document.documentElement
  const hold = () => {
    style.overflowAnchor = 'none'
    // Applies it immediately. Otherwise, Chromium remembers which text was at the top when the page closes, and scrolls
    // to it before the game has opened above it.
    document.body.getBoundingClientRect()
  }
  const release = () => {
    style.overflowAnchor = ''
  }
  hold()
  const stopHolding = onWindow(['pagehide'], hold)
  const stopReleasing = onWindow(['wheel', 'pointerdown', 'keydown'], release)
  return () => {
    stopHolding()
    stopReleasing()
    release()
  }
}
