/**
 * The `ref` of a list whose rows can be removed. If the removed row had the focus, the next row or the list gets it,
 * so that keyboard users don't have to start again at the top of the page.
 */
export function keepFocusInList(list: HTMLElement | null) {
  return keepFocus(list, (index) => list!.children[Math.min(index, list!.children.length - 1)] ?? list)
}

/**
 * The `ref` of an element with a list and the editor of its chosen entry. After a deletion, the entry chosen next
 * gets the focus, or the list if it is empty.
 */
export function keepFocusOnChosen(parts: HTMLElement | null) {
  return keepFocus(
    parts,
    () => parts!.querySelector('li [aria-pressed="true"]') ?? parts!.querySelector('ul'),
  )
}

/** Moves the focus if the child that had it is removed. Returns the `ref`'s cleanup function. */
function keepFocus(parent: HTMLElement | null, next: (index: number) => Element | null) {
  if (!parent) return
  /** The child that had the focus last, and its index. */
  let child: Element | undefined
  let index = 0
  let isByKeyboard = false
  const remember = ({ target }: FocusEvent) => {
    isByKeyboard = (target as Element).matches(':focus-visible')
    child = [...parent.children].find((each) => each.contains(target as Node))
    index = [...parent.children].indexOf(child!)
  }
  const forget = ({ relatedTarget }: FocusEvent) => {
    if (relatedTarget) child = undefined
  }
  const observer = new MutationObserver(() => {
    if (!child) return
    if (child.parentElement === parent) {
      index = [...parent.children].indexOf(child)
      return
    }
    child = undefined
    // Don't take the focus away from anything that has it by now. People who clicked may have scrolled away since.
    if (document.activeElement === document.body) focusOn(next(index), { preventScroll: !isByKeyboard })
  })
  observer.observe(parent, { childList: true })
  parent.addEventListener('focusin', remember)
  parent.addEventListener('focusout', forget)
  return () => {
    observer.disconnect()
    parent.removeEventListener('focusin', remember)
    parent.removeEventListener('focusout', forget)
  }
}

function focusOn(element: Element | null, options: FocusOptions): void {
  if (!(element instanceof HTMLElement)) return
  if (element.tabIndex < 0) {
    // Rows aren't normally focusable. This one is, until it loses the focus.
    element.tabIndex = -1
    element.addEventListener('blur', () => element.removeAttribute('tabindex'), { once: true })
  }
  element.focus(options)
}
