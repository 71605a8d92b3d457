import type { RefObject } from 'react'
import { flushSync } from 'react-dom'
import { onWindow } from '#shell/onWindow.ts'

/** Whether scroll anchoring is off: the browser's own, `keepInPlace` and `changeAboveText`. */
let isAnchoringDisabled = false

/**
 * Keeps what the visitor sees in the same place on the screen when a test changes height: the text below if they have
 * scrolled past the test, otherwise the game. Most browsers have already kept the text in place by then, but Safari
 * never does.
 */
export function keepInPlace(test: HTMLElement, game?: RefObject<HTMLElement | null>) {
  // Turn off scroll anchoring when the page closes. Otherwise, Chromium would remember the text at the top and, after a
  // reload, scroll to it before the game has opened above it.
  const stopListening = onWindow(['pagehide'], () => game?.current && disableScrollAnchoring())
  const measure = () => ({
    isPast: isScrolledPast(game?.current ?? test),
    test: test.getBoundingClientRect(),
    // If the game is closed, this is NaN, and the comparisons below are false.
    gameTop: game?.current?.getBoundingClientRect().top ?? Number.NaN,
  })
  let last = measure()
  const observer = new ResizeObserver(() => {
    const now = measure()
    let shift = 0
    if (last.isPast) shift = now.test.bottom - last.test.bottom
    else if (last.gameTop < innerHeight) shift = now.gameTop - last.gameTop
    if (Math.abs(shift) > 1 && !isAnchoringDisabled) window.scrollBy({ top: shift, behavior: 'instant' })
    last = measure()
  })
  const remember = () => {
    const now = measure()
    // If the test has just changed height, the observer still needs to know where the text was before.
    if (!last.isPast || now.test.height === last.test.height) last = now
  }
  observer.observe(test)
  window.addEventListener('scroll', remember, { passive: true })
  return () => {
    stopListening()
    observer.disconnect()
    window.removeEventListener('scroll', remember)
  }
}

/** Returns whether the visitor has scrolled past an element. What the header covers isn't in sight. */
export function isScrolledPast(element: Element): boolean {
  const { scrollPaddingTop } = getComputedStyle(document.documentElement)
  return element.getBoundingClientRect().bottom <= Number.parseFloat(scrollPaddingTop)
}

/**
 * Changes the page immediately. The text below an element stays in place, unless the page is at its top or scroll
 * anchoring is off.
 */
export function changeAboveText(element: HTMLElement, change: () => void): void {
  const isAtTop = window.scrollY === 0
  const { bottom } = element.getBoundingClientRect()
  flushSync(change)
  const shift = element.getBoundingClientRect().bottom - bottom
  if (!isAtTop && !isAnchoringDisabled) window.scrollBy({ top: shift, behavior: 'instant' })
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
  isAnchoringDisabled = true
  style.overflowAnchor = 'none'
  // Reading the layout makes the browser apply the style immediately.
  document.body.getBoundingClientRect()
  const stop = onWindow(['wheel', 'pointerdown', 'keydown'], () => {
    isAnchoringDisabled = false
    style.overflowAnchor = ''
    stop()
  })
}
