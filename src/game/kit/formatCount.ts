const counts = new Intl.NumberFormat()

/** Formats a number for the browser's language. */
export function formatCount(count: number): string {
  return counts.format(count)
}
