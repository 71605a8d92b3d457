const counts = new Intl.NumberFormat()

/** A number as the visitor's browser writes it. */
export function formatCount(count: number): string {
  return counts.format(count)
}
