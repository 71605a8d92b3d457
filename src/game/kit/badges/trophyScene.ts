/** The size of the scene with the trophy and its podium. */
export const TROPHY_CANVAS_WIDTH = 120
export const TROPHY_CANVAS_HEIGHT = 96

/** The cup's highlight, base, middle and shadow colours. */
export const TROPHY_GOLD = { hi: '#fff2a8', base: '#ffc83a', mid: '#e79a1c', sh: '#a8600f' } as const
export const TROPHY_INK = '#2a1d2e'

export function fillCell(
  context: CanvasRenderingContext2D,
  colour: string,
  x: number,
  y: number,
  width = 1,
  height = 1,
): void {
  context.fillStyle = colour
  context.fillRect(x, y, width, height)
}
