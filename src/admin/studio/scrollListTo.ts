/**
 * Scrolls a list to an entry without scrolling the page. As the `ref` of the last entry while that is selected, it
 * brings a newly added entry into view.
 */
export function scrollListTo(entry: HTMLElement | null): void {
  entry?.parentElement?.scrollTo({ left: entry.offsetLeft, top: entry.offsetTop })
}
