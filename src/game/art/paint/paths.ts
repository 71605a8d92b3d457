import type { PixelPlot } from './artPrimitives.ts'

/**
 * Shapes as paths, to be filled and stroked as needed:
 *
 *   fillStroke(polygon(ctx, [-4, 0, 4, 0, 0, 6]), '#f5c22e')
 *
 * Outlines use the context's stroke style and line width, which each drawing sets once.
 */

/** Begins a polygon with its corners given as x, y, x, y … It is closed by default. */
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
 * Begins a path at `start`, closed by default. A step of 2 numbers is a line to a point, one of 4 a curve with one
 * control point, and one of 6 a curve with two.
 */
export function curve(
  ctx: CanvasRenderingContext2D,
  start: readonly [x: number, y: number],
  steps: readonly (readonly number[])[],
  closed = true,
): CanvasRenderingContext2D {
  ctx.beginPath()
  ctx.moveTo(start[0], start[1])
  // Uses object destructuring, because array destructuring would create an iterator for every step, and a frame draws
  // hundreds of curves.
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
  if (typeof ctx.roundRect === 'function') ctx.roundRect(x, y, w, h, radius)
  else ctx.rect(x, y, w, h)
  return ctx
}

type Paint = string | CanvasGradient

export function fill(ctx: CanvasRenderingContext2D, paint: Paint): void {
  ctx.fillStyle = paint
  ctx.fill()
}

/** Fills the path and outlines it in the context's current stroke style. */
export function fillStroke(ctx: CanvasRenderingContext2D, paint: Paint): void {
  ctx.fillStyle = paint
  ctx.fill()
  ctx.stroke()
}

/**
 * Outlines the path first and fills over it, so that only the outer half of the outline remains. Otherwise thin shapes
 * would be mostly outline.
 */
export function strokeFill(ctx: CanvasRenderingContext2D, paint: Paint): void {
  ctx.stroke()
  fill(ctx, paint)
}

/** Fills a shape, paints a pattern clipped to it, and outlines it in the context's current stroke style. */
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

/** Strokes the path in this colour and width, without changing the context's stroke style. */
export function line(ctx: CanvasRenderingContext2D, paint: Paint, width: number): void {
  const { strokeStyle, lineWidth } = ctx
  ctx.strokeStyle = paint
  ctx.lineWidth = width
  ctx.stroke()
  ctx.strokeStyle = strokeStyle
  ctx.lineWidth = lineWidth
}

/** Strokes the path in this colour and width, with an outline in the context's stroke style along both sides. */
export function inkedLine(ctx: CanvasRenderingContext2D, paint: Paint, width: number): void {
  const { lineWidth } = ctx
  ctx.lineWidth = width + lineWidth
  ctx.stroke()
  ctx.lineWidth = lineWidth
  line(ctx, paint, width)
}

/** Paints with the origin moved to (x, y) and the axes rotated, then restores the context's state. */
export function withTransform(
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

/** Paints at a fraction of the context's current opacity. */
export function atOpacity(ctx: CanvasRenderingContext2D, opacity: number, paint: () => void): void {
  const { globalAlpha } = ctx
  ctx.globalAlpha = globalAlpha * opacity
  paint()
  ctx.globalAlpha = globalAlpha
}

/** Returns a function that fills whole cells on the context, one unit per cell. */
export function plotOn(ctx: CanvasRenderingContext2D): PixelPlot {
  return (x, y, w, h, colour) => {
    ctx.fillStyle = colour
    ctx.fillRect(x, y, w, h)
  }
}
