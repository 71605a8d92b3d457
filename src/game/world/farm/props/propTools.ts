import { fillGlow } from '#game/art/paint/artPrimitives.ts'
import { mixColor } from '#game/art/paint/colours.ts'
import {
  atOpacity,
  curve,
  ellipse,
  fill,
  fillStroke,
  line,
  polygon,
  roundedBox,
} from '#game/art/paint/paths.ts'

/** The outline colour of the farm's decor. */
export const PROP_INK = '#2a1a12'
const propInkWidth = 1.1

/** Draws one of the farm's props. The prop's foot is at the origin, and negative y is up. */
export type PropPainter = (tools: PropTools) => void

type Point = readonly [x: number, y: number]

/** Returns a lighter shade of the colour if `amount` is above 0, a darker one if it is below 0. */
export function propShade(colour: string, amount: number): string {
  return mixColor(colour, amount > 0 ? '#ffffff' : '#000000', Math.abs(amount))
}

/** Draws a pole of this height, with its foot at the origin. */
export function drawPropPole(
  ctx: CanvasRenderingContext2D,
  height: number,
  fillAndStroke: (colour: string) => void,
): void {
  roundedBox(ctx, -1, -height, 2, height, 1)
  fillAndStroke('#7a5232')
}

/** The drawing tools for props. Filled shapes get an outline unless stated otherwise. */
export class PropTools {
  readonly ctx: CanvasRenderingContext2D
  /** In seconds. */
  readonly time: number
  /** Keeps neighbouring props from moving in sync. */
  readonly seed: number
  /** Whether a pixel is wider than one unit. Outlines are then left out, and anything thinner than a pixel vanishes. */
  readonly isSmall: boolean

  constructor(ctx: CanvasRenderingContext2D, time: number, seed: number, isSmall = false) {
    this.ctx = ctx
    this.time = time
    this.seed = seed
    this.isSmall = isSmall
  }

  /** Returns the width to use for a line. On a small canvas it is at least 2, because thinner lines would vanish. */
  thinLineWidth(width: number): number {
    return this.isSmall ? Math.max(2, width) : width
  }

  /** Returns the current offset of a swinging part: `reach` times a sine wave of this speed. */
  swing(reach: number, speed: number, shift = this.seed): number {
    return reach * Math.sin(speed * this.time + shift)
  }

  /** Returns the progress, from 0 to 1, of a motion that repeats `speed` times per second. */
  phase(speed: number, shift: number): number {
    const rounds = speed * this.time + shift
    return rounds - Math.floor(rounds)
  }

  /** Returns a gradient for a round body lit from the upper left. */
  ball(x: number, y: number, radius: number, colour: string): CanvasGradient {
    const paint = this.ctx.createRadialGradient(
      x - 0.35 * radius,
      y - 0.4 * radius,
      0.1 * radius,
      x,
      y,
      radius,
    )
    paint.addColorStop(0, propShade(colour, 0.35))
    paint.addColorStop(0.6, colour)
    paint.addColorStop(1, propShade(colour, -0.35))
    return paint
  }

  /** Returns a gradient for a flat body, lighter at the top. */
  slope(top: number, bottom: number, colour: string): CanvasGradient {
    const paint = this.ctx.createLinearGradient(0, top, 0, bottom)
    paint.addColorStop(0, propShade(colour, 0.25))
    paint.addColorStop(1, propShade(colour, -0.3))
    return paint
  }

  shadow(radius: number): void {
    atOpacity(this.ctx, 0.22, () => fill(ellipse(this.ctx, 0, 0, radius, 0.22 * radius), '#000000'))
  }

  glow(x: number, y: number, radius: number, colour: string, base = 0.5, pulse = 0.12): void {
    atOpacity(this.ctx, base + this.swing(pulse, 3), () => fillGlow(this.ctx, x, y, radius, colour))
  }

  highlight(x: number, y: number, radiusX: number, radiusY: number, opacity = 0.5): void {
    atOpacity(this.ctx, opacity, () => fill(ellipse(this.ctx, x, y, radiusX, radiusY, -0.5), '#ffffff'))
  }

  disc(x: number, y: number, radius: number, paint: string | CanvasGradient): void {
    fillStroke(ellipse(this.ctx, x, y, radius), paint)
  }

  oval(
    x: number,
    y: number,
    radiusX: number,
    radiusY: number,
    paint: string | CanvasGradient,
    turn = 0,
  ): void {
    fillStroke(ellipse(this.ctx, x, y, radiusX, radiusY, turn), paint)
  }

  /** Draws a round spot without an outline. */
  dot(x: number, y: number, radius: number, colour: string): void {
    fill(ellipse(this.ctx, x, y, radius), colour)
  }

  box(x: number, y: number, w: number, h: number, radius: number, paint: string | CanvasGradient): void {
    fillStroke(roundedBox(this.ctx, x, y, w, h, radius), paint)
  }

  /** Draws a box without an outline. */
  patch(x: number, y: number, w: number, h: number, colour: string, radius = 0): void {
    fill(roundedBox(this.ctx, x, y, w, h, radius), colour)
  }

  /** Draws a polygon. Its corners are given as x, y, x, y … */
  shape(corners: readonly number[], paint: string | CanvasGradient): void {
    fillStroke(polygon(this.ctx, corners), paint)
  }

  /** Draws a shape with curved edges. The format of `steps` is described at `curve`. */
  body(start: Point, steps: readonly (readonly number[])[], paint: string | CanvasGradient): void {
    fillStroke(curve(this.ctx, start, steps), paint)
  }

  line(points: readonly number[], colour: string, width = 1.2): void {
    line(polygon(this.ctx, points, false), colour, width)
  }

  bend(start: Point, steps: readonly (readonly number[])[], colour: string, width = 1.2): void {
    line(curve(this.ctx, start, steps, false), colour, width)
  }

  arc(x: number, y: number, radius: number, from: number, to: number, colour: string, width: number): void {
    line(ellipse(this.ctx, x, y, radius, radius, 0, from, to), colour, width)
  }

  pole(height: number): void {
    drawPropPole(this.ctx, height, (colour) => fillStroke(this.ctx, colour))
  }

  /** Paints with the origin moved to (x, y), and everything rotated by `turn`. */
  frame(x: number, y: number, turn: number, paint: () => void): void {
    this.ctx.save()
    this.ctx.translate(x, y)
    this.ctx.rotate(turn)
    paint()
    this.ctx.restore()
  }

  text(text: string, x: number, y: number, colour: string, size: number): void {
    this.ctx.font = `bold ${size}px sans-serif`
    this.ctx.textAlign = 'center'
    this.ctx.fillStyle = colour
    this.ctx.fillText(text, x, y)
  }

  /** Draws a five-pointed star with one point up. */
  star(x: number, y: number, outer: number, inner: number, paint: string | CanvasGradient): void {
    const corners = Array.from({ length: 10 }, (_, corner) => {
      const angle = -Math.PI / 2 + (corner * Math.PI) / 5
      const radius = corner % 2 ? inner : outer
      return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)]
    })
    this.shape(corners.flat(), paint)
  }
}

/** Draws a prop with its foot at (x, y), with the outline that all props share. */
export function drawProp(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  time: number,
  seed: number,
  paint: PropPainter,
  isSmall = false,
): void {
  ctx.save()
  ctx.translate(x, y)
  ctx.lineJoin = ctx.lineCap = 'round'
  ctx.lineWidth = isSmall ? 0.3 : propInkWidth
  ctx.strokeStyle = PROP_INK
  paint(new PropTools(ctx, time, seed, isSmall))
  ctx.restore()
}
