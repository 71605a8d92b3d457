import { loadedSets } from '#game/art/sets/loadedSets.ts'
import { fraction } from '#game/model/numbers.ts'
import { TRAIL_LIFETIME, type TrailPoint } from '#game/model/sets/trailRecorder.ts'
import { getFxMode, isPixelFx } from '#game/model/settings/graphics.ts'
import { nature } from './nature.ts'
import { passTrails } from './passTrails.ts'
import { seasonal } from './seasonal.ts'
import type { TrailArt } from './trailArt.ts'
import { treats } from './treats.ts'
import { wonders } from './wonders.ts'

const passArt: ReadonlyMap<string, TrailArt> = new Map(Object.entries<TrailArt>(passTrails))
const trailArt: ReadonlyMap<string, TrailArt> = new Map(
  Object.entries<TrailArt>({ ...wonders, ...nature, ...treats, ...seasonal }),
)

/**
 * How many times pixel art paints each particle of these trails. Their lines are so thin, or their colours so faint, that
 * it would drop most of them, because it has no half-transparent pixels. Several coats make them opaque.
 */
const pixelCoats: ReadonlyMap<string, number> = new Map([
  ['trail_h_palm', 4],
  ['trail_h_skater', 8],
  ['trail_h_warlock', 4],
  ['trail_runes', 4],
  ['trail_z_cancer', 4],
  ['trail_z_sagittarius', 4],
  ['trail_zzz', 4],
])

/**
 * Draws the particles of the trail behind the hero. `points` are his recent positions, oldest first. Positions older
 * than the trail's lifetime, or later than `now`, are skipped. `thin` draws only every second particle.
 */
export function drawTrail(
  ctx: CanvasRenderingContext2D,
  trailId: string,
  points: readonly (Omit<TrailPoint, 'n'> & { n?: number })[],
  now: number,
  offsetY: number,
  thin = false,
  pixel = isPixelFx(getFxMode()),
): void {
  if (points.length < 2) return
  const coats = (pixel && pixelCoats.get(trailId)) || 1
  ctx.save()
  ctx.lineCap = ctx.lineJoin = 'round'
  for (let index = points.length - 1; index >= 0; index--) {
    const { x, y, t, n } = points[index]!
    const age = (now - t) / TRAIL_LIFETIME
    if (age < 0 || age >= 1 || (thin && (n ?? 0) % 2)) continue
    const serial = n ?? index
    const drift = driftOf(trailId, serial, age)
    ctx.save()
    ctx.globalAlpha *= opacityOf(serial, age)
    const size = 3.4 * (0.8 + 0.7 * age)
    for (let coat = 0; coat < coats; coat++) {
      drawTrailParticle(ctx, trailId, x + drift.x, y + offsetY + drift.y, size, serial, now, age, pixel)
    }
    ctx.restore()
  }
  ctx.restore()
}

/** Returns how far a particle has drifted. Particles fan out in three lanes, sink a little, and then rise. */
function driftOf(trailId: string, serial: number, age: number): { x: number; y: number } {
  const jitterX = 2 * fraction(43_758.5 * Math.sin(91.7 * serial + 0.3)) - 1
  const jitterY = 2 * fraction(24_634.6 * Math.sin(57.3 * serial + 1.3)) - 1
  const lane = laneOf(serial)
  const spread = 1 - Math.exp(-8 * age)
  const extra = extraMotion.get(trailId)?.(serial, age, spread)
  return {
    x: 5 * lane + 1.5 * jitterX + (lane || jitterX) * (2 * spread + 3 * age) + (extra?.x ?? 0),
    y: (3 + 1.5 * jitterY) * spread - 6 * age * age + (extra?.y ?? 0),
  }
}

function laneOf(serial: number): number {
  return (serial % 3) - 1
}

type Motion = (serial: number, age: number, spread: number) => { x?: number; y?: number }

const extraMotion: ReadonlyMap<string, Motion> = new Map<string, Motion>([
  ['trail_leaves', (serial, _age, spread) => ({ x: 4 * Math.sin(0.7 * serial) * spread })],
  ['trail_bubbles', (_serial, age) => ({ y: -14 * age })],
  ['trail_prism', (_serial, age) => ({ y: -14 * age })],
  ['trail_fire', (_serial, age) => ({ y: -16 * age })],
  ['trail_music', (_serial, age) => ({ y: -6 * age })],
  ['trail_matrix', (_serial, age) => ({ y: 2 * Math.floor(4 * age) })],
])

/** Returns a particle's opacity: full for three fifths of its life, then fading. */
function opacityOf(serial: number, age: number): number {
  const share = age < 0.6 ? 1 : 1 - (age - 0.6) / 0.4
  return share * share * (3 - 2 * share) * (laneOf(serial) ? 1 : 0.85)
}

/** Paints one particle of the trail around (x, y). Paints nothing for unknown trails. */
export function drawTrailParticle(
  ctx: CanvasRenderingContext2D,
  trailId: string,
  x: number,
  y: number,
  size: number,
  serial: number,
  time: number,
  age: number,
  pixel = false,
): void {
  if (passTrailParticle(ctx, trailId, x, y, size, serial, time, age)) return
  if (loadedSets?.zodiacTrail(ctx, trailId, x, y, size, serial, time, age)) return
  if (loadedSets?.holidayTrail(ctx, trailId, x, y, size, serial, time, age, pixel)) return
  const [left, top] = gridAlignedTrails.has(trailId) ? [Math.round(x), Math.round(y)] : [x, y]
  paintParticle(ctx, trailArt.get(trailId), left, top, size, serial, time, age)
}

const gridAlignedTrails: ReadonlySet<string> = new Set(['trail_matrix'])

/** Paints a particle of a season-pass trail. Returns false for any other id. */
export function passTrailParticle(
  ctx: CanvasRenderingContext2D,
  trailId: string,
  x: number,
  y: number,
  size: number,
  serial: number,
  time: number,
  age: number,
): boolean {
  const art = passArt.get(trailId)
  paintParticle(ctx, art, x, y, size, serial, time, age)
  return art !== undefined
}

function paintParticle(
  ctx: CanvasRenderingContext2D,
  art: TrailArt | undefined,
  x: number,
  y: number,
  ...particle: [size: number, serial: number, time: number, age: number]
) {
  if (!art) return
  ctx.save()
  ctx.translate(x, y)
  art(ctx, ...particle)
  ctx.restore()
}
