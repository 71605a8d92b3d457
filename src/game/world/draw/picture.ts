import { Pen } from './pen.ts'

/** How far a picture reaches from its origin, in units. */
export type Reach = readonly [left: number, top: number, right: number, bottom: number]

interface Picture {
  canvas: HTMLCanvasElement
  /** The pixel of its origin. */
  column: number
  row: number
}

const pictures = new Map<string, Picture>()
const mostPictures = 120

/**
 * Draws something that always looks the same, at (x, y): it is painted once and copied from then on. The key names
 * everything that changes its look, other than style and scale.
 */
export function drawPicture(
  pen: Pen,
  key: string,
  x: number,
  y: number,
  reach: Reach,
  paint: (pen: Pen) => void,
): void {
  if (!pen.shows(y + reach[1], y + reach[3])) return
  const wholeKey = `${key}|${pen.pixel}|${pen.scale}`
  const picture = pictures.get(wholeKey) ?? paintPicture(pen, reach, paint)
  if (!picture) {
    pen.frame(x, y, 1, paint)
    return
  }
  // Those that were used last stay longest.
  pictures.delete(wholeKey)
  if (pictures.size >= mostPictures) pictures.delete(pictures.keys().next().value!)
  pictures.set(wholeKey, picture)
  pen.stamp(picture.canvas, x, y, picture.column, picture.row)
}

function paintPicture({ scale, pixel, time }: Pen, reach: Reach, paint: (pen: Pen) => void): Picture | null {
  if (typeof document === 'undefined') return null
  const [left, top, right, bottom] = reach.map((side) => Math.ceil(Math.abs(side) * scale) + 1) as [
    number,
    number,
    number,
    number,
  ]
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width: left + right, height: top + bottom })
  const ctx = canvas.getContext('2d')
  if (!ctx) return null
  ctx.setTransform(scale, 0, 0, scale, left, top)
  paint(new Pen(ctx, pixel, time))
  return { canvas, column: left, row: top }
}
