/*
 * Draws enemies as pixel art from hard-coded boxes around the origin, body first and extras on
 * top. The moving parts come from `enemyPose`, rounded to whole steps by small helpers. The look
 * key is built from the same helpers, so two enemies with equal keys get the same drawing as far
 * as pose and kind go. Palette, context scale and `hit` aren't part of that key.
 */
import { Pen } from '#game/art/paint/pen.ts'
import type { Enemy, EnemyKind } from '#game/world/sim/obstacleWaves.ts'
import { enemyPose } from './enemyPose.ts'
import { hasFineDetail } from './pixelMask.ts'
import { boltSprite, cellSizeOn, drawCrisp, drawPixelDisc } from './pixelPieces.ts'
import type { WorldPalette } from './worldPalette.ts'

type Accent = Pick<WorldPalette, 'accent'>

const sides = [-1, 1] as const
const dark = '#14162a'

/** Paints an enemy around the origin. */
export function paintEnemyPixel(
  ctx: CanvasRenderingContext2D,
  enemy: Enemy,
  reducedMotion: boolean,
  palette: Accent,
): void {
  paintEnemyBody(ctx, enemy, reducedMotion)
  paintEnemyExtras(ctx, enemy, reducedMotion, palette)
}

/** Paints the enemy's body. `enemySprite` adds a red edge if the enemy can still hit the hero. */
export function paintEnemyBody(ctx: CanvasRenderingContext2D, enemy: Enemy, reducedMotion: boolean): void {
  const pen = new Pen(ctx, true)
  const face = (dy = 0) => drawEnemyFacePixel(ctx, enemy, reducedMotion, dy)
  const bodies: Readonly<Record<EnemyKind, () => void>> = {
    sniffer: () => paintEye(pen, enemy.orbital, gazeStep(enemy, reducedMotion)),
    packet() {
      paintParcel(pen)
      face()
    },
    noise() {
      // The bolt sprite is made for the context's cell size, so the same `cell` must go to both
      // calls.
      const cell = cellSizeOn(ctx)
      drawCrisp(ctx, boltSprite(cell), pen.snapX(-13), pen.snapY(-17), cell)
      face(-1)
    },
    satellite() {
      paintSatellite(pen, panelStep(enemy, reducedMotion))
      face()
    },
  }
  // Unknown kinds are drawn as `noise`.
  ;(bodies[enemy.kind] ?? bodies.noise)()
}

/** Paints the enemy's parts that are never outlined in red: rotor, antenna, ring and sparks. */
export function paintEnemyExtras(
  ctx: CanvasRenderingContext2D,
  enemy: Enemy,
  reducedMotion: boolean,
  { accent }: Accent,
): void {
  const pen = new Pen(ctx, true)
  // `box` is called without its pen here and in the helpers, so it must not depend on `this`.
  const { box } = pen
  const extras: Readonly<Record<EnemyKind, () => void>> = {
    sniffer() {
      paintRotor(pen, rotorHalf(enemy, reducedMotion))
      if (enemy.orbital) paintRing(pen)
    },
    packet() {
      // The mast spans y -18 to -11 and so ends exactly on the parcel's top edge. The satellite's
      // mast ends on its body at -12 in the same way.
      box(-1, -18, 2, 7, accent)
      box(-2, -21, 4, 4, accent)
      box(-2, -21, 2, 2, '#ffe0c2')
    },
    noise() {
      for (const side of sides) {
        box(21 * side - 1, -9, 3, 2, '#ffc93c')
        box(22 * side - 1, 6, 3, 2, '#ffc93c')
      }
    },
    satellite() {
      box(-1, -20, 2, 8, '#9aa6bb')
      box(-3, -23, 6, 4, accent)
      box(-3, -23, 2, 2, '#ffe0c2')
    },
  }
  ;(extras[enemy.kind] ?? extras.noise)()
}

/** Returns a cache key for the enemy's current look. */
export function enemyLook(enemy: Enemy, reducedMotion: boolean): string {
  const { kind, orbital } = enemy
  const { blinks } = enemyPose(enemy, reducedMotion)
  // Each kind lists just the steps that change its drawing; a sniffer has no blink. With reduced
  // motion and `vx` 30, a plain sniffer gives `sniffer|false|10|2`. A new moving part must be
  // added here too, or cached pictures would not follow it.
  if (kind === 'sniffer') {
    return [kind, orbital, rotorHalf(enemy, reducedMotion), gazeStep(enemy, reducedMotion)].join('|')
  }
  if (kind === 'satellite') return [kind, panelStep(enemy, reducedMotion), blinks].join('|')
  return [kind, blinks].join('|')
}

function rotorHalf(enemy: Enemy, reducedMotion: boolean): number {
  // Ranges from 2 to 15, so the rotor never vanishes when seen edge-on. Reduced motion gives 13 *
  // 0.6 + 2 = 9.8, rounded to 10.
  return Math.round(13 * enemyPose(enemy, reducedMotion).rotor + 2)
}

function gazeStep(enemy: Enemy, reducedMotion: boolean): number {
  return Math.round(enemyPose(enemy, reducedMotion).gaze)
}

function panelStep(enemy: Enemy, reducedMotion: boolean): number {
  // Gives five steps from -2 to 2, which limits how many satellite looks there are.
  return Math.round(2 * enemyPose(enemy, reducedMotion).breath)
}

function paintRotor({ box }: Pen, half: number): void {
  box(-1, -16, 2, 5, '#5a6478')
  box(-1, -16, 1, 5, '#9aa6bb')
  box(-half, -17, 2 * half, 1, '#7d889c')
  box(-half, -18, 2 * half, 1, '#cfd8e6')
  box(-2, -19, 4, 2, '#3b4357')
}

function paintRing({ box }: Pen): void {
  for (let x = -18; x <= 18; x += 2) {
    // Adding the root gives the lower half of a tilted ellipse, the part in front of the body. y
    // runs from 5 at the left end through 4 in the middle to -5 at the right end.
    const y = Math.round(-0.3 * x + 4 * Math.sqrt(Math.max(0, 1 - (x / 18) ** 2)))
    box(x, y, 2, 1, x < 0 ? '#ffc27a' : '#f5892e')
  }
}

function paintEye(pen: Pen, orbital: boolean, gaze: number): void {
  const { ctx, box } = pen
  const colours = orbital
    ? (['#8fe6f0', '#2bb3c6', '#1a8797', '#0f5f6c'] as const)
    : (['#d8c2ff', '#9b6cf0', '#6f44c4', '#4a2a8c'] as const)
  drawPixelDisc(ctx, 0, 0, 12, colours)
  // Without fine detail, a simpler eye replaces the shaded one below.
  if (!hasFineDetail(pen)) {
    pen.blob(0, -1, 6.5, '#eef6ff')
    box(-7, -8, 14, 2, dark)
    box(gaze - 2, -2, 4, 4, '#e23d4b')
    return
  }
  // Two crossed dark boxes form a frame with cut corners; the white box on top leaves just its rim
  // visible.
  box(-6, -6, 12, 9, dark)
  box(-5, -7, 10, 11, dark)
  box(-5, -6, 10, 8, '#eef6ff')
  box(-5, -6, 10, 1, '#ffffff')
  box(-5, 1, 10, 1, '#b9c8dc')
  // The gaze is between -3 and 3, so the pupil spans at most -5 to 5, exactly the width of the
  // white.
  box(gaze - 2, -4, 4, 4, '#e23d4b')
  box(gaze - 2, -4, 2, 1, '#ff9aa2')
  box(gaze, -2, 2, 2, '#9a1f2b')
}

function paintParcel({ box }: Pen): void {
  box(-14, -10, 28, 21, '#c98a4a')
  box(-14, -10, 28, 3, '#e8b06a')
  // This row is a unit shorter at both ends, which rounds the upper corners.
  box(-13, -11, 26, 1, '#e8b06a')
  box(-14, -10, 2, 21, '#dda05c')
  box(12, -7, 2, 18, '#9c6430')
  box(-14, 8, 28, 3, '#9c6430')
  box(-14, -7, 28, 1, '#9c6430')
  box(-13, 10, 26, 1, '#6e431c')
  box(-3, -11, 6, 22, '#ffd23c')
  box(-3, -11, 2, 22, '#fff08a')
  box(2, -11, 1, 22, '#c99a12')
}

function paintSatellite({ box }: Pen, step: number): void {
  // The height is 14 to 22 and stays even, so `top` is a whole number and the panel is centred on
  // y 0.
  const height = 18 + 2 * step
  const top = -height / 2
  for (const side of sides) {
    // The right panel covers x 13 to 33 and the left one -33 to -13, two units away from the body
    // on either side.
    const left = 23 * side - 10
    box(left, top, 20, height, '#1d4f9a')
    box(left, top, 20, 2, '#6fa8ff')
    for (const column of [0, 5, 10, 15]) box(left + column, top + 2, 1, height - 2, '#0f2f66')
    box(left, 0, 20, 1, '#0f2f66')
    box(left + 1, top + 3, 3, 2, '#a8ccff')
  }
  box(-11, -12, 22, 25, '#d6dfec')
  box(-11, -12, 22, 3, '#ffffff')
  box(-11, -12, 2, 25, '#f2f6fb')
  box(9, -9, 2, 22, '#9aa6bb')
  box(-11, 10, 22, 3, '#7d889c')
}

/** Draws a frowning face. */
export function drawEnemyFacePixel(
  ctx: CanvasRenderingContext2D,
  enemy: Enemy,
  reducedMotion: boolean,
  dy = 0,
): void {
  const pen = new Pen(ctx, true)
  const { box } = pen
  if (enemyPose(enemy, reducedMotion).blinks) for (const x of [-7, 4]) box(x, 2 + dy, 3, 1, dark)
  else {
    for (const x of [-6, 4]) {
      box(x, 1 + dy, 2, 3, dark)
      if (hasFineDetail(pen)) box(x, 1 + dy, 1, 1, '#ffffff')
    }
  }
  // The outer blocks sit two units above the inner ones, so the eyebrows slope down towards the
  // nose.
  for (const x of [-9, 7]) box(x, -4 + dy, 2, 2, dark)
  for (const x of [-7, 3]) box(x, -2 + dy, 4, 2, dark)
  box(-2, 6 + dy, 1, 1, dark)
  box(2, 6 + dy, 1, 1, dark)
  box(-1, 7 + dy, 3, 1, dark)
}
