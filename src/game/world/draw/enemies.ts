/*
 * Draws a wave's enemies in one of two styles. The vector style paints each shape anew in every
 * frame, while the pixel style stamps sprites from a cache and paints one only when its look is
 * new. During a wave warning the pixel style also paints samples ahead of time, which spreads that
 * work over many frames. The cache and one scratch canvas for outlines are shared by all calls.
 */
import { Pen } from '#game/art/paint/pen.ts'
import { contextOfSize } from '#game/art/paint/sharedCanvas.ts'
import { type Enemy, type EnemyKind, enemyDrawY, type ObstacleWaves } from '#game/world/sim/obstacleWaves.ts'
import { keysOf } from '#shell/keysOf.ts'
import { enemyLook, paintEnemyBody, paintEnemyExtras } from './enemyPixel.ts'
import { DANGER_COLOUR, enemyAlpha, enemyPose } from './enemyPose.ts'
import { paintEnemyVector } from './enemyVector.ts'
import type { WorldPalette } from './worldPalette.ts'

/**
 * The two wave fields are optional, so a caller may pass just the enemies. It then counts as no
 * warning.
 */
type Enemies = Pick<ObstacleWaves, 'items'> & Partial<Pick<ObstacleWaves, 'wavePhase' | 'waveLeft'>>

/** The largest distance from any enemy's centre to its edge, in world units. */
const reach = 40

export function drawEnemiesVector(
  ctx: CanvasRenderingContext2D,
  { items }: Enemies,
  yOffset: number,
  palette: WorldPalette,
  reducedMotion: boolean,
): void {
  // Each enemy gets its own save and restore, or the shifts, turns and opacities would add up from
  // one to the next. Moving before turning makes it sway around its own centre.
  for (const enemy of items) {
    const pose = enemyPose(enemy, reducedMotion)
    ctx.save()
    ctx.translate(enemy.x, enemyDrawY(enemy, reducedMotion) + yOffset)
    ctx.rotate(pose.sway)
    // Multiplies, so an opacity set by the caller still counts.
    ctx.globalAlpha *= enemyAlpha(enemy)
    ctx.lineCap = ctx.lineJoin = 'round'
    ctx.lineWidth = 1.8
    ctx.strokeStyle = palette.ink
    paintEnemyVector(ctx, enemy, pose, palette)
    ctx.restore()
  }
}

/** Draws the enemies as pixel art. Enemies that can no longer hit the hero are drawn on top. */
export function drawEnemiesPixel(
  ctx: CanvasRenderingContext2D,
  { items, wavePhase, waveLeft = 0 }: Enemies,
  yOffset: number,
  palette: WorldPalette,
  reducedMotion: boolean,
): void {
  const isWarning = wavePhase === 'warning'
  if (typeof document === 'undefined' || (items.length === 0 && !isWarning)) return
  const pen = new Pen(ctx, true)
  // Takes only the scale and the shift, which is enough for an upright, evenly scaled view.
  const { a, e, f } = ctx.getTransform()
  // Uses the same palette, motion setting and scale as the real enemies, since all of them affect
  // the key. With another scale the wave wouldn't find the prepared sprite.
  if (isWarning) enemySprite(createSampleEnemy(waveLeft), palette, reducedMotion, a)
  // At scale 2 the margin is 82 pixels: an enemy at -82 still counts as seen, one at -83 doesn't.
  const margin = Math.ceil(reach * a) + 2
  const isSeen = (place: number, size: number) => place + margin >= 0 && place - margin <= size
  for (const ghosts of [false, true]) {
    for (const enemy of items) {
      if (enemy.hit !== ghosts) continue
      const y = enemyDrawY(enemy, reducedMotion) + yOffset
      const { width, height } = ctx.canvas
      // Checked before the sprite is fetched, so enemies out of view neither cost painting time
      // nor push others out of the cache.
      if (!isSeen(Math.floor(enemy.x * a + e), width) || !isSeen(Math.floor(y * a + f), height)) continue
      const canvas = enemySprite(enemy, palette, reducedMotion, a)
      if (!canvas) continue
      pen.opacity = enemyAlpha(enemy)
      pen.stamp({ canvas, column: canvas.width / 2, row: canvas.height / 2 }, enemy.x, y)
    }
  }
  pen.opacity = 1
}

/**
 * `orbital` isn't a kind but the sniffer's second look. `satisfies` makes the compiler demand an
 * entry for each new kind.
 */
const sampleKinds = {
  packet: 'packet',
  noise: 'noise',
  sniffer: 'sniffer',
  satellite: 'satellite',
  orbital: 'sniffer',
} as const satisfies Record<EnemyKind | 'orbital', EnemyKind>
const sampleLooks = keysOf(sampleKinds)

/**
 * Returns a sample enemy, a different one in each frame of the wave warning. Drawing it caches its sprite before the
 * wave arrives.
 */
function createSampleEnemy(secondsLeft: number): Enemy {
  // At 60 frames per second this number drops by about one per frame, which leads through the
  // looks in turn. At 3.5 seconds it is 210, giving the first look and a `vx` of -60. Five looks
  // and seven speeds share no factor, so 35 frames meet every pair. The time must not be negative,
  // or the remainder finds no look.
  const frame = Math.round(60 * secondsLeft)
  const look = sampleLooks[frame % sampleLooks.length]!
  const vx = 20 * ((frame % 7) - 3)
  const still = { x: 0, y: 0, vy: 0, phase: 0, hit: false, repel: 0, seek: null, fuse: 0 }
  return { ...still, kind: sampleKinds[look], orbital: look === 'orbital', vx, age: secondsLeft }
}

/** Cached sprites by the enemy's look, oldest first. */
export const ENEMY_SPRITES = new Map<string, HTMLCanvasElement>()
const maxSprites = 192

/**
 * Returns an 80 × 80 unit canvas with the enemy in the middle, as it currently looks. Null if the browser can't create
 * it.
 */
export function enemySprite(
  enemy: Enemy,
  palette: WorldPalette,
  reducedMotion: boolean,
  scale = 1,
): HTMLCanvasElement | null {
  // The key names the scale only if it isn't 1, and ghosts get their own entry because they are
  // painted without an outline.
  const variant = [...(scale === 1 ? [] : [scale]), ...(enemy.hit ? ['ghost'] : [])]
  const key = [enemyLook(enemy, reducedMotion), palette.accent, ...variant].join('|')
  const known = ENEMY_SPRITES.get(key)
  if (known) return known
  // Rounded up so that the middle falls on a whole pixel: scale 0.464 gives 19, and a canvas of 38
  // × 38 pixels.
  const half = Math.ceil(reach * scale)
  const ctx = contextOfSize(null, 2 * half, 2 * half)
  if (!ctx) return null
  ctx.setTransform(scale, 0, 0, scale, half, half)
  paintEnemyBody(ctx, enemy, reducedMotion)
  // Comes between body and extras, so the outline follows the body alone. It is 4 pixels thick at
  // scale 2 and never thinner than 1.
  if (!enemy.hit) addOutline(ctx, DANGER_COLOUR, Math.max(1, Math.round(2 * scale)))
  paintEnemyExtras(ctx, enemy, reducedMotion, palette)
  // A Map lists its keys in the order they were added, so the first is the oldest. Removing it
  // before adding keeps the size within the limit.
  if (ENEMY_SPRITES.size >= maxSprites) ENEMY_SPRITES.delete(ENEMY_SPRITES.keys().next().value!)
  ENEMY_SPRITES.set(key, ctx.canvas)
  return ctx.canvas
}

let scratch: CanvasRenderingContext2D | null = null

/** Draws an outline around everything on the canvas. */
function addOutline(ctx: CanvasRenderingContext2D, colour: string, pixels: number): void {
  // Copies the picture shifted up, down, left and right, tints the result in one colour and lays
  // it behind the original, where only the rim shows.
  const { width, height } = ctx.canvas
  scratch = contextOfSize(scratch, width, height)
  if (!scratch) return
  // `copy` replaces everything left from the previous sprite, so the scratch canvas needs no
  // clearing.
  scratch.globalCompositeOperation = 'copy'
  scratch.drawImage(ctx.canvas, 0, -pixels)
  scratch.globalCompositeOperation = 'source-over'
  scratch.drawImage(ctx.canvas, 0, pixels)
  scratch.drawImage(ctx.canvas, -pixels, 0)
  scratch.drawImage(ctx.canvas, pixels, 0)
  // `source-in` lets the fill show only where the shifted copies have pixels, which turns them
  // into a silhouette.
  scratch.globalCompositeOperation = 'source-in'
  scratch.fillStyle = colour
  scratch.fillRect(0, 0, width, height)
  // Both canvases match pixel for pixel, so the sprite's scale must be off while copying.
  // Restoring brings it back for the extras painted next.
  ctx.save()
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  ctx.globalCompositeOperation = 'destination-over'
  ctx.drawImage(scratch.canvas, 0, 0)
  ctx.restore()
}
