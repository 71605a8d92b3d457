import { Pen, type Picture } from './pen.ts'

/** How far a picture reaches from its origin to each side, in units. */
export type Reach = readonly [left: number, top: number, right: number, bottom: number]

interface KeptPicture extends Picture {
  /** Canvas pixels a unit. */
  scale: number
  /** The other scale at which it was wanted last. */
  wanted?: number
}

/** Those that were used last come last. */
const pictures = new Map<string, KeptPicture>()
/** How many pixels all of them have, and may have: 4 bytes each. */
let pixels = 0
const mostPixels = 20_000_000
/** When the last one was finished, in milliseconds. */
let paintedAt = Number.NEGATIVE_INFINITY

/**
 * Draws something that always looks the same, at (x, y): it is painted once and copied from then on. The key names
 * everything that changes its look, other than the style.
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
  const known = pictures.get(nameOf(pen, key))
  if (known && known.scale !== pen.scale && known.wanted !== pen.scale && !pen.pixel) {
    // While the view zooms in or out, every frame has a scale of its own.
    known.wanted = pen.scale
    const { canvas, column, row, scale } = known
    pen.ctx.drawImage(
      canvas,
      x - column / scale,
      y - row / scale,
      canvas.width / scale,
      canvas.height / scale,
    )
    return
  }
  // What has only begun to fade in can wait for a frame in which nothing else is painted.
  const canWait = pen.ctx.globalAlpha < 0.1 && performance.now() - paintedAt < 5
  if (canWait && known?.scale !== pen.scale) return
  const picture = keepPicture(pen, key, reach, paint)
  if (picture) pen.stamp(picture, x, y)
  else pen.frame(x, y, 1, paint)
}

/** The same, for whoever draws it many times in a row with `pen.stamp`. Null where no canvas can be made. */
export function keepPicture(pen: Pen, key: string, reach: Reach, paint: (pen: Pen) => void): Picture | null {
  const name = nameOf(pen, key)
  const known = pictures.get(name)
  if (known) forget(name, known)
  const picture = known?.scale === pen.scale ? known : paintPicture(pen, reach, paint)
  if (!picture) return null
  pictures.set(name, picture)
  pixels += areaOf(picture)
  for (const [oldName, old] of pictures) {
    if (pixels <= mostPixels || old === picture) break
    forget(oldName, old)
  }
  return picture
}

function nameOf({ pixel }: Pen, key: string): string {
  return pixel ? `${key}|pixel` : key
}

function forget(name: string, picture: Picture): void {
  pictures.delete(name)
  pixels -= areaOf(picture)
}

function areaOf({ canvas }: Picture): number {
  return canvas.width * canvas.height
}

function paintPicture(
  { scale, pixel, time }: Pen,
  reach: Reach,
  paint: (pen: Pen) => void,
): KeptPicture | null {
  if (typeof document === 'undefined') return null
  const toPixels = (units: number) => Math.ceil(units * scale) + 1
  const column = toPixels(reach[0])
  const row = toPixels(reach[1])
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width: column + toPixels(reach[2]), height: row + toPixels(reach[3]) })
  const ctx = canvas.getContext('2d')
  if (!ctx) return null
  ctx.setTransform(scale, 0, 0, scale, column, row)
  paint(new Pen(ctx, pixel, time))
  paintedAt = performance.now()
  return { canvas, column, row, scale }
}
