import type { PixelPlot } from './artPrimitives.ts'

/**
 * Shapes as paths, to fill and stroke as one likes:
 *
 *   fillStroke(polygon(ctx, [-4, 0, 4, 0, 0, 6]), '#f5c22e')
 *
 * The stroke is the one that the context has; a hero's piece sets its ink once.
 */

/** Corners as x, y, x, y …, closed unless told otherwise. */
export function polygon(
  ctx: CanvasRenderingContext2D,
  corners: readonly number[],
  closed = true,
): CanvasRenderingContext2D {
  ctx.beginPath()
  for (let at = 0; at < corners.length; at += 2) ctx.lineTo(corners[at]!, corners[at + 1]!)
  if (closed) ctx.closePath()
  return ctx
}

export function ellipse(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  radiusX: number,
  radiusY = radiusX,
  rotation = 0,
  start = 0,
  end = 2 * Math.PI,
): CanvasRenderingContext2D {
  ctx.beginPath()
  ctx.ellipse(x, y, radiusX, radiusY, rotation, start, end)
  return ctx
}

/**
 * A start point, then one step after the other: 2 numbers are a line to a point, 4 a bend by one control point,
 * 6 by two. Closed unless told otherwise.
 */
export function curve(
  ctx: CanvasRenderingContext2D,
  start: readonly [x: number, y: number],
  steps: readonly (readonly number[])[],
  closed = true,
): CanvasRenderingContext2D {
  ctx.beginPath()
  ctx.moveTo(start[0], start[1])
  // Taken apart as an object, an array leaves no iterator behind. Hundreds of curves are drawn in a frame.
  for (const { 0: a, 1: b, 2: c, 3: d, 4: e, 5: f } of steps) {
    if (e !== undefined) ctx.bezierCurveTo(a!, b!, c!, d!, e, f!)
    else if (c !== undefined) ctx.quadraticCurveTo(a!, b!, c, d!)
    else ctx.lineTo(a!, b!)
  }
  if (closed) ctx.closePath()
  return ctx
}

export function roundedBox(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  w: number,
  h: number,
  radius: number,
): CanvasRenderingContext2D {
  ctx.beginPath()
  ctx.roundRect(x, y, w, h, radius)
  return ctx
}

type Paint = string | CanvasGradient

export function fill(ctx: CanvasRenderingContext2D, paint: Paint): void {
  ctx.fillStyle = paint
  ctx.fill()
}

/** Fills the path and outlines it in the ink that the context has. */
export function fillStroke(ctx: CanvasRenderingContext2D, paint: Paint): void {
  ctx.fillStyle = paint
  ctx.fill()
  ctx.stroke()
}

/** Outlines the path from outside: ink on both sides of its edge would leave little of a thin shape. */
export function strokeFill(ctx: CanvasRenderingContext2D, paint: Paint): void {
  ctx.stroke()
  fill(ctx, paint)
}

/** Fills a shape, paints a pattern on it that ends at its edge, and outlines it in the ink that the context has. */
export function fillPatterned(
  ctx: CanvasRenderingContext2D,
  shape: () => CanvasRenderingContext2D,
  paint: Paint,
  pattern: () => void,
): void {
  ctx.save()
  fill(shape(), paint)
  ctx.clip()
  pattern()
  ctx.restore()
  shape().stroke()
}

/** Strokes the path in its own colour and width, and leaves the context's ink as it was. */
export function line(ctx: CanvasRenderingContext2D, paint: Paint, width: number): void {
  const { strokeStyle, lineWidth } = ctx
  ctx.strokeStyle = paint
  ctx.lineWidth = width
  ctx.stroke()
  ctx.strokeStyle = strokeStyle
  ctx.lineWidth = lineWidth
}

/** Strokes the path in its own colour and width, with the context's ink along both sides. */
export function inkedLine(ctx: CanvasRenderingContext2D, paint: Paint, width: number): void {
  const { lineWidth } = ctx
  ctx.lineWidth = width + lineWidth
  ctx.stroke()
  ctx.lineWidth = lineWidth
  line(ctx, paint, width)
}

/** Paints in a frame of its own, moved and turned. Everything the painting sets is put back. */
export function inFrame(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  rotation: number,
  paint: () => void,
): void {
  ctx.save()
  ctx.translate(x, y)
  if (rotation) ctx.rotate(rotation)
  paint()
  ctx.restore()
}

/** Paints at a share of the opacity that the context has. */
export function atOpacity(ctx: CanvasRenderingContext2D, opacity: number, paint: () => void): void {
  const { globalAlpha } = ctx
  ctx.globalAlpha = globalAlpha * opacity
  paint()
  ctx.globalAlpha = globalAlpha
}

/** A painter of whole cells on the context, one unit a cell. */
export function plotOn(ctx: CanvasRenderingContext2D): PixelPlot {
  return (x, y, w, h, colour) => {
    ctx.fillStyle = colour
    ctx.fillRect(x, y, w, h)
  }
}
