/** How long browsers may take to adapt the page after the phone has been turned. */
export const turnMs = 200

/**
 * Keeps what players have scrolled to in view when they turn the phone. Browsers don't if another element scrolls in
 * the new layout, and Safari never does.
 */
export function keepPlaces(root: HTMLElement, signal: AbortSignal): void {
  /** The item in the middle of each element that the player has scrolled. Weak, so that closed panels can be freed. */
  let items = new WeakMap<Element, Element>()
  let width = innerWidth
  let timer: ReturnType<typeof setTimeout> | undefined

  const restore = (newWidth: number) => {
    const kept = [...root.querySelectorAll('*')].flatMap((element) => items.get(element) ?? [])
    items = new WeakMap()
    for (const item of kept) {
      const scroller = findScroller(item)
      if (!scroller) continue
      items.set(scroller, item)
      scroller.scrollTop += middleOf(item) - middleOf(scroller)
    }
    // The scroll event of these changes comes before the next frame, and is ignored too.
    requestAnimationFrame(() => {
      width = newWidth
    })
  }
  root.addEventListener(
    'scroll',
    ({ target }) => {
      const scroller = target as Element
      const { scrollTop, scrollHeight, clientHeight } = scroller
      // Ignores scrolling that the turn has caused, and lists that fit into the window since.
      if (innerWidth !== width || scrollHeight <= clientHeight) return
      if (scrollTop > 0) items.set(scroller, findItemAt(middleOf(scroller), scroller))
      else items.delete(scroller)
    },
    { signal, capture: true, passive: true },
  )
  window.addEventListener(
    'resize',
    () => {
      clearTimeout(timer)
      if (innerWidth !== width) timer = setTimeout(restore, turnMs, innerWidth)
    },
    { signal },
  )
}

function findScroller(item: Element): Element | null {
  let element = item.parentElement
  while (element && !['auto', 'scroll'].includes(getComputedStyle(element).overflowY))
    element = element.parentElement
  return element
}

/**
 * Returns the innermost element at a height on the screen, or right below it. In a list that snaps to cards, this is the
 * whole card: if Safari were asked to move only a part of it to the middle, it would snap to the next card.
 */
function findItemAt(y: number, element: Element): Element {
  if (getComputedStyle(element).scrollSnapAlign !== 'none') return element
  const next = [...element.children].find((child) => child.getBoundingClientRect().bottom >= y)
  return next ? findItemAt(y, next) : element
}

function middleOf(element: Element): number {
  const { top, bottom } = element.getBoundingClientRect()
  return (top + bottom) / 2
}
