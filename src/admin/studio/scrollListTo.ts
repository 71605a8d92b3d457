/**
 * Scrolls a list to an entry, and leaves the page where it is. As the ref of the last one while it is selected, it shows
 * what was just made.
 */
export function scrollListTo(entry: HTMLElement | null): void {
  entry?.parentElement?.scrollTo({ left: entry.offsetLeft, top: entry.offsetTop })
}
