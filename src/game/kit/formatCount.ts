// Latin digits, like all other numbers of the game.
const counts = new Intl.NumberFormat(undefined, { numberingSystem: 'latn' })

/** Groups a number's digits as usual in the browser's language. */
export function formatCount(count: number): string {
  return counts.format(count)
}
