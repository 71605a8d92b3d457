import type { BadgePalette } from './badgePalettes.data.ts'

/** Fills the paths as one smooth shape, lit from the top left, with a dark rim that is thicker at the bottom. */
export function fillBadgePath(
  context: CanvasRenderingContext2D,
  paths: readonly Path2D[],
  palette: BadgePalette,
): void {
  context.fillStyle = palette[4]
  for (const [x, y] of [
    [-0.65, 0],
    [0.65, 0],
    [0, -0.65],
    [0, 1.1],
  ] as const) {
    context.save()
    context.translate(x, y)
    for (const path of paths) context.fill(path)
    context.restore()
  }
  const light = context.createLinearGradient(20, 16, 43, 48)
  light.addColorStop(0, palette[0])
  light.addColorStop(0.42, palette[1])
  light.addColorStop(1, palette[3])
  context.fillStyle = light
  for (const path of paths) context.fill(path)
}

/** Cells along each side of a badge in pixel art. A cell is two units wide. */
const cells = 32

/**
 * Fills the cells whose middle is inside one of the paths, lit from the top left, with a dark edge at the bottom right.
 */
export function rasterizeBadgePath(
  context: CanvasRenderingContext2D,
  paths: readonly Path2D[],
  palette: BadgePalette,
  outline = true,
  /** Whether to draw thin lines without the dark edge, which would cover them completely. */
  litLines = false,
): void {
  const isIn = createCellTest(context, paths)
  const colourAt = (x: number, y: number) => {
    if (!isIn(x, y)) return undefined
    const shade = shadeOf(x, y, isIn, litLines && isLine(x, y, isIn))
    return palette[shade === 4 && !outline ? 3 : shade]
  }
  for (let y = 0; y < cells; y++) {
    // Neighbouring cells of the same colour are filled together.
    for (let x = 0, end = 0; x < cells; x = end) {
      const colour = colourAt(x, y)
      do end++
      while (end < cells && colourAt(end, y) === colour)
      if (!colour) continue
      context.fillStyle = colour
      context.fillRect(2 * x, 2 * y, 2 * (end - x), 2)
    }
  }
}

type IsCellIn = (x: number, y: number) => boolean

function createCellTest(context: CanvasRenderingContext2D, paths: readonly Path2D[]): IsCellIn {
  const inside = Array.from({ length: cells * cells }, (_, at) => {
    const [x, y] = [2 * (at % cells) + 1, 2 * Math.floor(at / cells) + 1]
    return paths.some((path) => context.isPointInPath(path, x, y))
  })
  return (x, y) => x >= 0 && x < cells && y >= 0 && y < cells && inside[y * cells + x]!
}

function shadeOf(x: number, y: number, isIn: IsCellIn, isLine: boolean): 0 | 1 | 2 | 3 | 4 {
  const isLit = !isIn(x - 1, y) || !isIn(x, y - 1)
  if (isLine) return isLit ? 1 : 2
  if (!isIn(x + 1, y) || !isIn(x, y + 1)) return 4
  if (!isIn(x + 1, y + 1)) return 3
  if (!isIn(x - 1, y - 1)) return 0
  if (isLit || x + y < 26) return 1
  return x + y < 38 ? 2 : 3
}

/** Returns whether the cell is part of a thin line: no filled square of three by three cells contains it. */
function isLine(x: number, y: number, isIn: IsCellIn): boolean {
  const near = [-1, 0, 1]
  const isMiddle = (cx: number, cy: number) => near.every((dx) => near.every((dy) => isIn(cx + dx, cy + dy)))
  return !near.some((dx) => near.some((dy) => isMiddle(x + dx, y + dy)))
}
