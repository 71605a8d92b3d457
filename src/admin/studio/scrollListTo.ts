/**
 * Scrolls a list to an entry without scrolling the page. To reveal newly added entries, use it as the `ref` of the last
 * entry while that entry is selected.
 */
export function scrollListTo(entry: HTMLElement | null): void {
  entry?.parentElement?.scrollTo({ left: entry.offsetLeft, top: entry.offsetTop })
}
