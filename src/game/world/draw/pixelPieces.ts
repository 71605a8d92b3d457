/**
 * Cached pixel-art images that are shaded cell by cell. A cell is one world unit, or larger if the canvas has less than
 * a pixel per unit.
 */
const pieces = new Map<string, HTMLCanvasElement>()

/** Returns the cached canvas for this key, or paints it on first use. */
export function pixelPieceCanvas(
  key: string,
  width: number,
  height: number,
  paint: (ctx: CanvasRenderingContext2D) => void,
): HTMLCanvasElement {
  const known = pieces.get(key)
  if (known) return known
  const canvas = document.createElement('canvas')
  Object.assign(canvas, { width, height })
  const ctx = canvas.getContext('2d')
  if (ctx) paint(ctx)
  pieces.set(key, canvas)
  return canvas
}

export function drawCrisp(
  ctx: CanvasRenderingContext2D,
  canvas: HTMLCanvasElement,
  x: number,
  y: number,
  cell = 1,
): void {
  const { imageSmoothingEnabled } = ctx
  ctx.imageSmoothingEnabled = false
  ctx.drawImage(canvas, x, y, canvas.width * cell, canvas.height * cell)
  ctx.imageSmoothingEnabled = imageSmoothingEnabled
}

/** Returns the size of a cell on this canvas, in world units. */
export function cellSizeOn(ctx: CanvasRenderingContext2D): number {
  return Math.max(1, 1 / ctx.getTransform().a)
}

/**
 * Returns a cached image. Its origin is `left` and `top` units from its upper left corner. `colourAt` gets the
 * coordinates of each cell's centre.
 */
function shadedPiece(
  key: string,
  [left, top, width, height]: readonly [left: number, top: number, width: number, height: number],
  cell: number,
  colourAt: (x: number, y: number) => string | null,
): HTMLCanvasElement {
  const columns = Math.round(width / cell)
  const rows = Math.round(height / cell)
  return pixelPieceCanvas(cell > 1 ? `${key}|${cell}` : key, columns, rows, (ctx) => {
    for (let row = 0; row < rows; row += 1) {
      for (let column = 0; column < columns; column += 1) {
        const colour = colourAt((column + 0.5) * cell - left, (row + 0.5) * cell - top)
        if (!colour) continue
        ctx.fillStyle = colour
        ctx.fillRect(column, row, 1, 1)
      }
    }
  })
}

/** Draws a ball lit from the upper left. */
export function drawPixelDisc(
  ctx: CanvasRenderingContext2D,
  cx: number,
  cy: number,
  r: number,
  colours: readonly [light: string, middle: string, dark: string, rim: string],
): void {
  const cell = cellSizeOn(ctx)
  const [light, middle, dark, rim] = colours
  const disc = shadedPiece(`disc|${r}|${colours.join()}`, [r, r, 2 * r, 2 * r], cell, (x, y) => {
    const distance = Math.hypot(x, y)
    if (distance >= r) return null
    const lit = (-0.6 * x - 0.8 * y) / r
    if (lit > 0.45) return light
    if (lit > -0.1) return middle
    return distance > r - 1.6 * cell ? rim : dark
  })
  drawCrisp(ctx, disc, cx - (disc.width * cell) / 2, cy - (disc.height * cell) / 2, cell)
}

export const BOLT_POLYGON = [-6, -17, 10, -17, 3, -4, 14, -4, -5, 18, -1, 4, -13, 4] as const

/**
 * Returns a picture of a lightning bolt. Its origin is 13 units from the left edge of the canvas and 17 from the top.
 */
export function boltSprite(cell = 1): HTMLCanvasElement {
  const edge = Math.max(2, cell)
  return shadedPiece('bolt', [13, 17, 27, 35], cell, (x, y) => {
    if (!isInBolt(x, y)) return null
    if (!isInBolt(x + edge, y) || !isInBolt(x, y + edge)) return '#e8781e'
    return isInBolt(x - edge, y) ? '#ffc93c' : '#fff6c8'
  })
}

function isInBolt(x: number, y: number): boolean {
  let isInside = false
  let fromX: number = BOLT_POLYGON[12]
  let fromY: number = BOLT_POLYGON[13]
  for (let corner = 0; corner < 14; corner += 2) {
    const toX = BOLT_POLYGON[corner]!
    const toY = BOLT_POLYGON[corner + 1]!
    const crosses = fromY > y !== toY > y
    if (crosses && x < fromX + ((y - fromY) / (toY - fromY)) * (toX - fromX)) isInside = !isInside
    fromX = toX
    fromY = toY
  }
  return isInside
}
