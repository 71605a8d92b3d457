/**
 * Scrolls a list to an entry, but not the page. Used as a `ref` of the last entry while it is selected, it brings a
 * new entry into view.
 */
export function scrollListTo(entry: HTMLElement | null): void {
  entry?.parentElement?.scrollTo({ left: entry.offsetLeft, top: entry.offsetTop })
}
