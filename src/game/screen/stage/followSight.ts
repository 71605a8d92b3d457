import { clamp } from '#game/model/numbers.ts'

/** What stands on the field has at least this much room, in CSS pixels, however little of it is in sight. */
const minRoom = 240

/**
 * Where the game is a part of a longer page: tells its stylesheet how much of the field lies above and below what is in
 * sight, so that what opens over it opens in sight. Answers how to stop.
 */
export function followSight(section: HTMLElement, field: HTMLElement): () => void {
  const listening = new AbortController()
  const { signal } = listening
  const { style } = section

  function measure() {
    const { top, bottom, height } = field.getBoundingClientRect()
    // The page keeps this much free for what stands at its edges.
    const { scrollPaddingTop, scrollPaddingBottom } = getComputedStyle(document.documentElement)
    const hidden = Math.max(0, height - minRoom)
    const above = clamp((Number.parseFloat(scrollPaddingTop) || 0) - top, 0, hidden)
    const end = innerHeight - (Number.parseFloat(scrollPaddingBottom) || 0)
    const below = clamp(bottom - end, 0, hidden - above)
    style.setProperty('--above-sight', `${Math.round(above)}px`)
    style.setProperty('--below-sight', `${Math.round(below)}px`)
  }
  window.addEventListener('scroll', measure, { passive: true, signal })
  window.addEventListener('resize', measure, { signal })
  const observer = new ResizeObserver(measure)
  for (const element of [document.body, field]) observer.observe(element)
  return () => {
    listening.abort()
    observer.disconnect()
    style.removeProperty('--above-sight')
    style.removeProperty('--below-sight')
  }
}
