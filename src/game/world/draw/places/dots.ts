import type { Pen } from '#game/art/paint/pen.ts'

interface Ring {
  radii: readonly [x: number, y: number]
  dots: number
  colour: string
  /** The side length of a dot. */
  size?: number
  /** How far the ring has turned, in radians. */
  angle?: number
}

/** Draws square dots along an ellipse. */
export function drawRing(pen: Pen, x: number, y: number, ring: Ring): void {
  const { radii, dots, colour, size = 2, angle: turned = 0 } = ring
  const [radiusX, radiusY] = radii
  for (let dot = 0; dot < dots; dot += 1) {
    const angle = turned + (2 * Math.PI * dot) / dots
    pen.box(x + radiusX * Math.cos(angle), y + radiusY * Math.sin(angle), size, size, colour)
  }
}
