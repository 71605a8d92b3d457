import { fillStarPath } from '#game/art/paint/artPrimitives.ts'

/**
 * The sky's shapes one by one, in the colour that the context has, for callers who have no pen. Pixel art lies on whole
 * units here.
 */

export function fillDisc(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  radius: number,
  pixel = false,
): void {
  if (pixel) {
    fillPixelDisc(ctx, x, y, radius)
    return
  }
  ctx.beginPath()
  ctx.arc(x, y, radius, 0, 2 * Math.PI)
  ctx.fill()
}

/** A disc of bars that are `step` high. */
export function fillPixelDisc(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  radius: number,
  step = 2,
): void {
  for (let bar = -radius; bar < radius; bar += step) {
    const half = Math.sqrt(Math.max(0, radius ** 2 - (bar + step / 2) ** 2))
    ctx.fillRect(Math.round(x - half), Math.round(y + bar), Math.round(2 * half), step)
  }
}

export function pixelTwinkle(ctx: CanvasRenderingContext2D, x: number, y: number, isLarge: boolean): void {
  const [column, row, ray] = [Math.round(x), Math.round(y), isLarge ? 2 : 1]
  ctx.fillRect(column - ray, row, 2 * ray + 1, 1)
  ctx.fillRect(column, row - ray, 1, 2 * ray + 1)
  if (isLarge) ctx.fillRect(column - 1, row - 1, 3, 3)
}

export function fillStarShape(ctx: CanvasRenderingContext2D, x: number, y: number, radius: number): void {
  fillStarPath(ctx, x, y, radius, 0.45 * radius)
}
