/*
 * Paints the short-lived visuals around the hero: bursting carrot pieces, a ring of petals and a
 * pair of wings. For carrots and petals, `pixel` chooses between blocky cells and smooth paths;
 * for the wings it only changes the outline's width. Nothing is remembered between frames, as the
 * caller passes in the particles, the time or the progress on each call. The canvas's transform
 * and alpha are back at the caller's values after each drawing function.
 */
import { fillCircle, fillRectColor } from '#game/art/paint/artPrimitives.ts'
import { curve, ellipse, fill, fillStroke, line, polygon } from '#game/art/paint/paths.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import type { SplashParticle } from '#game/world/sim/carrotSplash.ts'

/** Effects around the hero, drawn separately from him. */

/** Draws the carrots that burst out where the hero fell. */
export function drawCarrotSplash(
  ctx: CanvasRenderingContext2D,
  particles: readonly SplashParticle[],
  offsetY: number,
  pixel: boolean,
): void {
  for (const { x, y, rot, kind, s } of particles) {
    // Saved and restored per particle, because otherwise each piece would inherit the shift and
    // turn of those before it.
    ctx.save()
    if (pixel) {
      ctx.translate(Math.round(x), Math.round(y + offsetY))
      // Snaps to the nearest quarter turn so that cell edges stay level: a `rot` of 2 is 1.27
      // quarters, which rounds to 1, or 90 degrees. The particle's scale `s` is not applied here,
      // which keeps the cells at their fixed size.
      ctx.rotate((Math.round(rot / (Math.PI / 2)) * Math.PI) / 2)
      paintSplashCells(ctx, kind)
    } else {
      ctx.translate(x, y + offsetY)
      ctx.rotate(rot)
      ctx.scale(s, s)
      paintSplashPiece(ctx, kind)
    }
    ctx.restore()
  }
}

/**
 * Cells are painted around the particle's centre, and later ones cover earlier ones. For kind 1
 * the 6-unit square over the 8-unit one leaves a dark rim of 2 units on the right and bottom.
 */
function paintSplashCells(ctx: CanvasRenderingContext2D, kind: SplashParticle['kind']) {
  const cell = (colour: string, x: number, y: number, w: number, h: number) =>
    fillRectColor(ctx, x, y, w, h, colour)
  if (kind === 1) {
    cell('#b8460f', -4, -4, 8, 8)
    cell('#ff8a1f', -4, -4, 6, 6)
    cell('#ffd08a', -2, -2, 2, 2)
  } else if (kind === 2) {
    cell('#ff8a1f', -2, -2, 4, 2)
    cell('#b8460f', -2, 0, 4, 2)
  } else {
    cell('#b8460f', -6, -2, 12, 6)
    cell('#ff8a1f', -6, -4, 12, 4)
    cell('#ff8a1f', 6, -2, 4, 4)
    cell('#ffc27a', -4, -4, 6, 2)
    cell('#2f9e44', -10, -4, 4, 2)
    cell('#2f9e44', -10, 0, 4, 2)
    cell('#6fd36f', -10, -2, 4, 2)
  }
}

function paintSplashPiece(ctx: CanvasRenderingContext2D, kind: SplashParticle['kind']) {
  if (kind === 1) {
    fillCircle(ctx, 0, 0, 4, '#e8661a')
    fillCircle(ctx, 0, 0, 2.6, '#ffa64d')
    fillCircle(ctx, -0.5, -0.5, 1, '#ffd59a')
    return
  }
  if (kind === 2) {
    fill(polygon(ctx, [-2.5, -1.5, 2.5, -2, 1.5, 2]), '#ff8a1f')
    return
  }
  const skin = ctx.createLinearGradient(0, -4, 0, 4)
  skin.addColorStop(0, '#ffb347')
  skin.addColorStop(1, '#d9570f')
  fill(
    curve(
      ctx,
      [-6, -4],
      [
        [9, 0.5],
        [-6, 4],
        [-8.5, 0, -6, -4],
      ],
    ),
    skin,
  )
  for (const x of [-2.5, 1.5]) line(polygon(ctx, [x, -2.6, x + 0.6, -0.6], false), 'rgba(120,40,0,.45)', 0.8)
  // Mirroring both the offset and the rotation spreads the two leaves apart symmetrically.
  for (const side of [-1, 1]) fill(ellipse(ctx, -8, 2.5 * side, 3.5, 1.4, 0.5 * side), '#3fae4f')
}

/** One of the petals around the hero during FEVER. Its position is relative to his feet. */
interface FeverPetal {
  x: number
  y: number
  alpha: number
  /**
   * Sideways offset of the curves' control points. A quadratic curve reaches half of that, so the
   * petal is `radius` wide in total.
   */
  radius: number
  angle: number
  length: number
  hue: number
}

const petalCount = 24

/**
 * Returns a petal's state, which depends only on the time. Each petal lives for a third of a second, then reappears
 * elsewhere.
 */
export function feverPetal(time: number, index: number): FeverPetal {
  // The whole part counts the petal's lives and the fraction is its age. At time 1, petal 3 has a
  // cycle of 4.654, so it is in life 4 at phase 0.654. The index term staggers the petals so that
  // they don't all reappear together.
  const cycle = 2.8 * time + 0.618 * index
  const life = Math.floor(cycle)
  const phase = cycle - life
  const seed = 19 * index + 7 * life
  const noise = (salt: number) => seededNoise(seed + salt, 1)
  // Zero at both ends of a life, so the petal is invisible when it jumps to its next place.
  const bloom = Math.sin(Math.PI * phase)
  const turn = index / petalCount + (noise(0) - 0.5) / 12
  const angle = 2 * Math.PI * (turn - Math.floor(turn))
  const distance = 30 + phase * (3 + 5 * noise(1))
  return {
    x: distance * Math.cos(angle),
    y: -26 + distance * Math.sin(angle) - 1.5 * phase + 0.3 * phase * phase,
    alpha: 0.85 * bloom,
    radius: Math.min(1.9, 1.1 + 0.8 * (1 - phase)),
    angle,
    length: 2 + bloom * (2 + 2 * noise(2)),
    hue: (110 * time + 47 * index + 50 * noise(3)) % 360,
  }
}

export function drawFeverAura(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  time: number,
  pixel: boolean,
): void {
  const { globalAlpha } = ctx
  for (let index = 0; index < petalCount; index++) {
    const petal = feverPetal(time, index)
    const { angle, length, radius } = petal
    const [left, top] = [x + petal.x, y + petal.y]
    const [along, down] = [Math.cos(angle), Math.sin(angle)]
    const colour = `hsl(${petal.hue},90%,68%)`
    // Starts from the saved alpha each time, so the caller's fade is kept and the petals' alphas
    // don't multiply up.
    ctx.globalAlpha = globalAlpha * petal.alpha
    if (pixel) {
      fillRectColor(ctx, Math.round(left), Math.round(top), 2, 2, colour)
      const [tipX, tipY] = [left + (along * length) / 2, top + (down * length) / 2]
      fillRectColor(ctx, Math.round(tipX), Math.round(tipY), 1, 1, colour)
      continue
    }
    // The direction (along, down) turned by 90 degrees, which puts the two control points on
    // opposite sides of the root.
    const [wide, high] = [down * radius, along * radius]
    ctx.beginPath()
    ctx.moveTo(left, top)
    ctx.quadraticCurveTo(left - wide, top + high, left + along * length, top + down * length)
    ctx.quadraticCurveTo(left + wide, top - high, left, top)
    fill(ctx, colour)
  }
  ctx.globalAlpha = globalAlpha
}

/** Draws two wings that sweep up and fade. `progress` runs from 0 to 1, and (x, y) is the point between the wings. */
export function drawWingFlap(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  progress: number,
  pixel: boolean,
): void {
  // Goes from -1.1 (tips raised) to 0.8 (tips lowered), reached at a progress of about 0.56, and
  // then holds.
  const sweep = -1.1 + 1.9 * Math.min(1, 1.8 * progress)
  ctx.save()
  // Stays at 0.9 until progress 0.6, then falls to 0 at 1; at 0.8 it is 0.45. Progress must not
  // exceed 1, because canvas ignores a negative alpha and the wings would show again.
  ctx.globalAlpha *= 0.9 * (1 - Math.max(0, progress - 0.6) / 0.4)
  ctx.strokeStyle = '#5ab8e8'
  ctx.lineWidth = pixel ? 2 : 1.5
  ctx.lineJoin = 'round'
  for (const side of [-1, 1]) {
    ctx.save()
    ctx.translate(x + 8 * side, y)
    // Mirrors before rotating, so one sweep angle moves both wings symmetrically.
    ctx.scale(side, 1)
    ctx.rotate(sweep)
    const wing = [
      [14, -16, 46, -6],
      [39, 2, 40, 8],
      [32, 8, 28, 14],
      [14, 10, 0, 6],
    ]
    fillStroke(curve(ctx, [0, 0], wing), '#bfe9ff')
    ctx.restore()
  }
  ctx.restore()
}
