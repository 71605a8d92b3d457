/**
 * A `ref` for a list whose rows can be removed. If the removed row had the focus, the next row or the list gets it, so
 * that keyboard users don't have to start again at the top of the page. If only a button in the row is removed, the
 * focus stays in the row.
 *
 * For half a second after rows have been added, removed or moved, the list ignores the pointer: a press meant for one
 * row could hit another that has just taken its place.
 */
export function keepFocusInList(list: HTMLElement | null) {
  const ignorePointer = () => list!.animate({ pointerEvents: ['none', 'none'] }, 500)
  if (list) new MutationObserver(ignorePointer).observe(list, { childList: true })
  return keepFocus(list, (index) => list!.children[Math.min(index, list!.children.length - 1)] ?? list)
}

/**
 * A `ref` for an element that contains a list and the editor of its selected entry. After a deletion, the focus moves
 * to the newly selected entry, or to the list if it is empty.
 */
export function keepFocusOnChosen(parts: HTMLElement | null) {
  return keepFocus(
    parts,
    () => parts!.querySelector('li [aria-pressed="true"]') ?? parts!.querySelector('ul'),
  )
}

/**
 * When the focused element is removed, moves the focus to its closest remaining ancestor. If a direct child of `parent`
 * was removed, the focus moves to the element that `next` returns. Returns the `ref`'s cleanup function.
 */
function keepFocus(parent: HTMLElement | null, next: (index: number) => Element | null) {
  if (!parent) return
  /** The last focused element and its ancestors, up to a child of `parent`. `index` is that child's position. */
  let path: Element[] = []
  let index = 0
  let isByKeyboard = false
  const remember = ({ target }: FocusEvent) => {
    isByKeyboard = (target as Element).matches(':focus-visible')
    path = []
    for (let each = target as Element; each !== parent; each = each.parentElement!) path.push(each)
    index = [...parent.children].indexOf(path.at(-1)!)
  }
  const forget = ({ relatedTarget }: FocusEvent) => {
    if (relatedTarget) path = []
  }
  const observer = new MutationObserver(() => {
    if (path.length === 0) return
    if (path[0]!.isConnected) {
      index = [...parent.children].indexOf(path.at(-1)!)
      return
    }
    const remaining = path.find((each) => each.isConnected)
    path = []
    // Don't take the focus from another element that has received it in the meantime. Scroll only for keyboard users:
    // people who clicked may have scrolled away on purpose.
    if (document.activeElement === document.body) {
      focusOn(remaining ?? next(index), { preventScroll: !isByKeyboard })
    }
  })
  observer.observe(parent, { childList: true, subtree: true })
  parent.addEventListener('focusin', remember)
  parent.addEventListener('focusout', forget)
  return () => {
    observer.disconnect()
    parent.removeEventListener('focusin', remember)
    parent.removeEventListener('focusout', forget)
  }
}

/**
 * A `ref` for an element that takes the focus when it appears, if the button that led to it is gone and nothing else
 * has the focus.
 */
export function takeLostFocus(element: HTMLElement | null): void {
  if (document.activeElement === document.body) focusOn(element, { preventScroll: true })
}

function focusOn(element: Element | null, options: FocusOptions): void {
  if (!(element instanceof HTMLElement)) return
  if (element.tabIndex < 0) {
    // Some elements can't be focused, such as list rows. Make this one focusable until it loses the focus.
    element.tabIndex = -1
    element.addEventListener('blur', () => element.removeAttribute('tabindex'), { once: true })
  }
  element.focus(options)
}
