import { Pen } from '#game/art/paint/pen.ts'
import {
  drawPicture,
  getCachedPicture,
  hasPicture,
  type PictureSize,
  type Reach,
  sizeOfPicture,
} from '#game/art/paint/picture.ts'
import { contextOfSize } from '#game/art/paint/sharedCanvas.ts'

/** An unfinished picture, painted in strips from top to bottom. */
interface Draft extends PictureSize {
  ctx: CanvasRenderingContext2D
  scale: number
  paintedRows: number
}

const drafts = new Map<string, Draft>()
const strips = 16
/** Painting begins when a landmark is this close to the view, in world units. */
const prepaintDistance = 80
/** Once a landmark's opacity reaches this, the rest of its picture is painted immediately. */
const fullPaintOpacity = 0.2

/**
 * Like `drawPicture`, but for pictures that take a long time to paint. To keep frames short, it paints only a few
 * strips per frame while the landmark is still faint or just outside the view.
 */
export function drawLandmark(
  pen: Pen,
  key: string,
  x: number,
  y: number,
  reach: Reach,
  paint: (pen: Pen) => void,
): void {
  if (hasPicture(pen, key)) {
    drawPicture(pen, key, x, y, reach, paint)
    return
  }
  const [, top, , bottom] = reach
  if (!pen.shows(y - top - prepaintDistance, y + bottom + prepaintDistance)) return
  const name = `${key}${pen.pixel}`
  const draft = draftOf(pen, name, reach)
  if (!draft) {
    drawPicture(pen, key, x, y, reach, paint)
    return
  }
  const isNeeded = pen.ctx.globalAlpha >= fullPaintOpacity && pen.shows(y - top, y + bottom)
  if (isNeeded) paintRows(pen, draft, draft.height, paint)
  else paintSomeStrips(pen, draft, paint)
  if (draft.paintedRows < draft.height) return
  const { canvas } = draft.ctx
  const picture = getCachedPicture(pen, key, reach, ({ ctx }) => {
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    ctx.drawImage(canvas, 0, 0)
  })
  if (picture) drafts.delete(name)
  pen.stamp(picture ?? { ...draft, canvas }, x, y)
}

function draftOf({ scale }: Pen, name: string, reach: Reach): Draft | null {
  const begun = drafts.get(name)
  if (begun?.scale === scale) return begun
  const size = sizeOfPicture(scale, reach)
  const ctx = contextOfSize(null, size.width, size.height)
  if (!ctx) return null
  const draft = { ...size, ctx, scale, paintedRows: 0 }
  drafts.set(name, draft)
  return draft
}

/**
 * Milliseconds spent on painting strips in this frame. `paintedAt` is the time at which the last strip was finished.
 */
let spent = 0
let paintedAt = Number.NEGATIVE_INFINITY

function paintSomeStrips(pen: Pen, draft: Draft, paint: (pen: Pen) => void): void {
  const isNewFrame = performance.now() - paintedAt > 5
  if (isNewFrame) spent = 0
  while (spent < 2 && draft.paintedRows < draft.height) {
    const begun = performance.now()
    paintRows(pen, draft, Math.ceil(draft.height / strips), paint)
    paintedAt = performance.now()
    spent += paintedAt - begun
  }
}

let strip: CanvasRenderingContext2D | null = null

/**
 * Paints the next rows of a picture on a canvas that is no larger than these rows. This saves time, because drawing
 * code skips everything outside its canvas.
 */
function paintRows({ pixel, time }: Pen, draft: Draft, count: number, paint: (pen: Pen) => void): void {
  const { ctx, scale, column, row, width, height, paintedRows } = draft
  const rows = Math.min(count, height - paintedRows)
  strip = contextOfSize(strip, width, rows)
  draft.paintedRows += rows
  if (!strip) return
  strip.setTransform(1, 0, 0, 1, 0, 0)
  strip.clearRect(0, 0, width, rows)
  strip.setTransform(scale, 0, 0, scale, column, row - paintedRows)
  strip.save()
  paint(new Pen(strip, pixel, time))
  strip.restore()
  ctx.drawImage(strip.canvas, 0, paintedRows)
}
