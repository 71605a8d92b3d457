/** How long browsers may take to adapt the page after the phone has been turned. */
export const turnMs = 200

/**
 * Keeps what players have scrolled to in view when they turn the phone. Browsers don't if another element scrolls in
 * the new layout, and Safari never does.
 */
export function keepPlaces(root: HTMLElement, signal: AbortSignal): void {
  /** The item in the middle of each element that the player has scrolled. */
  let items = new Map<Element, Element>()
  let width = innerWidth
  let timer: ReturnType<typeof setTimeout> | undefined

  const restore = (newWidth: number) => {
    const kept = [...items.values()]
    items = new Map()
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
      const { scrollTop, scrollHeight, clientHeight } = target as Element
      // Ignores scrolling that the turn has caused, and lists that fit into the window since.
      if (innerWidth !== width || scrollHeight <= clientHeight) return
      if (scrollTop > 0) items.set(target as Element, findMiddleItem(target as Element))
      else items.delete(target as Element)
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
 * Returns the innermost element in the middle, or the card in a list that snaps to cards: Safari would snap to the next
 * one if a part of the card were moved to the middle.
 */
function findMiddleItem(scroller: Element): Element {
  const middle = middleOf(scroller)
  const distance = (element: Element) => {
    const { top, bottom } = element.getBoundingClientRect()
    return Math.max(top - middle, middle - bottom, 0)
  }
  let item = scroller
  while (item.children.length > 0 && getComputedStyle(item).scrollSnapAlign === 'none') {
    item = [...item.children].reduce((a, b) => (distance(b) < distance(a) ? b : a))
  }
  return item
}

function middleOf(element: Element): number {
  const { top, bottom } = element.getBoundingClientRect()
  return (top + bottom) / 2
}
