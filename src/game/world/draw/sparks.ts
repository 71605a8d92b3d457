/*
 * Paints three effects from the simulation's state, which it only reads: shots, sparks and the
 * nova. World y positions get the camera's offset added, because y = 0 is the top of the view. The
 * nova also saves and restores the context, since it changes how colours blend.
 */
import { fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { ellipse, line, withTransform } from '#game/art/paint/paths.ts'
import { Pen } from '#game/art/paint/pen.ts'
import { effectSeconds } from '#game/world/sim/effectSeconds.data.ts'
import type { Shot } from '#game/world/sim/types.ts'
import type { Frame } from './view.ts'
import { WORLD_PALETTE } from './worldPalette.ts'

export function drawShots(ctx: CanvasRenderingContext2D, shots: readonly Shot[], cameraOffset: number): void {
  for (const { x, y, tx, ty } of shots) {
    // Turns the context so that positive x points towards (tx, ty). The angle needs no camera
    // offset, which would cancel out in `ty - y`.
    withTransform(ctx, x, y + cameraOffset, Math.atan2(ty - y, tx - x), () => {
      fillRectColor(ctx, -12, -3, 14, 6, 'rgba(127,216,255,.55)')
      fillRectColor(ctx, -4, -2, 9, 4, '#ffffff')
      fillRectColor(ctx, 3, -1, 3, 2, '#ffd23f')
    })
  }
}

export function drawSparks({ ctx, view, world }: Frame): void {
  const pen = new Pen(ctx, view.pixel)
  for (const { x, y, t, hue } of world.sparks) {
    pen.opacity = 3 * t
    const colour = hue === undefined ? (t > 0.2 ? WORLD_PALETTE.accent : '#5ff2d0') : `hsl(${hue},90%,60%)`
    pen.box(x - 1.5, y + view.cameraOffset - 1.5, 3, 3, colour)
  }
  pen.opacity = 1
}

/** Draws a flash of light, and rings that spread beyond the view. */
export function drawNova({ ctx, view, world }: Frame): void {
  const { novaT, novaX, novaY, novaParts } = world
  const { pixel, width, height, cameraOffset } = view
  const left = novaT / effectSeconds.nova
  ctx.save()
  ctx.globalCompositeOperation = 'lighter'
  const pen = new Pen(ctx, pixel)
  if (left > 0.75 && !world.reducedMotion) {
    pen.opacity = (left - 0.75) * 3.2
    fillRectColor(ctx, 0, 0, width, height, '#fff6d8')
  }
  for (const [ring, colour] of ['#ffffff', '#ffd23f', '#c8a6ff'].entries()) {
    // Each ring starts 12% of the effect later: ring 2 has no positive radius until `left` falls
    // below 0.76. In a view 1000 units long, ring 0 has a radius of 650 at `left` = 0.5.
    const radius = (1 - left - 0.12 * ring) * Math.max(width, height) * 1.3
    if (radius <= 0) continue
    pen.opacity = left * (0.8 - 0.2 * ring)
    line(ellipse(ctx, novaX, novaY + cameraOffset, radius), colour, 6 * left + 1)
  }
  pen.opacity = 1.6 * left
  const size = pixel ? 3 : 2.5 + 2 * left
  for (const { x, y, c } of novaParts) pen.box(x - size / 2, y + cameraOffset - size / 2, size, size, c)
  ctx.restore()
}
