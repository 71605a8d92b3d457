import { atOpacity } from '#game/art/paint/paths.ts'
import type { Pen } from './pen.ts'

/** A soft light. Pixel art has it in steps. The colour is written as `#rrggbb`. */
export function paintGlow(
  pen: Pen,
  x: number,
  y: number,
  radiusX: number,
  radiusY: number,
  colour: string,
): void {
  const { ctx } = pen
  if (pen.pixel) {
    const steps = 5
    for (let step = 0; step < steps; step += 1) {
      const share = 1 - step / steps
      atOpacity(ctx, 0.16, () => pen.disc(x, y, radiusX * share, radiusY * share, colour))
    }
    return
  }
  const light = ctx.createRadialGradient(0, 0, 0, 0, 0, 1)
  light.addColorStop(0, `${colour}a0`)
  light.addColorStop(0.4, `${colour}48`)
  light.addColorStop(0.7, `${colour}16`)
  light.addColorStop(1, `${colour}00`)
  ctx.save()
  ctx.translate(x, y)
  ctx.scale(radiusX, radiusY)
  ctx.fillStyle = light
  ctx.fillRect(-1, -1, 2, 2)
  ctx.restore()
}

/** A ball lit from the upper left. The shades run from dark to light. */
export function paintBall(
  pen: Pen,
  x: number,
  y: number,
  radius: number,
  [dark, middle, light]: readonly [string, string, string],
): void {
  if (pen.pixel) {
    pen.blob(x, y, radius, dark)
    pen.blob(x - 0.13 * radius, y - 0.13 * radius, 0.86 * radius, middle)
    pen.blob(x - 0.34 * radius, y - 0.34 * radius, 0.45 * radius, light)
    return
  }
  const shade = pen.ctx.createRadialGradient(
    x - 0.4 * radius,
    y - 0.4 * radius,
    0,
    x - 0.2 * radius,
    y - 0.2 * radius,
    1.25 * radius,
  )
  shade.addColorStop(0, light)
  shade.addColorStop(0.5, middle)
  shade.addColorStop(1, dark)
  pen.disc(x, y, radius, radius, shade)
}
