import { canvasSide, isOnCanvas, type Layer } from './editorFrames.ts'

export type Cell = readonly [column: number, row: number]

/** Returns all cells on the line between two cells, including both. Fills the gaps between pointer events. */
export function cellsBetween([fromX, fromY]: Cell, [toX, toY]: Cell): Cell[] {
  const steps = Math.max(Math.abs(toX - fromX), Math.abs(toY - fromY), 1)
  return Array.from({ length: steps + 1 }, (_, step) => [
    Math.round(fromX + ((toX - fromX) * step) / steps),
    Math.round(fromY + ((toY - fromY) * step) / steps),
  ])
}

/** Returns the layer with these cells painted, or the same layer if nothing changes. */
export function paintCells(layer: Layer, cells: readonly Cell[], colour: string, isMirrored: boolean): Layer {
  const all = cells.flatMap((cell) =>
    isMirrored ? [cell, [canvasSide - 1 - cell[0], cell[1]] as const] : [cell],
  )
  const changed = all
    .filter(([column, row]) => isOnCanvas(column, row))
    .map(([column, row]) => row * canvasSide + column)
    .filter((index) => layer[index] !== colour)
  if (changed.length === 0) return layer
  const next = [...layer]
  for (const index of changed) next[index] = colour
  return next
}

/** Returns the layer with an area filled: the given cell and all connected cells of the same colour. */
export function fillArea(layer: Layer, [column, row]: Cell, colour: string): Layer {
  const target = layer[row * canvasSide + column]
  if (target === colour) return layer
  const next = [...layer]
  const waiting: Cell[] = [[column, row]]
  for (let cell = waiting.pop(); cell; cell = waiting.pop()) {
    const [x, y] = cell
    const index = y * canvasSide + x
    if (!isOnCanvas(x, y) || next[index] !== target) continue
    next[index] = colour
    waiting.push([x + 1, y], [x - 1, y], [x, y + 1], [x, y - 1])
  }
  return next
}
