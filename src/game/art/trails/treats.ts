import { ellipse, fill, polygon } from '#game/art/paint/paths.ts'
import type { TrailArt } from './trailArt.ts'

/** Coins, sweets, sports and dreams. */
export const treats = {
  /** Falling coins that spin, with a crown on each face. */
  trail_royalcoins(ctx, size, serial, time, age) {
    const width = Math.abs(Math.cos(6 * time + serial))
    ctx.globalAlpha *= 1 - age * age
    ctx.translate(0, 9 * age)
    fill(
      ellipse(ctx, 0, 0, 1.2 * size * Math.max(0.15, width), 1.2 * size),
      width > 0.3 ? '#f5c22e' : '#a8730c',
    )
    if (width <= 0.5) return
    const [x, y] = [0.6 * size * width, size]
    fill(polygon(ctx, [-x, 0.3 * y, -x, -0.4 * y, 0, 0, x, -0.4 * y, x, 0.3 * y]), '#fff3b0')
  },
} satisfies Record<string, TrailArt>
