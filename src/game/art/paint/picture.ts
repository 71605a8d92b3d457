import { Pen, type Picture } from './pen.ts'
import { contextOfSize } from './sharedCanvas.ts'

/** How far a picture extends from its origin on each side, in units. */
export type Reach = readonly [left: number, top: number, right: number, bottom: number]

interface CachedPicture extends Picture {
  /** Canvas pixels per unit. */
  scale: number
  version: number | string
  /** The time when it was last drawn, from `performance.now()`. */
  usedAt: number
  /** The new scale at which the picture is needed, and the time when it was first needed at that scale. */
  wanted?: { scale: number; since: number }
}

/** The cached pictures. The most recently used ones come last. */
const pictures = new Map<string, CachedPicture>()
/** The total number of pixels in the cached pictures. Each takes 4 bytes. */
let pixels = 0
const maxPixels = 20_000_000
/** Pictures drawn this recently count as still in view, so they stay in the cache. */
const inViewMs = 100
/** Pictures painted within this time of each other count as painted in the same frame. */
const sameFrameMs = 5
/** The time when the last picture was painted, from `performance.now()`. */
let paintedAt = Number.NEGATIVE_INFINITY

/**
 * Draws a picture with its origin at (x, y). It is painted once, then copied from the cache. The key must identify
 * everything that affects its look, except the style. If the look changes now and then, pass a new `version` each time,
 * which repaints the picture immediately. When the scale changes, each frame repaints at most one picture, and resizes
 * the others.
 */
export function drawPicture(
  pen: Pen,
  key: string,
  x: number,
  y: number,
  reach: Reach,
  paint: (pen: Pen) => void,
  version: number | string = 0,
): void {
  if (!pen.shows(y - reach[1], y + reach[3]) || !pen.showsHorizontally(x - reach[0], x + reach[2])) return
  const known = find(pen, key)
  if (known?.version === version && canShowOldPicture(known, pen)) {
    drawCachedPicture(pen, key, x, y)
    return
  }
  // A picture that is still nearly transparent can wait for a frame in which no other picture is painted.
  const canWait = pen.ctx.globalAlpha < 0.1 && hasJustPainted()
  if (canWait && known?.scale !== pen.scale) return
  const picture = getCachedPicture(pen, key, reach, paint, version)
  if (picture) pen.stamp(picture, x, y)
  else pen.frame(x, y, 1, paint)
}

/** Returns whether a picture has already been painted in this frame. */
function hasJustPainted(): boolean {
  return performance.now() - paintedAt < sameFrameMs
}

/** Returns whether the picture may be shown as it is, even if its scale has changed. */
function canShowOldPicture(known: CachedPicture, { scale }: Pen): boolean {
  if (known.scale === scale) return true
  // While the view zooms, the scale changes in every frame, which resets `since` and so postpones repainting.
  if (known.wanted?.scale !== scale) known.wanted = { scale, since: performance.now() }
  const isZooming = performance.now() - known.wanted.since < sameFrameMs
  const growth = scale / known.scale
  return hasJustPainted() || (isZooming && growth < 1.5 && growth > 0.45)
}

/**
 * Returns the cached picture, painted first if necessary, to be drawn many times with `pen.stamp`. Null if it can't be
 * cached.
 */
export function getCachedPicture(
  pen: Pen,
  key: string,
  reach: Reach,
  paint: (pen: Pen) => void,
  version: number | string = 0,
): Picture | null {
  const name = nameOf(pen, key)
  const known = pictures.get(name)
  if (known) forget(name, known)
  const now = performance.now()
  const [oldest] = pictures.values()
  if (!known && pixels > maxPixels && oldest && now - oldest.usedAt < inViewMs) return null
  const isGood = known?.scale === pen.scale && known.version === version
  const picture = isGood ? known : paintPicture(pen, reach, paint, version, known?.canvas)
  if (!picture) return null
  picture.usedAt = now
  pictures.set(name, picture)
  pixels += areaOf(picture)
  for (const [oldName, old] of pictures) {
    if (pixels <= maxPixels || now - old.usedAt < inViewMs) break
    forget(oldName, old)
  }
  return picture
}

/**
 * Like `getCachedPicture`, but returns null if the picture needs painting and another one has already been painted in
 * this frame. The caller must then draw without it.
 */
export function getCachedPictureIfIdle(
  pen: Pen,
  key: string,
  reach: Reach,
  paint: (pen: Pen) => void,
  version: number | string = 0,
): Picture | null {
  const known = find(pen, key)
  const isPainted = known?.scale === pen.scale && known.version === version
  if (!isPainted && hasJustPainted()) return null
  const picture = getCachedPicture(pen, key, reach, paint, version)
  // Browsers postpone the actual painting until the canvas is used. Drawing an empty corner of it makes them paint now.
  if (picture && !isPainted) pen.ctx.drawImage(picture.canvas, 0, 0, 1, 1, 0, 0, 1, 1)
  return picture
}

/** Draws a cached picture, resized if it was painted at another scale, leaving out everything below `bottom`. */
export function drawCachedPicture(pen: Pen, key: string, x: number, y: number, bottom?: number): void {
  const name = nameOf(pen, key)
  const known = pictures.get(name)
  if (!known) return
  pictures.delete(name)
  pictures.set(name, known)
  known.usedAt = performance.now()
  if (known.scale === pen.scale) pen.stamp(known, x, y, bottom)
  else pen.stretch(known, x, y, bottom)
}

/** Returns whether the picture is cached, at any scale. If a version is given, it must match. */
export function hasPicture(pen: Pen, key: string, version?: number | string): boolean {
  const known = find(pen, key)
  return known !== undefined && (version === undefined || known.version === version)
}

/** Frees the memory of a picture that won't be needed for a while. */
export function dropPicture(pen: Pen, key: string): void {
  const known = find(pen, key)
  if (known) forget(nameOf(pen, key), known)
}

/** Returns the time when the last picture was painted, from `performance.now()`. */
export function lastPaintedAt(): number {
  return paintedAt
}

function find(pen: Pen, key: string): CachedPicture | undefined {
  return pictures.get(nameOf(pen, key))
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
  version: number | string,
  before: HTMLCanvasElement | undefined,
): CachedPicture | null {
  const { column, row, width, height } = sizeOfPicture(scale, reach)
  const ctx = contextOfSize(before?.getContext('2d') ?? null, width, height)
  if (!ctx) return null
  const { canvas } = ctx
  if (before) {
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    ctx.clearRect(0, 0, width, height)
  }
  ctx.setTransform(scale, 0, 0, scale, column, row)
  paint(new Pen(ctx, pixel, time))
  paintedAt = performance.now()
  return { canvas, column, row, scale, version, usedAt: paintedAt }
}

/** The size of a picture, and the position of its origin, in pixels. */
export interface PictureSize {
  column: number
  row: number
  width: number
  height: number
}

export function sizeOfPicture(scale: number, [left, top, right, bottom]: Reach): PictureSize {
  const toPixels = (units: number) => Math.ceil(units * scale) + 1
  const column = toPixels(left)
  const row = toPixels(top)
  return { column, row, width: column + toPixels(right), height: row + toPixels(bottom) }
}
