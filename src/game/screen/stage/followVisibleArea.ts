import { clamp } from '#game/model/numbers.ts'

/** Minimum height for dialogs over the game area, in CSS pixels, even if less of that area is in view. */
const minDialogHeight = 240

/**
 * Keeps dialogs in view if the game is part of a longer page. Stores in CSS variables how many pixels of the game area
 * are out of view at the top and bottom. Returns a function that stops this.
 */
export function followVisibleArea(section: HTMLElement, field: HTMLElement): () => void {
  const listening = new AbortController()
  const { signal } = listening
  const { style } = section

  function measure() {
    const { top, bottom, height } = field.getBoundingClientRect()
    // The page's scroll padding is the space covered by the bars at its top and bottom.
    const { scrollPaddingTop, scrollPaddingBottom } = getComputedStyle(document.documentElement)
    const hidden = Math.max(0, height - minDialogHeight)
    const above = clamp((Number.parseFloat(scrollPaddingTop) || 0) - top, 0, hidden)
    const end = innerHeight - (Number.parseFloat(scrollPaddingBottom) || 0)
    const below = clamp(bottom - end, 0, hidden - above)
    style.setProperty('--hidden-above', `${Math.round(above)}px`)
    style.setProperty('--hidden-below', `${Math.round(below)}px`)
  }
  window.addEventListener('scroll', measure, { passive: true, signal })
  window.addEventListener('resize', measure, { signal })
  const observer = new ResizeObserver(measure)
  for (const element of [document.body, field]) observer.observe(element)
  return () => {
    listening.abort()
    observer.disconnect()
    style.removeProperty('--hidden-above')
    style.removeProperty('--hidden-below')
  }
}
