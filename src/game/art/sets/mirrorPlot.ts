import type { PixelPlot } from '#game/art/paint/artPrimitives.ts'

/**
 * Returns the horizontal scale of a silhouette, and whether it is mirrored (-1) or not (1). `facing` runs from -1 (seen
 * from behind) to 1 (seen from the front).
 */
export function facingFactors(facing: number) {
  return {
    /** The horizontal scale in the smooth style. */
    sc: Math.max(0.3, Math.abs(facing)),
    fl: Math.sign(facing) || 1,
    /** The horizontal scale in pixel art. */
    ws: Math.max(0.35, Math.abs(facing)),
    flip: facing < 0 ? -1 : 1,
  }
}

/** Functions that draw symmetrical silhouettes in pixel art. `side` is -1 for left, 1 for right. */
export type MirrorPlot = ReturnType<typeof mirrorPlot>

export function mirrorPlot(plot: PixelPlot, facing: number) {
  const { ws, flip } = facingFactors(facing)

  /** Fills a rectangle of cells on one side of the body's axis. */
  function P(side: number, x: number, y: number, w: number, h: number, colour: string) {
    const width = Math.max(1, Math.round(w * ws))
    const left = Math.round(x * ws)
    plot(side * flip > 0 ? left : -left - width, Math.round(y), width, h, colour)
  }

  /** Fills a row centred on the axis. */
  function row(y: number, halfWidth: number, colour: string, shift = 0) {
    const half = Math.max(1, Math.round(halfWidth * ws))
    plot(-half + Math.round(shift * flip), y, 2 * half, 1, colour)
  }

  /**
   * Fills a cell whose x is scaled by `facing`: as the hero turns around, it crosses the body's axis and ends up on the
   * other side.
   */
  function pt(x: number, y: number, colour: string, w = 1, h = 1) {
    plot(Math.round(x * facing), Math.round(y), w, h, colour)
  }

  function both(paint: (side: number) => void) {
    paint(-1)
    paint(1)
  }

  /** Fills cells along a line from (x, y) at this angle, between the distances `from` and `to`. */
  function pixelRay(
    x: number,
    y: number,
    angle: number,
    from: number,
    to: number,
    colourOf: (distance: number) => string,
    w = 1,
    h = 1,
  ) {
    for (let distance = from; distance < to; distance++) {
      pt(x + distance * Math.cos(angle), y + distance * Math.sin(angle), colourOf(distance), w, h)
    }
  }

  return { P, row, pt, both, pixelRay }
}
