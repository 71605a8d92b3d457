/**
 * Used as the ref of a list whose rows can leave. When one takes the focus with it, the next row gets it, or the list:
 * otherwise people who use the keyboard would begin at the top of the page again.
 */
export function keepFocusInList(list: HTMLElement | null) {
  return keepFocus(list, (place) => list!.children[Math.min(place, list!.children.length - 1)] ?? list)
}

/** The same where the button stands beside the list, in what shows its chosen entry. */
export function keepFocusOnChosen(parts: HTMLElement | null) {
  return keepFocus(
    parts,
    () => parts!.querySelector('li [aria-pressed="true"]') ?? parts!.querySelector('ul'),
  )
}

/** Returns how to stop, as React expects it of a ref. */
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
    // Whoever has gone on to something else stays there.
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
    // Only for this moment: a row is no stop on the way through the page.
    element.tabIndex = -1
    element.addEventListener('blur', () => element.removeAttribute('tabindex'), { once: true })
  }
  element.focus()
}
