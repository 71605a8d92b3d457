/*
 * Paints round lights around the pen's origin in two ways: pixel pens go through `paintHaze` with
 * a density function and return early, while smooth pens use a radial gradient.
 */
import { mixColor } from '#game/art/paint/colours.ts'
import { atOpacity } from '#game/art/paint/paths.ts'
import type { Pen } from '#game/art/paint/pen.ts'
import { clamp } from '#game/model/numbers.ts'
import { paintHaze } from './sky/haze.ts'

/** Paints a soft glow around the origin, dithered in pixel art. `colour` must have the form `#rrggbb`. */
export function paintGlow(pen: Pen, radiusX: number, radiusY: number, colour: string): void {
  const { ctx } = pen
  if (pen.pixel) {
    // The density is 1 in the centre and falls to 0 at the ellipse's edge; halfway out it is 0.5
    // ** 1.5, about 0.35.
    atOpacity(ctx, 0.4, () =>
      paintHaze(
        pen,
        [radiusX, radiusY, radiusX, radiusY],
        [colour],
        (x, y) => (1 - Math.hypot(x / radiusX, y / radiusY)) ** 1.5,
      ),
    )
    return
  }
  const light = ctx.createRadialGradient(0, 0, 0, 0, 0, 1)
  // Two hex digits of opacity are appended, which is why the colour needs six digits. `a0` is
  // about 63%.
  light.addColorStop(0, `${colour}a0`)
  light.addColorStop(0.4, `${colour}48`)
  light.addColorStop(0.7, `${colour}16`)
  light.addColorStop(1, `${colour}00`)
  ctx.save()
  // Stretches the unit circle into the ellipse. The square's corners lie beyond the last stop and
  // stay transparent.
  ctx.scale(radiusX, radiusY)
  ctx.fillStyle = light
  ctx.fillRect(-1, -1, 2, 2)
  ctx.restore()
}

/** Paints a ball around the origin, lit from the upper left, in three shades from dark to light. */
export function paintBall(
  pen: Pen,
  radius: number,
  [dark, middle, light]: readonly [string, string, string],
): void {
  if (pen.pixel) {
    const shades = [dark, mixColor(dark, middle, 0.5), middle, mixColor(middle, light, 0.5), light]
    paintHaze(pen, [radius, radius, radius, radius], shades, (x, y) => {
      const [across, down] = [x / radius, y / radius]
      const depth = 1 - across * across - down * down
      if (depth <= 0) return 0
      const lit = 0.62 * Math.sqrt(depth) - 0.52 * across - 0.58 * down
      // At least 0.2 inside the ball, because 0 would leave its shadow side unpainted. The centre
      // gets about 0.65.
      return 0.2 + 0.8 * clamp(0.9 * lit, 0, 1)
    })
    return
  }
  const [from, to] = [-0.4 * radius, -0.2 * radius]
  const shade = pen.ctx.createRadialGradient(from, from, 0, to, to, 1.25 * radius)
  shade.addColorStop(0, light)
  shade.addColorStop(0.5, middle)
  shade.addColorStop(1, dark)
  pen.disc(0, 0, radius, radius, shade)
}
