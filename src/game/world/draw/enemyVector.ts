/*
 * Draws enemies with smooth canvas paths from a pose that the caller has already worked out. The
 * entry function picks a painter by kind and hands it `edge`, which strokes a shape in the danger
 * colour unless the enemy has already hit. Painters call `edge` before they fill, so the fill
 * hides the inner half of that wide stroke. Outlines are kept as functions because a canvas holds
 * one current path, which must be built again for each use.
 */
import { ellipse, fill, fillStroke, line, polygon, roundedBox } from '#game/art/paint/paths.ts'
import type { Enemy, EnemyKind } from '#game/world/sim/obstacleWaves.ts'
import { DANGER_COLOUR, type EnemyPose } from './enemyPose.ts'
import { BOLT_POLYGON } from './pixelPieces.ts'
import type { WorldPalette } from './worldPalette.ts'

type Context = CanvasRenderingContext2D

const sides = [-1, 1] as const

/** Paints an enemy around the origin. Set the outline colour as the context's stroke style first. */
export function paintEnemyVector(ctx: Context, enemy: Enemy, pose: EnemyPose, palette: WorldPalette): void {
  // A canvas stroke is centred on its path, so about 3.2 of the 6.4 units show outside the shape.
  const edge = (shape: () => Context) => {
    if (!enemy.hit) line(shape(), DANGER_COLOUR, 6.4)
  }
  const painters: Readonly<Record<EnemyKind, () => void>> = {
    sniffer: () => paintSniffer(ctx, pose, palette, enemy.orbital, edge),
    packet: () => paintPacket(ctx, pose, palette, edge),
    noise: () => paintNoise(ctx, pose, palette, edge),
    satellite: () => paintSatellite(ctx, pose, palette, edge),
  }
  // Unknown kinds are drawn as `noise`.
  ;(painters[enemy.kind] ?? painters.noise)()
}

type DrawEdge = (shape: () => Context) => void

function paintSatellite(ctx: Context, pose: EnemyPose, palette: WorldPalette, edge: DrawEdge): void {
  // The height varies between 15.84 and 20.16 units.
  const height = 18 * (1 + 0.12 * pose.breath)
  const panel = (side: number) => roundedBox(ctx, 23 * side - 10, -height / 2, 20, height, 0)
  const body = () => roundedBox(ctx, -11, -12, 22, 25, 6)
  // All edges come before any fill. The gap between panel and body is 2 units but an edge reaches
  // 3.2, so a later edge would paint red over a finished neighbour.
  for (const side of sides) edge(() => panel(side))
  edge(body)
  for (const side of sides) {
    fillStroke(panel(side), palette.primary)
    line(polygon(ctx, [23 * side - 10, 0, 23 * side + 10, 0], false), palette.white, 1.8)
    line(polygon(ctx, [23 * side, -height / 2, 23 * side, height / 2], false), palette.white, 1.8)
  }
  fillStroke(body(), palette.white)
  line(polygon(ctx, [0, -12, 0, -20], false), palette.accent, 1.8)
  fill(ellipse(ctx, 0, -21, 3), palette.accent)
  paintFace(ctx, pose, palette)
}

function paintSniffer(
  ctx: Context,
  pose: EnemyPose,
  palette: WorldPalette,
  orbital: boolean,
  edge: DrawEdge,
): void {
  const body = () => ellipse(ctx, 0, 0, 12)
  edge(body)
  polygon(ctx, [0, -11, 0, -16], false).stroke()
  // Filled with light grey, because the dark outline alone would be invisible against a dark sky.
  fillStroke(ellipse(ctx, 0, -17, 13 * pose.rotor + 2, 2), '#cfd8e6')
  fillStroke(body(), orbital ? palette.primary : palette.double)
  // Drawn after the body, so the whole ring passes in front of it, but before the eye, which stays
  // uncovered.
  if (orbital) line(ellipse(ctx, 0, 0, 18, 5, -0.3), palette.accent, 1.8)
  fill(ellipse(ctx, 0, -1, 6), palette.white)
  // The gaze goes up to 3 and the pupil's radius is 3, so the pupil just touches the rim of the
  // white, whose radius is 6.
  fill(ellipse(ctx, pose.gaze, -1, 3), '#e23d4b')
}

function paintPacket(ctx: Context, pose: EnemyPose, palette: WorldPalette, edge: DrawEdge): void {
  const envelope = () => roundedBox(ctx, -14, -11, 28, 22, 6)
  edge(envelope)
  fillStroke(envelope(), palette.primary)
  line(polygon(ctx, [0, -11, 0, -17], false), palette.accent, 2.5)
  fill(ellipse(ctx, 0, -19, 3), palette.accent)
  line(polygon(ctx, [-11, -7, 0, 0, 11, -7], false), palette.white, 1.4)
  paintFace(ctx, pose, palette)
}

function paintNoise(ctx: Context, pose: EnemyPose, palette: WorldPalette, edge: DrawEdge): void {
  const size = 1 + 0.06 * pose.pulse
  const bolt = () => polygon(ctx, BOLT_POLYGON)
  // Scales everything below by 0.94 to 1.06, including edge, sparks and face. The scale is left on
  // the context, so the caller has to save and restore it.
  ctx.scale(size, size)
  edge(bolt)
  fillStroke(bolt(), palette.accent)
  for (const side of sides) {
    line(polygon(ctx, [20 * side, -7, 24 * side, -10], false), palette.accent, 1.5)
    line(polygon(ctx, [21 * side, 5, 25 * side, 8], false), palette.accent, 1.5)
  }
  paintFace(ctx, pose, palette)
}

/** Paints a grinning face with frowning eyebrows. */
function paintFace(ctx: Context, { blinks }: EnemyPose, { ink }: WorldPalette): void {
  for (const side of sides) {
    if (blinks) fill(roundedBox(ctx, 5.5 * side - 1.5, 1, 3, 1.5, 0), ink)
    else fill(ellipse(ctx, 5 * side, 2, 1.5), ink)
    // Runs from the high outer end to the low inner end, which makes the frown.
    line(polygon(ctx, [8 * side, -2.5, 2.5 * side, 0], false), ink, 1.6)
  }
  // Canvas angles grow clockwise, so 0.2 to π - 0.2 is the lower part of the circle: a smile.
  line(ellipse(ctx, 0, 5, 2.5, 2.5, 0, 0.2, Math.PI - 0.2), ink, 1)
}
