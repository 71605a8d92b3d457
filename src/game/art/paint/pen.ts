import { fill, polygon } from './paths.ts'

/** A canvas, and the pixel at which the drawing's origin lies. */
export interface Picture {
  canvas: HTMLCanvasElement
  column: number
  row: number
}

/** The transform assumed for contexts without `getTransform`. */
const unmoved = { a: 1, e: 0, f: 0 }

/**
 * Draws shapes in world units. In pixel art, all edges are on whole pixels of the canvas, which has about one pixel per
 * two units, and nothing is thinner than a pixel.
 */
export class Pen {
  readonly ctx: CanvasRenderingContext2D
  /** Whether to draw pixel art instead of smooth shapes. */
  readonly pixel: boolean
  /** The animation clock, in seconds. */
  readonly time: number
  /** Canvas pixels per unit. */
  readonly scale: number
  /** The position of the origin on the canvas, in pixels. */
  readonly left: number
  readonly top: number
  private readonly opacityBefore: number

  /**
   * Reads the context's position and scale, unless they are given. Reading them is slower than drawing a shape, so use
   * one pen for a whole drawing.
   */
  constructor(
    ctx: CanvasRenderingContext2D,
    pixel: boolean,
    time = 0,
    { a, e, f }: Pick<DOMMatrix, 'a' | 'e' | 'f'> = ctx.getTransform?.() ?? unmoved,
  ) {
    this.ctx = ctx
    this.pixel = pixel
    this.time = time
    this.scale = a
    this.left = e
    this.top = f
    this.opacityBefore = ctx.globalAlpha
  }

  /** Sets the opacity, relative to the context's opacity when the pen was created. Reset it to 1 at the end. */
  set opacity(share: number) {
    this.ctx.globalAlpha = this.opacityBefore * Math.max(0, Math.min(1, share))
  }

  readonly box = (x: number, y: number, w: number, h: number, colour: string): void => {
    this.ctx.fillStyle = colour
    if (!this.pixel) {
      this.ctx.fillRect(x, y, w, h)
      return
    }
    const column = this.column(x)
    const row = this.row(y)
    this.cells(column, row, Math.max(1, this.column(x + w) - column), Math.max(1, this.row(y + h) - row))
  }

  /** Draws a circle. */
  readonly blob = (x: number, y: number, radius: number, colour: string): void => {
    this.disc(x, y, radius, radius, colour)
  }

  /** Draws an ellipse. */
  disc(x: number, y: number, radiusX: number, radiusY: number, colour: string | CanvasGradient): void {
    this.ctx.fillStyle = colour
    if (this.pixel) {
      this.fillPixelDisc(x, y, radiusX, radiusY)
      return
    }
    this.ctx.beginPath()
    this.ctx.ellipse(x, y, Math.max(0, radiusX), Math.max(0, radiusY), 0, 0, 2 * Math.PI)
    this.ctx.fill()
  }

  /** Draws a polygon with its corners given as x, y, x, y … */
  shape(corners: readonly number[], colour: string | CanvasGradient): void {
    if (!this.pixel) {
      fill(polygon(this.ctx, corners), colour)
      return
    }
    this.ctx.fillStyle = colour
    this.fillPixelShape(corners)
  }

  /** Draws a five-pointed star with one point up. */
  star(x: number, y: number, radius: number, colour: string): void {
    const corners: number[] = []
    for (let corner = 0; corner < 10; corner += 1) {
      const angle = -Math.PI / 2 + (corner * Math.PI) / 5
      const reach = corner % 2 ? 0.45 * radius : radius
      corners.push(x + reach * Math.cos(angle), y + reach * Math.sin(angle))
    }
    this.shape(corners, colour)
  }

  /** Draws a sparkle with four rays. In pixel art, it is a single pixel if its rays are too short. */
  twinkle(x: number, y: number, ray: number, colour: string): void {
    if (!this.pixel) {
      const waist = ray / 4
      const corners: number[] = []
      for (const { 0: right, 1: down } of quarters) {
        corners.push(x + right * ray, y + down * ray, x + (right - down) * waist, y + (down + right) * waist)
      }
      this.shape(corners, colour)
      return
    }
    this.ctx.fillStyle = colour
    const column = Math.floor(x * this.scale + this.left)
    const row = Math.floor(y * this.scale + this.top)
    const arm = Math.max(0, Math.round(ray * this.scale - 0.5))
    this.cells(column - arm, row, 2 * arm + 1, 1)
    if (arm > 0) this.cells(column, row - arm, 1, 2 * arm + 1)
    if (arm > 1) this.cells(column - 1, row - 1, 3, 3)
  }

  /**
   * Calls `paint` with a pen whose origin is at (x, y) and whose drawings are enlarged. In pixel art, the origin is
   * moved to a whole pixel. Don't use that pen after `paint` has returned.
   */
  frame(x: number, y: number, enlargement: number, paint: (pen: Pen) => void): void {
    const { ctx, scale } = this
    const [right, down] = [this.snapX(x), this.snapY(y)]
    const place = { a: scale * enlargement, e: this.left + right * scale, f: this.top + down * scale }
    ctx.save()
    ctx.translate(right, down)
    if (enlargement !== 1) ctx.scale(enlargement, enlargement)
    paint(new Pen(ctx, this.pixel, this.time, place))
    ctx.restore()
  }

  /** Copies a picture without scaling it, with its origin at (x, y), leaving out everything below `bottom`. */
  stamp({ canvas, column, row }: Picture, x: number, y: number, bottom = Infinity): void {
    const { ctx, scale, left, top } = this
    const first = this.row(y) - row
    const rows = Math.min(canvas.height, Math.ceil(bottom * scale + top) - first)
    if (rows <= 0) return
    const { width } = canvas
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    ctx.drawImage(canvas, 0, 0, width, rows, this.column(x) - column, first, width, rows)
    ctx.setTransform(scale, 0, 0, scale, left, top)
  }

  /**
   * Copies a picture that was painted at another scale, and resizes it. In pixel art, its edges stay on whole pixels.
   */
  stretch(
    { canvas, column, row, scale }: Picture & { scale: number },
    x: number,
    y: number,
    bottom = Infinity,
  ): void {
    const { ctx } = this
    const growth = this.scale / scale
    const snap = this.pixel ? Math.round : (pixels: number) => pixels
    const left = snap(x * this.scale + this.left - column * growth)
    const top = snap(y * this.scale + this.top - row * growth)
    const rows = Math.min(canvas.height, Math.ceil((bottom * this.scale + this.top - top) / growth))
    if (rows <= 0) return
    const { width } = canvas
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    ctx.drawImage(canvas, 0, 0, width, rows, left, top, snap(width * growth), snap(rows * growth))
    ctx.setTransform(this.scale, 0, 0, this.scale, this.left, this.top)
  }

  /** Copies a picture to many positions. Faster than calling `stamp` for each of them. */
  stampEach({ canvas, column, row }: Picture, places: (stamp: (x: number, y: number) => void) => void): void {
    const { ctx, scale, left, top } = this
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    places((x, y) => ctx.drawImage(canvas, this.column(x) - column, this.row(y) - row))
    ctx.setTransform(scale, 0, 0, scale, left, top)
  }

  /**
   * In pixel art, returns the nearest x at the edge of a pixel, where pictures stay sharp. Otherwise returns `x`
   * unchanged.
   */
  snapX(x: number): number {
    return this.pixel ? (this.column(x) - this.left) / this.scale : x
  }

  snapY(y: number): number {
    return this.pixel ? (this.row(y) - this.top) / this.scale : y
  }

  /** Returns whether the canvas shows any part of the area between these heights. */
  shows(top: number, bottom: number): boolean {
    return top * this.scale + this.top < this.ctx.canvas.height && bottom * this.scale + this.top > 0
  }

  showsHorizontally(left: number, right: number): boolean {
    return left * this.scale + this.left < this.ctx.canvas.width && right * this.scale + this.left > 0
  }

  private column(x: number): number {
    return Math.round(x * this.scale + this.left)
  }

  private row(y: number): number {
    return Math.round(y * this.scale + this.top)
  }

  /** Fills whole pixels of the canvas. */
  private cells(column: number, row: number, columns: number, rows: number): void {
    const { scale, left, top } = this
    this.ctx.fillRect((column - left) / scale, (row - top) / scale, columns / scale, rows / scale)
  }

  private fillPixelDisc(x: number, y: number, radiusX: number, radiusY: number): void {
    const columns = Math.max(1, Math.round(2 * radiusX * this.scale))
    const rows = Math.max(1, Math.round(2 * radiusY * this.scale))
    const left = Math.round(x * this.scale + this.left - columns / 2)
    const top = Math.round(y * this.scale + this.top - rows / 2)
    const middle = rows / 2
    let begun = 0
    let widest = 0
    for (let row = 0; row <= rows; row += 1) {
      const height = (row + 0.5 - middle) / middle
      const half = (columns / 2) * Math.sqrt(Math.max(0, 1 - height * height))
      // Keeps the disc symmetrical: the widths of its rows are either all odd or all even.
      const odd = columns % 2
      const width = row < rows ? Math.max(2 * Math.round(half - odd / 2) + odd, odd || 2) : 0
      if (width === widest) continue
      if (widest > 0) this.cells(left + (columns - widest) / 2, top + begun, widest, row - begun)
      begun = row
      widest = width
    }
  }

  /** Fills the pixels whose centres lie inside the shape. */
  private fillPixelShape(corners: readonly number[]): void {
    const { scale, left, top } = this
    let first = Infinity
    let last = -Infinity
    for (let at = 1; at < corners.length; at += 2) {
      first = Math.min(first, corners[at]!)
      last = Math.max(last, corners[at]!)
    }
    const end = Math.min(this.ctx.canvas.height, Math.round(last * scale + top))
    for (let row = Math.max(0, Math.round(first * scale + top)); row < end; row += 1) {
      const edges = crossings(corners, (row + 0.5 - top) / scale)
      for (let at = 0; at + 1 < edges.length; at += 2) {
        const column = Math.round(edges[at]! * scale + left)
        const columns = Math.round(edges[at + 1]! * scale + left) - column
        if (columns > 0) this.cells(column, row, columns, 1)
      }
    }
  }
}

const quarters = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const

/** Returns the x coordinates where a shape's edges cross this height, from left to right. */
function crossings(corners: readonly number[], y: number): number[] {
  const found: number[] = []
  let x0 = corners.at(-2)!
  let y0 = corners.at(-1)!
  for (let at = 0; at < corners.length; at += 2) {
    const x1 = corners[at]!
    const y1 = corners[at + 1]!
    if (y0 <= y !== y1 <= y) found.push(x0 + ((y - y0) / (y1 - y0)) * (x1 - x0))
    x0 = x1
    y0 = y1
  }
  return found.sort((a, b) => a - b)
}
