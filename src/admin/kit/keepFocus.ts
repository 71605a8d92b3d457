/**
 * The ref of a list whose rows can leave. Moves the focus to the next row, or to the list, when a row leaves with it.
 * Otherwise people who use the keyboard would start at the top of the page again.
 */
export function keepFocusInList(list: HTMLElement | null) {
  return keepFocus(list, (place) => list!.children[Math.min(place, list!.children.length - 1)] ?? list)
}

/** The ref of a list together with the details of its chosen entry, whose delete button stands beside the list. */
export function keepFocusOnChosen(parts: HTMLElement | null) {
  return keepFocus(
    parts,
    () => parts!.querySelector('li [aria-pressed="true"]') ?? parts!.querySelector('ul'),
  )
}

/** Returns the ref's cleanup function. */
function keepFocus(parent: HTMLElement | null, next: (place: number) => Element | null) {
  if (!parent) return
  /** The child that had the focus last, and its place. */
  let child: Element | undefined
  let place = 0
  const note = ({ target }: FocusEvent) => {
    child = [...parent.children].find((each) => each.contains(target as Node))
    place = [...parent.children].indexOf(child!)
  }
  const forget = ({ relatedTarget }: FocusEvent) => {
    if (relatedTarget) child = undefined
  }
  const observer = new MutationObserver(() => {
    if (!child) return
    if (child.parentElement === parent) {
      place = [...parent.children].indexOf(child)
      return
    }
    child = undefined
    // Anything else that has the focus by now keeps it.
    if (document.activeElement === document.body) focusOn(next(place))
  })
  observer.observe(parent, { childList: true })
  parent.addEventListener('focusin', note)
  parent.addEventListener('focusout', forget)
  return () => {
    observer.disconnect()
    parent.removeEventListener('focusin', note)
    parent.removeEventListener('focusout', forget)
  }
}

function focusOn(element: Element | null): void {
  if (!(element instanceof HTMLElement)) return
  if (element.tabIndex < 0) {
    // Rows take part in the Tab order only while they have the focus.
    element.tabIndex = -1
    element.addEventListener('blur', () => element.removeAttribute('tabindex'), { once: true })
  }
  element.focus()
}
