/*
 * Paints small particles whose colour or motion mostly follows from `serial` and `time`. Only the
 * smoke uses `age`; nothing here sets the opacity, so any fading must already be in the context.
 */
import { fillCircle, fillStar } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, line, polygon } from '#game/art/paint/paths.ts'
import { colourInTurn } from './colourInTurn.ts'
import type { TrailArt } from './trailArt.ts'

/** Trails for the year's celebrations. */
export const seasonal = {
  // Grows by 3 units whatever the size, so a radius of 2 ends at 5.
  s_trail_smoke(ctx, size, serial, _time, age) {
    fillCircle(ctx, 0, 0, size + 3 * age, serial % 2 ? '#9b6be0' : '#6a3ab8')
  },

  s_trail_bats(ctx, _size, serial, time) {
    // Both wing tips share this height, which swings between -3.5 and -0.5 while the body stays
    // still.
    const tip = -2 + 1.5 * Math.sin(14 * time + serial)
    fill(polygon(ctx, [0, 0, -4, tip, -2, 0.5, 0, 1.5, 2, 0.5, 4, tip]), '#2c2148')
  },

  s_trail_snow(ctx, size, _serial, time) {
    ctx.beginPath()
    for (let arm = 0; arm < 3; arm++) {
      const angle = time + (arm * Math.PI) / 3
      const [x, y] = [size * Math.cos(angle), size * Math.sin(angle)]
      ctx.moveTo(-x, -y)
      ctx.lineTo(x, y)
    }
    line(ctx, '#e6f6ff', 0.9)
  },

  s_trail_petals(ctx, size, serial, time) {
    fill(ellipse(ctx, 0, 0, size, 0.55 * size, 2 * time + serial), serial % 2 ? '#ffb8d6' : '#ffd6e8')
  },

  s_trail_streamers(ctx, _size, serial) {
    const colour = colourInTurn(['#ff5ca8', '#ffd34d', '#3fd0c8', '#b84ae0'], serial)
    // Swings right down to y = 4, then left to y = 8.
    const streamer = curve(
      ctx,
      [0, 0],
      [
        [3, 2, 0, 4],
        [-3, 6, 0, 8],
      ],
      false,
    )
    line(streamer, colour, 1.3)
  },

  s_trail_stars(ctx, size, serial) {
    fillStar(ctx, 0, 0, 1.2 * size, serial % 2 ? '#ffd34d' : '#fff3b8')
  },
} satisfies Record<string, TrailArt>
