import { curve, fill, fillStroke, plotOn, polygon, roundedBox } from '#game/art/paint/paths.ts'
import type { AccessoryArt } from './accessoryArt.ts'

/** What is worn on the back. */
export const backs = {
  /** Two tanks, each with a flame as long as he rises fast. */
  jetpack: {
    back(ctx, time, rise, pixel) {
      const flame = 3 + 9 * rise + 1.2 * Math.sin(30 * time)
      const isBurning = rise > 0.05
      if (pixel) {
        const plot = plotOn(ctx)
        for (const x of [-15, 11]) {
          plot(x, -15, 4, 10, '#c8ccd8')
          plot(x, -15, 1, 10, '#ffffff')
          plot(x + 3, -15, 1, 10, '#7a808e')
          plot(x, -13, 4, 1, '#ff8a3a')
          plot(x + 1, -5, 2, 1, '#30343e')
          if (!isBurning) continue
          const length = Math.round(flame)
          const half = Math.round(length / 2)
          plot(x + 1, -4, 2, length, '#ffd23a')
          plot(x + 1, -4 + half, 2, half, '#ff8a3a')
        }
        plot(-11, -12, 22, 2, '#7a808e')
        return
      }
      for (const x of [-12.5, 12.5]) {
        fillStroke(roundedBox(ctx, x - 2.6, -16, 5.2, 11, 2.4), '#c8ccd8')
        fill(polygon(ctx, [x - 2.6, -13, x + 2.6, -13, x + 2.6, -11.8, x - 2.6, -11.8]), '#ff8a3a')
        fill(polygon(ctx, [x - 1.8, -5, x + 1.8, -5, x + 1.2, -3.5, x - 1.2, -3.5]), '#30343e')
        if (!isBurning) continue
        const heat = ctx.createLinearGradient(0, -3.5, 0, -3.5 + flame)
        heat.addColorStop(0, '#fff3b0')
        heat.addColorStop(0.5, '#ffd23a')
        heat.addColorStop(1, 'rgba(255,138,58,0)')
        fill(curve(ctx, [x - 1.3, -3.5], [[x, -3.5 + 1.2 * flame, x + 1.3, -3.5]]), heat)
      }
      fill(polygon(ctx, [-12, -12.5, 12, -12.5, 12, -10.5, -12, -10.5]), '#7a808e')
    },
  },
} satisfies Record<string, AccessoryArt>
