import type { Pen } from '#game/art/paint/pen.ts'
import { farmScenePalette } from '#game/model/farm/palette.ts'
import type { GroundBreak } from '#game/world/sim/types.ts'

const crackSeconds = 0.2
const holeSeconds = 0.12
const holeColours = { day: '#2a180d', night: '#150c07' } as const

/** For each crack: its start relative to where the hero landed, its depth, and how far it leans sideways. */
const cracks = [
  [-58, 20, -8],
  [-31, 38, -14],
  [-4, 56, 6],
  [24, 42, 12],
  [52, 24, 10],
] as const

/**
 * The outline of the hole: the distance from its middle to its left edge, from top to bottom. The right edge uses the
 * same distances, but starts with the third.
 */
const edge = [30, 25, 29, 22, 26, 21, 24] as const

/** Draws the damage to the ground at `groundY`: cracks where the hero landed, then the hole through which he fell. */
export function drawBrokenGround(
  pen: Pen,
  groundY: number,
  bottom: number,
  runTime: number,
  night: boolean,
  crack: GroundBreak,
  hole: GroundBreak | null,
): void {
  const dark = holeColours[night ? 'night' : 'day']
  const { soilHi, soilLo, grass } = farmScenePalette(night)
  const grown = Math.min(1, (runTime - crack.t) / crackSeconds)
  for (const [dx, depth, lean] of cracks) {
    const [x, down] = [crack.x + dx, depth * grown]
    const middle = groundY + 0.45 * down
    const bent = x - 0.4 * lean
    pen.shape(
      [x - 2.5, groundY, x + 2.5, groundY, bent + 2, middle, x + lean, groundY + down, bent - 1.5, middle],
      dark,
    )
  }
  if (!hole) return
  const width = Math.min(1, 0.3 + (runTime - hole.t) / holeSeconds)
  const step = (bottom - groundY) / (edge.length - 1)
  const side = (sign: 1 | -1, more: number) =>
    edge.flatMap((_, at) => [
      hole.x + sign * width * (edge[(at + (sign > 0 ? 2 : 0)) % edge.length]! + more),
      groundY + at * step,
    ])
  const around = (more: number) => {
    const right = side(1, more)
    const corners = side(-1, more)
    for (let at = right.length - 2; at >= 0; at -= 2) corners.push(right[at]!, right[at + 1]!)
    return corners
  }
  pen.shape(around(3), soilLo)
  pen.shape(around(0), dark)
  // Clods of earth lie around the hole.
  for (const [dx, size, colour] of [
    [-41, 5, soilLo],
    [-35, 7, soilHi],
    [34, 6, soilLo],
    [40, 8, soilHi],
    [47, 4, grass],
    [-47, 4, grass],
  ] as const) {
    pen.box(hole.x + width * dx - size / 2, groundY - size + 1, size, size, colour)
  }
}
