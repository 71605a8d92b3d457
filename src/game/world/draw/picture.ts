import { Pen, type Picture } from './pen.ts'

/** How far a picture reaches from its origin to each side, in units. */
export type Reach = readonly [left: number, top: number, right: number, bottom: number]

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
  if (!pen.shows(y - reach[1], y + reach[3])) return
  const picture = keepPicture(pen, key, reach, paint)
  if (picture) pen.stamp(picture, x, y)
  else pen.frame(x, y, 1, paint)
}

/** The same, for whoever draws it many times in a row with `pen.stamp`. Null where no canvas can be made. */
export function keepPicture(pen: Pen, key: string, reach: Reach, paint: (pen: Pen) => void): Picture | null {
  const wholeKey = `${key}|${pen.pixel}|${pen.scale}`
  const picture = pictures.get(wholeKey) ?? paintPicture(pen, reach, paint)
  if (!picture) return null
  // Those that were used last stay longest.
  pictures.delete(wholeKey)
  if (pictures.size >= mostPictures) pictures.delete(pictures.keys().next().value!)
  pictures.set(wholeKey, picture)
  return picture
}

function paintPicture({ scale, pixel, time }: Pen, reach: Reach, paint: (pen: Pen) => void): Picture | null {
  if (typeof document === 'undefined') return null
  const pixels = (units: number) => Math.ceil(units * scale) + 1
  const [left, top, right, bottom] = [pixels(reach[0]), pixels(reach[1]), pixels(reach[2]), pixels(reach[3])]
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width: left + right, height: top + bottom })
  const ctx = canvas.getContext('2d')
  if (!ctx) return null
  ctx.setTransform(scale, 0, 0, scale, left, top)
  paint(new Pen(ctx, pixel, time))
  return { canvas, column: left, row: top }
}
