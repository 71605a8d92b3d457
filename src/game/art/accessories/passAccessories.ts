/*
 * Draws the season pass accessories, either from plain rectangles for the pixel look or from
 * smooth paths. `drawPassAccessory` checks the id, sets the outline style that the painters rely
 * on, and looks up the painter in a table. It saves and restores the context around the call, so
 * painters may change its settings freely.
 */
import { OUTFIT_INK_COLOR } from '#game/art/paint/passArt.ts'
import {
  coralCrown,
  featherCrown,
  featherCrownPixel,
  hornFlowers,
  hornFlowersPixel,
  unicornHorn,
  unicornHornRows,
} from '#game/art/paint/passHeadwear.ts'
import { ellipse, fill, fillStroke, line, plotOn, polygon, strokeFill } from '#game/art/paint/paths.ts'
import { PASS_HEAD_ITEMS } from '#game/model/pass/passPieces.ts'
import type { AccessoryPainter } from './accessoryArt.ts'

/** The accessories of the season pass, all drawn in front of the hero. */
const painters: Readonly<Record<string, AccessoryPainter>> = {
  pass_ocean_crown(ctx, _time, _rise, pixel) {
    if (pixel) {
      const plot = plotOn(ctx)
      // The band comes first. Each spike ends at y -32, one row below the band's top at -33, so no
      // gap opens between them.
      plot(-12, -33, 24, 4, '#d6a83c')
      plot(-10, -38, 4, 6, '#f3c847')
      plot(-2, -42, 4, 10, '#f3c847')
      plot(7, -38, 4, 6, '#f3c847')
      plot(-1, -38, 3, 3, '#fff4d0')
      plot(-9, -35, 2, 2, '#68e0d2')
      plot(8, -35, 2, 2, '#68e0d2')
      plot(-12, -30, 24, 1, '#fff0b0')
      return
    }
    strokeFill(coralCrown(ctx, -29), '#f3c847')
    strokeFill(ellipse(ctx, 0, -36, 2), '#fff4d0')
    for (const x of [-8, 8]) fill(ellipse(ctx, x, -33, 1.5), '#68e0d2')
  },

  pass_fairy_horn(ctx, time, _rise, pixel) {
    if (pixel) {
      const plot = plotOn(ctx)
      unicornHornRows(-29, (y, colour) => {
        // The horn widens downwards: at y -29, 19 / 5 rounds to 4, so the row is 8 wide. The
        // minimum of 1 keeps rows near the tip 2 wide instead of empty.
        const half = Math.max(1, Math.round((y + 48) / 5))
        plot(-half, y, 2 * half, 1, colour)
      })
      hornFlowersPixel(plot, time, '#ff8fc8', '#d5b2ff')
      return
    }
    unicornHorn(ctx, -28, 0)
    hornFlowers(ctx, time, '#d5b2ff', '#ff8fc8')
  },

  /** Four fangs and a stone on a cord. */
  pass_dino_fossil(ctx, _time, _rise, pixel) {
    // Left edges, shared by both looks. Fangs are 3 wide and 4 apart, which leaves a gap of 1.
    const fangs = [-7, -3, 1, 5]
    if (pixel) {
      const plot = plotOn(ctx)
      // Extends the band behind the pale fangs, which would be hard to see on light fur.
      plot(-9, -8, 18, 2, '#73543a')
      plot(-8, -6, 16, 3, '#73543a')
      for (const x of fangs) {
        plot(x, -6, 3, 4, '#f1e3bc')
        // Darkens the middle of the fang's last row and adds one more row below it, as a tip.
        plot(x + 1, -3, 1, 2, '#d0ba88')
      }
      plot(-2, -9, 4, 3, '#b9dd62')
      return
    }
    // The angles cover just the lower half of the ellipse, so the cord hangs across the front.
    line(ellipse(ctx, 0, -8, 10, 2.6, 0, 0.15, Math.PI - 0.15), '#73543a', 2)
    // Thinner than the 1.3 set by the caller, whose `restore` undoes it.
    ctx.lineWidth = 0.8
    for (const x of fangs) fillStroke(polygon(ctx, [x, -7, x + 3, -7, x + 1.5, -1]), '#f1e3bc')
    fillStroke(ellipse(ctx, 0, -8, 2), '#b9dd62')
  },

  pass_rainforest_crown(ctx, time, _rise, pixel) {
    if (pixel) featherCrownPixel(plotOn(ctx), '#73543a')
    else featherCrown(ctx, time, '#73543a')
  },
}

/** Draws an accessory of the season pass. Returns false for any other id. */
export function drawPassAccessory(
  ctx: CanvasRenderingContext2D,
  accessoryId: string,
  layer: 'back' | 'front',
  time: number,
  pixel: boolean,
): boolean {
  if (!PASS_HEAD_ITEMS.includes(accessoryId)) return false
  // Nothing lies behind the hero, but the id is still reported as handled.
  if (layer === 'back') return true
  ctx.save()
  // Transparent ink hides any outline in the pixel look.
  ctx.strokeStyle = pixel ? 'rgba(0,0,0,0)' : OUTFIT_INK_COLOR
  ctx.lineWidth = 1.3
  ctx.lineJoin = 'round'
  painters[accessoryId]?.(ctx, time, 0, pixel, 0)
  ctx.restore()
  return true
}
