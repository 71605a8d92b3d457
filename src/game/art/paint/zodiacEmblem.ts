import { zodiacOutfitById } from '#game/model/sets/zodiac.ts'
import type { PixelPlot } from './artPrimitives.ts'

/** Draws the sign on the back of a zodiac outfit, gently pulsing. Draws nothing for other outfits. */
export function zodiacGlyph(ctx: CanvasRenderingContext2D, outfitId: string, time: number): void {
  const sign = zodiacOutfitById(outfitId)
  if (!sign) return
  ctx.save()
  ctx.fillStyle = sign.b
  ctx.font = 'bold 7px serif'
  ctx.textAlign = 'center'
  ctx.globalAlpha = 0.85 + 0.15 * Math.sin(2 * time)
  ctx.fillText(sign.glyph + textVariationSelector, 0, -5.5)
  ctx.restore()
}

/** The variation selector that makes devices show the sign as text, not as an emoji. */
const textVariationSelector = '\uFE0E'

/**
 * Draws the sign's emblem in pixels. Zodiac symbols would be unreadable at this size, so all signs share one mark, each
 * in its own colour.
 */
export function zodiacPixGlyph(plot: PixelPlot, outfitId: string): void {
  const sign = zodiacOutfitById(outfitId)
  if (!sign) return
  plot(-2, -9, 4, 1, sign.b)
  plot(-1, -8, 2, 3, sign.b)
  plot(-2, -5, 1, 1, sign.b)
  plot(1, -5, 1, 1, sign.b)
}
