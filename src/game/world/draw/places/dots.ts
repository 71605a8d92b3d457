import type { Pen } from '#game/art/paint/pen.ts'

/** Square dots on an ellipse. */
export function drawRing(
  pen: Pen,
  x: number,
  y: number,
  radiusX: number,
  radiusY: number,
  count: number,
  colour: string,
  size = 2,
  phase = 0,
): void {
  for (let dot = 0; dot < count; dot += 1) {
    const angle = phase + (2 * Math.PI * dot) / count
    pen.box(x + radiusX * Math.cos(angle), y + radiusY * Math.sin(angle), size, size, colour)
  }
}
