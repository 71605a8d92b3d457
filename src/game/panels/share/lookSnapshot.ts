import '#game/art/sets/allSets.ts'
import { crispAlpha } from '#game/art/paint/crispAlpha.ts'
import { drawRelicOrbit } from '#game/art/relics/relicOrbit.ts'
import { applyRetroFilter } from '#game/kit/retroFilter.ts'
import { type Appearance, copyAppearance } from '#game/model/appearance.ts'
import { isPixelFx } from '#game/model/settings/graphics.ts'
import { drawHeroPixel, drawHeroVector } from '#game/world/hero/hero.ts'
import { withTemporaryLook } from '#game/world/hero/withTemporaryLook.ts'

type Context = CanvasRenderingContext2D

/** The side length of the pixel-art canvas. At this size, the hero's pixels are about as coarse as in the game. */
const pixelCanvasSize = 30
/** The side length of the square around the hero, in the drawing's units. */
const units = 64
/** The animation time to draw, in seconds. At this time, no orbiting relic covers the hero's face. */
const relicAnimationTime = 20.3

/** Draws the hero in this look on a square canvas. Null if he can't be drawn. */
export function renderLookSnapshot(size: number, appearance?: Appearance | null): HTMLCanvasElement | null {
  const look = copyAppearance(appearance)
  const pixel = isPixelFx(look.style)
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = pixel ? pixelCanvasSize : size
  const context = canvas.getContext('2d', { willReadFrequently: pixel })
  if (!context) return null

  try {
    withTemporaryLook({ skin: look.skin, fur: look.color }, () => paintLook(context, look, pixel))
    return canvas
  } catch {
    return null
  }
}

function paintLook(context: Context, { accessory, relics, style }: Appearance, pixel: boolean): void {
  const { width } = context.canvas
  context.imageSmoothingEnabled = !pixel
  context.scale(width / units, width / units)
  const orbit = (isBehind: boolean) =>
    drawRelicOrbit(context, 32, 40, relics, pixel, relicAnimationTime, isBehind)
  orbit(true)
  const drawHero = pixel ? drawHeroPixel : drawHeroVector
  drawHero(context, 32, 58, 0, 0, 0, false, false, accessory)
  orbit(false)
  if (!pixel) return
  context.setTransform(1, 0, 0, 1, 0, 0)
  crispAlpha(context, width, width)
  applyRetroFilter(context, width, width, style === 'crt')
}

/** Draws the hero in a round frame. Returns whether he could be drawn. */
export function drawLookMedallion(
  context: Context,
  x: number,
  y: number,
  r: number,
  appearance?: Appearance | null,
): boolean {
  const snapshot = renderLookSnapshot(2 * r, appearance)
  if (!snapshot) return false
  const glow = context.createRadialGradient(x, y, 0.2 * r, x, y, r)
  glow.addColorStop(0, 'rgba(94,234,212,0.28)')
  glow.addColorStop(1, 'rgba(13,42,74,0.9)')
  context.save()
  context.beginPath()
  context.arc(x, y, r, 0, 2 * Math.PI)
  context.fillStyle = glow
  context.fill()
  context.clip()
  // Disables smoothing when pixel art is enlarged, so that it stays sharp.
  context.imageSmoothingEnabled = snapshot.width >= r
  context.drawImage(snapshot, x - 0.95 * r, y - 0.92 * r, 1.9 * r, 1.9 * r)
  context.restore()
  return true
}
