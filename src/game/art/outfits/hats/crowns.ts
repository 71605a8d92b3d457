import type { HatArt } from '#game/art/outfits/outfitArt.ts'
import { fillCircle, fillStarPath } from '#game/art/paint/artPrimitives.ts'
import { atOpacity, curve, ellipse, fill, fillStroke, line, polygon } from '#game/art/paint/paths.ts'

/** Crowns, circlets and flowers. */
export const crowns = {
  /** An imperial diadem with gems and pearls. */
  diadem: {
    vector(ctx, { h, hl, hd }, time) {
      const crown = () =>
        curve(
          ctx,
          [-11, -30],
          [
            [-13, -40, -5, -44],
            [0, -49, 5, -44],
            [13, -40, 11, -30],
            [0, -32.5, -11, -30],
          ],
        )
      fillStroke(crown(), h)
      ctx.save()
      ctx.clip()
      for (let ray = -4; ray <= 4; ray++) line(polygon(ctx, [0, -30, 3.4 * ray, -50]), hd, 0.6)
      fill(ellipse(ctx, -4, -40, 2, 4, -0.3), hl)
      ctx.restore()
      ctx.lineWidth = 2
      crown().stroke()

      ctx.lineWidth = 0.9
      fillStroke(
        curve(
          ctx,
          [0, -43],
          [
            [3, -39.5, 0, -36.5],
            [-3, -39.5, 0, -43],
          ],
        ),
        '#2a4ab8',
      )
      for (const side of [-1, 1]) {
        const gem = curve(
          ctx,
          [6 * side, -38],
          [
            [8 * side, -36, 6 * side, -34],
            [4 * side, -36, 6 * side, -38],
          ],
        )
        fillStroke(gem, '#e0303c')
      }
      for (let pearl = -4; pearl <= 4; pearl++) {
        fillCircle(ctx, 2.5 * pearl, -31 - 0.15 * Math.abs(pearl), 0.85, '#ffffff')
      }
      atOpacity(ctx, Math.max(0, Math.sin(3 * time)), () => {
        ctx.fillStyle = '#ffffff'
        fillStarPath(ctx, 0, -40, 1.4, 0.4)
      })
    },
    pixel(plot, { h, hl, hd }, time) {
      for (let y = -47; y <= -31; y++) {
        const rise = Math.min(1, (1.15 * (y + 47)) / 16)
        const half = Math.round(4 + 7 * Math.sin(0.55 * Math.PI * rise))
        plot(-half, y, 2 * half, 1, h)
        plot(-half, y, 1, 1, hl)
        plot(half - 1, y, 1, 1, hd)
        if (y % 3 === 0) for (let x = -half + 2; x < half - 1; x += 3) plot(x, y, 1, 1, hd)
      }
      plot(-4, -42, 2, 4, hl)
      plot(-1, -43, 2, 1, '#2a4ab8')
      plot(-2, -42, 4, 3, '#2a4ab8')
      plot(-1, -39, 2, 1, '#2a4ab8')
      plot(-1, -42, 1, 1, '#9ab4ff')
      plot(-7, -37, 2, 3, '#e0303c')
      plot(5, -37, 2, 3, '#e0303c')
      for (let x = -10; x <= 10; x += 2) plot(x, -31, 1, 1, '#ffffff')
      if (Math.sin(3 * time) > 0.6) {
        plot(-1, -45, 1, 1, '#ffffff')
        plot(0, -44, 1, 1, '#ffffff')
      }
    },
  },
} satisfies Record<string, HatArt>
