/** Focuses an element if nothing else has the focus. Can be used as a `ref`. */
export function takeLostFocus(element: HTMLElement | null): void {
  if (document.activeElement === document.body) element?.focus()
}
