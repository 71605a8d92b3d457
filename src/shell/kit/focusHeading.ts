/**
 * Moves the focus to the page's heading, so that people who use a keyboard or screen reader start there. Does nothing if
 * the page has already focused something, or if the game has opened a dialog.
 */
export function focusHeading(): void {
  const heading = document.querySelector<HTMLElement>('main h1')
  if (!heading || document.activeElement?.closest('main') || document.querySelector('[aria-modal=true]'))
    return
  heading.tabIndex = -1
  heading.focus({ preventScroll: true })
}
