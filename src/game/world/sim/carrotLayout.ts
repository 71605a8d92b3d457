/** A carrot's offset from the centre of its platform's lower row of carrots. */
interface CarrotOffset {
  dx: number
  dy: number
}

const carrotWidth = 14
const carrotHeight = 13

/** Cached layouts, indexed by the number of carrots. */
const layouts: CarrotOffset[][] = []

/**
 * Returns the largest number of carrots that fits on a platform: a full lower row, and one carrot fewer in the upper
 * row.
 */
export function maxCarrots(platformWidth: number): number {
  return 2 * Math.max(1, Math.floor((platformWidth - 6) / carrotWidth)) - 1
}

/**
 * Returns the positions of this many orange carrots, or of as many as fit: first the lower row, then the upper one,
 * above the gaps.
 */
export function carrotRowLayout(count: number, platformWidth: number): readonly CarrotOffset[] {
  const fitting = Math.max(1, Math.min(count, maxCarrots(platformWidth)))
  layouts[fitting] ??= computeLayout(fitting)
  return layouts[fitting]
}

function computeLayout(count: number): CarrotOffset[] {
  const lower = Math.ceil((count + 1) / 2)
  if (count === 1) return [{ dx: 0, dy: 0 }]
  return Array.from({ length: count }, (_, i) =>
    i < lower
      ? { dx: (i - (lower - 1) / 2) * carrotWidth, dy: 0 }
      : { dx: (i - lower - (lower - 2) / 2) * carrotWidth, dy: -carrotHeight },
  )
}
