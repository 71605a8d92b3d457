import { fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { atOpacity, ellipse, line } from '#game/art/paint/paths.ts'
import { fillSparkle } from '#game/art/paint/relicLook.ts'
import { currentSkin } from '#game/model/catalog/skins.ts'
import { isPerformanceMode } from '#game/model/performance.ts'

/**
 * Draws one layer of the celestial outfit's aura: a glow and rising sparkles behind the hero, or a halo in front of
 * him. His feet are at (x, y). Draws nothing for other outfits. If `withGlow` is false, the caller must draw the glow
 * with `drawCelestialGlow`.
 */
export function drawCelestialAura(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  time: number,
  pixel: boolean,
  layer: 'back' | 'front',
  withGlow = true,
): void {
  if (currentSkin()?.id !== 'celestial') return
  if (layer === 'back' && withGlow) drawCelestialGlow(ctx, x, y, time, pixel)
  ctx.save()
  if (layer === 'front') paintHalo(ctx, x, y, time, pixel)
  else paintRisingSparkles(ctx, x, y, time, pixel)
  ctx.restore()
}

/**
 * Draws the glow behind the hero. Don't draw it on the pixel layer or before `crispAlpha`: both make every pixel either
 * opaque or empty, so the glow would flicker.
 */
export function drawCelestialGlow(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  time: number,
  pixel: boolean,
): void {
  if (currentSkin()?.id !== 'celestial') return
  const pulse = 0.5 + 0.5 * Math.sin(3 * time)
  ctx.save()
  if (pixel) {
    const colour = `rgba(255,214,90,${0.16 + 0.1 * pulse})`
    const [left, top] = [Math.round(x), Math.round(y - 18)]
    for (const [w, h] of [
      [30, 34],
      [24, 42],
      [36, 24],
    ] as const) {
      fillRectColor(ctx, left - w / 2, top - h / 2, w, h, colour)
    }
  } else {
    const glow = ctx.createRadialGradient(x, y - 18, 4, x, y - 18, 30 + 4 * pulse)
    glow.addColorStop(0, 'rgba(255,240,180,.55)')
    glow.addColorStop(0.6, 'rgba(255,206,84,.22)')
    glow.addColorStop(1, 'rgba(255,206,84,0)')
    ctx.fillStyle = glow
    ellipse(ctx, x, y - 18, 34 + 4 * pulse).fill()
  }
  ctx.restore()
}

function paintRisingSparkles(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  time: number,
  pixel: boolean,
) {
  for (let spark = 0; spark < 7; spark += isPerformanceMode() ? 3 : 1) {
    const phase = (0.6 * time + spark / 7) % 1
    const light = Math.sin(Math.PI * phase)
    const left = x + Math.sin(2.4 * spark + 1.5 * time) * (16 + 4 * (spark % 3))
    const top = y + 4 - 52 * phase
    ctx.fillStyle = spark % 2 ? '#ffffff' : 'rgb(255,214,90)'
    atOpacity(ctx, light, () => {
      if (pixel) fillPlus(ctx, left, top)
      else fillSparkle(ctx, left, top, 1.2 + 1.6 * light)
    })
  }
}

function fillPlus(ctx: CanvasRenderingContext2D, x: number, y: number) {
  const [left, top] = [Math.round(x), Math.round(y)]
  ctx.fillRect(left, top - 1, 1, 3)
  ctx.fillRect(left - 1, top, 3, 1)
}

function paintHalo(ctx: CanvasRenderingContext2D, x: number, y: number, time: number, pixel: boolean) {
  const height = y - 62 + 1.5 * Math.sin(2.2 * time)
  if (pixel) {
    // Draws the halo four pixels higher than in the smooth style, because the hero's ears are taller in pixel art.
    const [left, top] = [Math.round(x), Math.round(height) - 4]
    for (const [colour, lift] of [
      ['#c98f1c', 0],
      ['#ffd34d', 2],
    ] as const) {
      fillRectColor(ctx, left - 8, top - lift, 16, 2, colour)
      fillRectColor(ctx, left - 10, top - 1 - lift, 2, 2, colour)
      fillRectColor(ctx, left + 8, top - 1 - lift, 2, 2, colour)
    }
    fillRectColor(ctx, left - 5, top - 2, 6, 1, '#fff6c8')
    ctx.fillStyle = '#ffffff'
    for (let spark = 0; spark < 3; spark++) {
      if (Math.sin(4 * time + 2 * spark) > 0.2) fillPlus(ctx, left - 7 + 7 * spark, top - 5 - 2 * (spark % 2))
    }
    return
  }
  for (let width = 10; width > 3; width--)
    line(ellipse(ctx, x, height, 11, 3.4), 'rgba(255,214,90,.09)', width)
  line(ellipse(ctx, x, height, 11, 3.4), '#ffd34d', 2.6)
  line(ellipse(ctx, x, height + 0.4, 10, 2.8, 0, 1.1 * Math.PI, 1.9 * Math.PI), 'rgba(255,250,220,.95)', 1)
  ctx.fillStyle = '#ffffff'
  for (let spark = 0; spark < 3; spark++) {
    const light = 0.5 + 0.5 * Math.sin(4 * time + 2 * spark)
    atOpacity(ctx, light, () =>
      fillSparkle(ctx, x - 9 + 9 * spark, height - 5 - 2.5 * (spark % 2), 1 + 1.4 * light),
    )
  }
}
