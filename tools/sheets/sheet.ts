import { seededNoise } from '#game/art/paint/seededNoise.ts'

/** A contact sheet, with a row for each drawing and a column for each way to show it. */
interface Sheet {
  rows: readonly string[]
  columns: readonly SheetColumn[]
}

/** The default export of each sheet's module. If `rows` is empty, the sheet shows its default rows. */
export type DescribeSheet = (rows: readonly string[], options: SheetOptions) => Sheet | Promise<Sheet>

/** Options from the command line, written as `--name=value`. */
type SheetOptions = Readonly<Record<string, string | undefined>>

export interface SheetColumn {
  title?: string
  /** In units of the drawing, like `height`. */
  width: number
  height: number
  /** Where the drawing's origin is in the cell. By default, in the middle. */
  origin?: readonly [x: number, y: number]
  /** Pixels per unit. For pixel art, this must be a whole number, or gaps appear between its pixels. */
  scale: number
  /** Enlarges each pixel of the drawing this many times, to judge pixel art at the game's resolution. */
  magnified?: number
  background: Backdrop | (string & {})
  draw(ctx: CanvasRenderingContext2D, row: string): void
}

/** The game's skies. Any other background is a plain colour. */
export type Backdrop = keyof typeof skies

export const skies = {
  day: ['#6ec6f7', '#d9f4ff'],
  night: ['#0a1736', '#2f5891'],
  space: ['#04020c', '#1a1036'],
} as const

const gap = 2
const titleHeight = 14

export function paintSheet(
  { rows, columns: allColumns }: Sheet,
  zoom: number,
  only: string,
): { picture: string; faults: string[] } {
  const columns = allColumns.filter(({ title = '' }) => title.includes(only))
  const faults: string[] = []
  const widths = columns.map((column) => column.width * pixelsOf(column, zoom)).map(Math.ceil)
  const rowHeight = Math.ceil(Math.max(...columns.map((column) => column.height * pixelsOf(column, zoom))))
  const sheet = createCanvas(
    widths.reduce((sum, width) => sum + width + gap, gap),
    titleHeight + rows.length * (titleHeight + rowHeight + gap),
  )
  sheet.fillStyle = '#26262a'
  sheet.fillRect(0, 0, sheet.canvas.width, sheet.canvas.height)
  const write = (text: string, x: number, y: number) => {
    sheet.fillStyle = '#ffffff'
    sheet.font = '11px sans-serif'
    sheet.fillText(text, x, y + 11)
  }
  let top = titleHeight
  for (const row of rows) {
    let left = gap
    write(row, left, top)
    columns.forEach((column, at) => {
      if (top === titleHeight && column.title) write(column.title, left, 0)
      try {
        const cell = paintCell(column, row, zoom)
        const enlarged = column.magnified ? column.magnified * zoom : 1
        sheet.imageSmoothingEnabled = false
        sheet.drawImage(cell, left, top + titleHeight, cell.width * enlarged, cell.height * enlarged)
      } catch (error) {
        faults.push(`${row}, ${column.title ?? at}: ${error instanceof Error ? error.stack : error}`)
      }
      left += widths[at]! + gap
    })
    top += titleHeight + rowHeight + gap
  }
  return { picture: sheet.canvas.toDataURL().replace(/^.*,/, ''), faults }
}

/** Returns a column's pixels per unit on the finished sheet. */
function pixelsOf({ scale, magnified = 1 }: SheetColumn, zoom: number): number {
  return scale * magnified * zoom
}

/** Draws a cell on a separate canvas, because some drawings read the transform or the pixels below them. */
function paintCell(
  { width, height, origin = [width / 2, height / 2], scale, magnified, background, draw }: SheetColumn,
  row: string,
  zoom: number,
): HTMLCanvasElement {
  const pixels = magnified ? scale : scale * zoom
  const ctx = createCanvas(Math.ceil(width * pixels), Math.ceil(height * pixels))
  paintBackground(ctx, background)
  ctx.translate(Math.round(origin[0] * pixels), Math.round(origin[1] * pixels))
  ctx.scale(pixels, pixels)
  draw(ctx, row)
  return ctx.canvas
}

function paintBackground(ctx: CanvasRenderingContext2D, background: string): void {
  const { width, height } = ctx.canvas
  ctx.fillStyle = background
  if (isSky(background)) {
    const [top, bottom] = skies[background]
    const gradient = ctx.createLinearGradient(0, 0, 0, height)
    gradient.addColorStop(0, top)
    gradient.addColorStop(1, bottom)
    ctx.fillStyle = gradient
  }
  ctx.fillRect(0, 0, width, height)
  if (background !== 'space') return
  ctx.fillStyle = 'rgba(255,255,255,.4)'
  for (let star = 0; star < (width * height) / 900; star++) {
    ctx.fillRect(Math.floor(seededNoise(star, 1) * width), Math.floor(seededNoise(star, 2) * height), 1, 1)
  }
}

function isSky(background: string): background is Backdrop {
  return Object.hasOwn(skies, background)
}

function createCanvas(width: number, height: number): CanvasRenderingContext2D {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  return canvas.getContext('2d')!
}
