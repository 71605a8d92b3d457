/** A carrot's offset from the centre of the lower row. */
interface CarrotOffset {
  dx: number
  dy: number
}

const carrotWidth = 14
const carrotHeight = 13

/** Layouts made so far, indexed by the number of carrots. */
const layouts: CarrotOffset[][] = []

/** Returns the most carrots that fit: one row, and a second on top with one fewer. */
export function maxCarrots(platformWidth: number): number {
  return 2 * Math.max(1, Math.floor((platformWidth - 6) / carrotWidth)) - 1
}

/**
 * Returns where this many orange carrots lie, or as many as fit: the lower row first, then those on top, in its gaps.
 */
export function carrotRowLayout(count: number, platformWidth: number): readonly CarrotOffset[] {
  const laid = Math.max(1, Math.min(count, maxCarrots(platformWidth)))
  layouts[laid] ??= layOut(laid)
  return layouts[laid]
}

function layOut(count: number): CarrotOffset[] {
  const lower = Math.ceil((count + 1) / 2)
  if (count === 1) return [{ dx: 0, dy: 0 }]
  return Array.from({ length: count }, (_, i) =>
    i < lower
      ? { dx: (i - (lower - 1) / 2) * carrotWidth, dy: 0 }
      : { dx: (i - lower - (lower - 2) / 2) * carrotWidth, dy: -carrotHeight },
  )
}
