/*
 * Paints one frame of the run onto the game's canvas, from back to front, so the order of calls
 * decides what covers what. The world's state is first turned into a view with scale, offsets and
 * size, and both travel to the helpers in one `Frame`. Helpers work in world units and add
 * `cameraOffset` to a height to find its place in the view. In pixel art, small objects may take a
 * detour through a separate layer, which changes where the enemies fit into the order.
 */
import { drawCustomElements } from '#game/art/paint/elementArt.ts'
import { Pen } from '#game/art/paint/pen.ts'
import { drawBrokenGround } from '#game/world/farm/brokenGround.ts'
import { drawCarrotSplash } from '#game/world/hero/heroEffects.ts'
import { effectSeconds } from '#game/world/sim/effectSeconds.data.ts'
import type { Platform, PresentationPose } from '#game/world/sim/types.ts'
import type { WorldSim } from '#game/world/sim/worldSim.ts'
import { bannerOffset, drawCosmicEffects, drawMilestoneBanner } from './cosmicEffects.ts'
import { paintBackdrop, prepaintArrival } from './drawBackdrop.ts'
import { drawEnemiesPixel, drawEnemiesVector } from './enemies.ts'
import { drawHeroGroup } from './heroGroup.ts'
import { drawImmunityBubble } from './immunityBubble.ts'
import { drawFlyingLoot, drawLoot, drawLootHalo, hasLoot } from './loot.ts'
import { drawPopups, drawRecordLine, drawWaveWarning, loadCanvasFonts } from './messages.ts'
import { beginPixelLayer, compositePixelLayer } from './pixelLayer.ts'
import { drawPlatform } from './platforms.ts'
import { drawForegroundClouds } from './sky/clouds.ts'
import { drawNova, drawShots, drawSparks } from './sparks.ts'
import { type Frame, viewOfWorld, visibleBand } from './view.ts'
import { WORLD_PALETTE } from './worldPalette.ts'

/** Draws one frame of the run. Changes nothing in the run's state except `viewHeight` and `reducedMotion`. */
export function drawWorld(
  world: WorldSim,
  ctx: CanvasRenderingContext2D,
  canvasWidth: number,
  canvasHeight: number,
  night: boolean,
  backdropApart: boolean,
  pose: PresentationPose | undefined,
): void {
  loadCanvasFonts()
  // Must come before the view is built, because `shakeOf` reads this flag from the world.
  world.reducedMotion = prefersReducedMotion()
  const view = viewOfWorld(world, canvasWidth, canvasHeight, night, pose, shakeOf(world))
  world.viewHeight = view.height
  const frame: Frame = { world, view, ctx, pose }

  // Together with `finally`, this gives the caller its transform and settings back even when a
  // drawing throws.
  ctx.save()
  try {
    // Clearing and copying the cached backdrop work in canvas pixels. A leftover scale would clear
    // or cover the wrong area.
    ctx.setTransform(1, 0, 0, 1, 0, 0)
    if (backdropApart) ctx.clearRect(0, 0, canvasWidth, canvasHeight)
    else paintBackdrop(ctx, view, world.bgReuse)
    // Does nothing unless a warp has just begun. It sets and restores its own transform, so its
    // place before the next line does no harm.
    prepaintArrival(ctx, world, view)
    ctx.setTransform(view.scale, 0, 0, view.scale, view.left, view.top)
    // The ground lies at height 0, so `cameraOffset` is its y in the view. In a view 450 units
    // high, an offset of 500 puts it 50 units below the lower edge.
    if (view.cameraOffset < view.height) drawGroundBreak(frame)
    drawRecordLine(frame)
    drawObjects(frame, platformsInView(frame))
    drawHeroGroup(frame)
    drawBubble(frame)
    // A separate backdrop already contains these clouds, so drawing them here as well would show
    // them twice.
    if (!backdropApart) drawForegroundClouds(ctx, view)
    drawCosmicLayer(frame)
    if (world.novaT > 0) drawNova(frame)
    if (world.splash.length > 0) drawCarrotSplash(ctx, world.splash, view.cameraOffset, view.pixel)
    drawPopups(frame)
    if (world.obstacles.wavePhase === 'warning' && !world.over) drawWaveWarning(frame)
  } finally {
    ctx.restore()
  }
}

function drawGroundBreak({ world, view, ctx }: Frame): void {
  const { groundCrack, groundHole, t } = world
  if (!groundCrack) return
  const pen = new Pen(ctx, view.pixel)
  drawBrokenGround(pen, view.cameraOffset, view.height, t, view.night, groundCrack, groundHole)
}

/**
 * Created once and kept: its `matches` follows the system setting, so a change takes effect in the
 * next frame.
 */
let motionQuery: MediaQueryList | undefined

function prefersReducedMotion(): boolean {
  // Outside a browser there is no `matchMedia`, and motion counts as wanted.
  if (typeof matchMedia === 'undefined') return false
  motionQuery ??= matchMedia('(prefers-reduced-motion: reduce)')
  return motionQuery.matches
}

/** Returns a random offset that shakes the view after a hit: up to 4 units at first, then less and less. */
function shakeOf({ shake, reducedMotion }: WorldSim): { x: number; y: number } {
  // With half of `hitShake` left, the limit is 2 units. Both axes draw their own random number, so
  // a diagonal shift can be longer than the limit, up to about 5.7 units at first.
  const maxShift = shake > 0 && !reducedMotion ? (shake / effectSeconds.hitShake) * 4 : 0
  const random = () => (2 * Math.random() - 1) * maxShift
  return { x: random(), y: random() }
}

/**
 * Returns the visible platforms except the ground, which is drawn with the farm. Includes platforms that have faded
 * out, because their pickups may still be there.
 */
function platformsInView({ world, view, pose }: Frame): Platform[] {
  // An empty list hides the loot as well, because `drawObjects` takes it from the same platforms.
  if (world.hidePlatforms) return []
  const { top, bottom } = visibleBand(view.height, pose?.zoom ?? 1)
  // The margin of 40 units keeps a platform whose own position is just outside the band while
  // parts of it or its loot may reach in.
  return world.plats.filter(({ ground, y }) => {
    const place = y + view.cameraOffset
    return !ground && place >= top - 40 && place <= bottom + 40
  })
}

function drawObjects(frame: Frame, platforms: readonly Platform[]): void {
  const { world, view, ctx } = frame
  const { pixel, time, cameraOffset } = view
  const { obstacles, reducedMotion } = world
  const pen = new Pen(ctx, pixel, time)
  const scene = {
    cameraOffset,
    worldWidth: view.width,
    warpFx: world.warpFx,
    anomaly: world.cards.anomaly ?? 0,
  }
  // Only the platform itself is skipped when it is gone. Its loot is still drawn from `loaded`
  // below.
  for (const platform of platforms) if (!platform.gone) drawPlatform(pen, platform, scene)

  const loaded = platforms.filter(hasLoot)
  // Halos go straight onto the canvas before the layer is pasted, so they stay behind the loot in
  // both styles.
  for (const platform of loaded) drawLootHalo(frame, platform)
  const needsLayer =
    loaded.length + world.shots.length + world.flying.length + world.sparks.length + world.custom.live.length
  // The sum only matters as zero or not: a frame without small objects saves the cost of a layer.
  const layer = pixel && needsLayer > 0 ? beginPixelLayer(ctx) : null
  // A copy of the frame that differs only in its context, so the same helpers draw into the layer
  // or, without one, directly onto the canvas.
  const target: Frame = layer ? { ...frame, ctx: layer } : frame
  for (const platform of loaded) drawLoot(target, platform)
  // Vector enemies lie above the loot but below shots and sparks.
  if (!pixel) drawEnemiesVector(ctx, obstacles, cameraOffset, WORLD_PALETTE, reducedMotion)
  drawCustomElements(target.ctx, world.custom, cameraOffset, world.bx)
  drawShots(target.ctx, world.shots, cameraOffset)
  drawFlyingLoot(target)
  drawSparks(target)
  if (layer) compositePixelLayer(ctx)
  // Has to follow the pasting of the layer, which would otherwise cover the enemies. In pixel art
  // they therefore lie above shots and sparks.
  if (pixel) drawEnemiesPixel(ctx, obstacles, cameraOffset, WORLD_PALETTE, reducedMotion)
}

function drawBubble({ world, view, pose, ctx }: Frame): void {
  if (world.obstacles.immunity <= 0 || world.over || world.warpS) return
  // The bubble follows the hero's hop and is centred 15 units above his position. With `by` -100,
  // a hop of 20 and an offset of 300, the middle is at 165.
  const middle = world.by - (pose?.hop ?? 0) + view.cameraOffset - 15
  drawImmunityBubble(ctx, world.bx, middle, view.time, view.pixel, world.reducedMotion)
}

function drawCosmicLayer({ world, view, ctx }: Frame): void {
  // During a warp the hero is hidden. This moves his shield and boost effects out of view, too.
  const heroY = world.by + (world.warpS ? 99_999 : 0)
  // The `false` leaves out the banner, which is drawn separately below so that it alone can be
  // shifted.
  drawCosmicEffects(
    ctx,
    world.cosmic,
    world.bx,
    heroY,
    view.cameraOffset,
    view.time,
    world.reducedMotion,
    WORLD_PALETTE,
    false,
    view.width,
    view.pixel,
  )
  // Limits the shift to the banner, since popups and the wave warning follow on the same context.
  // Controls that end at 120 move it down by 120 - 92 = 28 units, and controls that end above 92
  // don't move it.
  ctx.save()
  ctx.translate(0, bannerOffset(world))
  drawMilestoneBanner(ctx, world.cosmic, WORLD_PALETTE, view.width, view.pixel)
  ctx.restore()
}
