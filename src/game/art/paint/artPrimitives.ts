/** Shapes for the sets, the outfits and the trails. Each function fills its shape immediately, without an outline. */

/** The outline colour of everything that belongs to a set. */
export const SET_OUTLINE_COLOR = '#1b2236'

/** Fills whole cells of a pixel drawing, starting at (x, y). */
export type PixelPlot = (x: number, y: number, w: number, h: number, colour: string) => void

export function fillCircle(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  radius: number,
  colour: string,
): void {
  ctx.fillStyle = colour
  ctx.beginPath()
  ctx.arc(x, y, radius, 0, 2 * Math.PI)
  ctx.fill()
}

export function fillRectColor(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  w: number,
  h: number,
  colour: string,
): void {
  ctx.fillStyle = colour
  ctx.fillRect(x, y, w, h)
}

/** Fills a five-pointed star with one point up, in the context's current colour. */
export function fillStarPath(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  outerRadius: number,
  innerRadius: number,
): void {
  ctx.beginPath()
  for (let corner = 0; corner < 10; corner++) {
    const angle = -Math.PI / 2 + (corner * Math.PI) / 5
    const radius = corner % 2 ? innerRadius : outerRadius
    ctx.lineTo(x + radius * Math.cos(angle), y + radius * Math.sin(angle))
  }
  ctx.closePath()
  ctx.fill()
}

export function fillStar(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  radius: number,
  colour: string,
): void {
  ctx.fillStyle = colour
  fillStarPath(ctx, x, y, radius, 0.42 * radius)
}

/**
 * Fills a star at the origin, slimmer than one drawn by `fillStar`. To place it elsewhere, move and turn the context
 * first.
 */
export function fillStarAtOrigin(ctx: CanvasRenderingContext2D, radius: number, colour: string): void {
  ctx.fillStyle = colour
  fillStarPath(ctx, 0, 0, radius, 0.38 * radius)
}

export function fillHeart(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  radius: number,
  colour: string,
): void {
  const tip = y + radius
  const cleft = y - 0.4 * radius
  ctx.fillStyle = colour
  ctx.beginPath()
  ctx.moveTo(x, tip)
  ctx.bezierCurveTo(x - 1.6 * radius, y - 0.2 * radius, x - 0.6 * radius, y - 1.4 * radius, x, cleft)
  ctx.bezierCurveTo(x + 0.6 * radius, y - 1.4 * radius, x + 1.6 * radius, y - 0.2 * radius, x, tip)
  ctx.fill()
}

/** Fills a soft glow, strongest in its middle. `colour` must be written as `#rrggbb` or `rgba(…)`. */
export function fillGlow(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  radius: number,
  colour: string,
): void {
  const glow = ctx.createRadialGradient(x, y, 0, x, y, radius)
  glow.addColorStop(0, colour)
  // Fades to a transparent version of the same colour: transparent black would leave a grey ring on the sky.
  glow.addColorStop(1, colour.startsWith('#') ? `${colour}00` : colour.replace(/,[^,]*\)$/, ',0)'))
  ctx.fillStyle = glow
  ctx.beginPath()
  ctx.arc(x, y, radius, 0, 2 * Math.PI)
  ctx.fill()
}
