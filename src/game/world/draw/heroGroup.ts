import '#game/art/sets/allSets.ts'
import { ellipse, line } from '#game/art/paint/paths.ts'
import { drawCelestialGlow } from '#game/art/relics/celestialAura.ts'
import { drawRelicOrbit } from '#game/art/relics/relicOrbit.ts'
import { drawTrail } from '#game/art/trails/drawTrail.ts'
import { currentSkin } from '#game/model/catalog/skins.ts'
import { setFacingAngle } from '#game/model/sets/facing.ts'
import { drawHeroPixel, drawHeroVector } from '#game/world/hero/hero.ts'
import { drawFeverAura, drawWingFlap } from '#game/world/hero/heroEffects.ts'
import { heroSpinAngle, setTrailShown } from '#game/world/hero/heroPose.ts'
import { getStudioTryArt, STUDIO_TRY_ID } from '#game/world/hero/studioTry.ts'
import { effectSeconds } from '#game/world/sim/effectSeconds.data.ts'
import { WARP_PHASE_ENDS, WARP_STAND } from '#game/world/sim/launches.ts'
import type { WarpTransit } from '#game/world/sim/types.ts'
import type { WorldSim } from '#game/world/sim/worldSim.ts'
import { gpuFiltersAvailable } from './paletteFilter.ts'
import { drawChaosArrows, drawMagnetRing } from './pickups.ts'
import { beginPixelLayer, compositePixelLayer } from './pixelLayer.ts'
import type { Frame } from './view.ts'

const [sunk, travelled] = WARP_PHASE_ENDS

/** Draws the hero and everything attached to him. */
export function drawHeroGroup(frame: Frame): void {
  const { world, view, ctx, pose } = frame
  const { pixel, time, cameraOffset } = view
  const { bx: x, warpS, reducedMotion, over } = world
  const feet = world.by - (pose?.hop ?? 0) + cameraOffset
  const visible = visibilityInWarp(warpS)
  const isSeen = visible > 0.01
  const relics = pose?.relics ?? (world.adventure && !over && !pose ? world.relics : [])

  ctx.save()
  const isBlinking = world.obstacles.immunity > 0 && !reducedMotion
  ctx.globalAlpha *= isBlinking ? 0.65 + 0.35 * Math.abs(Math.sin(12 * time)) : 1
  const opacity = ctx.globalAlpha
  const applyVisibility = () => {
    ctx.globalAlpha = opacity * visible
  }
  applyVisibility()
  if (world.fever > 0) drawFeverRing(ctx, x, feet - 15, world.fever, time)
  ctx.globalAlpha = opacity
  if (world.seisFx > 0) drawSeismicRings(frame)
  if (world.infFlap > 0) drawWingFlap(ctx, x, feet - 20, 1 - world.infFlap / effectSeconds.wingFlap, pixel)
  if (warpS) {
    drawWarpArrival(frame, warpS)
    if (isSeen) clipDissolved(ctx, x, feet - 46, warpS.e < sunk ? warpS.e : 1 - visible)
  }
  applyVisibility()
  if (world.fever > 0 && !reducedMotion && !world.lite && isSeen) {
    drawFeverAura(ctx, x, feet, world.t, pixel)
  }
  const hasTrail = world.trail !== null && !reducedMotion && !warpS
  const isCelestial = currentSkin()?.id === 'celestial'
  // Trails, relics and the celestial outfit need the pixel layer, or they would look blurred next to the hero. The
  // layer isn't used in browsers without canvas filters, where it is too slow.
  const needsLayer = hasTrail || relics.length > 0 || isCelestial
  const layer = pixel && needsLayer && gpuFiltersAvailable() ? beginPixelLayer(ctx) : null
  const target = layer ?? ctx
  if (hasTrail)
    drawTrail(target, world.trail!, world.trailPts, pose ? time : world.t, cameraOffset, world.lite)
  if (isSeen) {
    if (layer) drawCelestialGlow(ctx, x, feet, time, true)
    drawRelicOrbit(target, x, feet - 18, relics, pixel, time, true)
    drawHero({ ...frame, ctx: target }, feet, !layer)
    drawRelicOrbit(target, x, feet - 18, relics, pixel, time, false)
  }
  if (layer) compositePixelLayer(ctx, opacity * visible)
  if (isSeen) {
    if (!over) {
      drawMagnetRing(ctx, x, feet, time, world.magnetT, pixel)
      if (world.chaosT > 0) drawChaosArrows(ctx, x, feet - 62, time, world.chaosT, pixel)
    }
  }
  ctx.restore()
}

function visibilityInWarp(warp: WarpTransit | null): number {
  if (!warp) return 1
  if (warp.e < sunk) return 1 - warp.e
  return warp.e < travelled ? 0 : Math.min(1, warp.e - travelled)
}

/**
 * Draws the hero. Resets his angle and the trail flag afterwards: they are global, and would affect every other avatar
 * on the page.
 */
function drawHero({ world, view, ctx, pose }: Frame, feet: number, withGlow: boolean): void {
  const { over, reducedMotion } = world
  const draw = view.pixel ? drawHeroPixel : drawHeroVector
  const accessory = getStudioTryArt() ? STUDIO_TRY_ID : world.accessory
  const vy = pose ? ((pose.hop ?? 0) > 0.5 ? -70 : 0) : world.vy
  try {
    setTrailShown(world.trail !== null)
    setFacingAngle(over || reducedMotion ? 0 : heroSpinAngle(world.spin, world.spinTurns))
    draw(
      ctx,
      world.bx,
      feet,
      vy,
      squashOf(world, view.time, pose),
      view.time,
      over,
      world.perfectFlash > 0,
      accessory,
      withGlow,
    )
  } finally {
    setTrailShown(false)
    setFacingAngle(0)
  }
}

/** Returns how much the hero is squashed. In the lobby, this varies, so that he seems to breathe. */
function squashOf(world: WorldSim, time: number, pose: Frame['pose']): number {
  if (!pose) return world.squash
  if (pose.squash !== undefined) return pose.squash
  const breath = 0.09 * Math.sin((2 * Math.PI * time) / 3)
  return world.reducedMotion ? 0 : breath * (1 - (pose.progress ?? 0))
}

/** Draws an arc over the hero that shrinks as the FEVER runs out. */
function drawFeverRing(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  seconds: number,
  time: number,
): void {
  const arc = (share: number) => ellipse(ctx, x, y, 30, 30, 0, Math.PI, Math.PI * (1 + share))
  ctx.lineCap = 'round'
  line(arc(1), 'rgba(0,0,0,.35)', 4)
  line(arc(Math.min(1, seconds / 14)), `hsla(${(400 * time) % 360},90%,62%,.95)`, 4)
}

function drawSeismicRings({ world, view, ctx }: Frame): void {
  const { seisFx, seisX, seisY, seisR } = world
  const progress = 1 - seisFx / effectSeconds.seismicWave
  ctx.save()
  const { globalAlpha } = ctx
  for (let ring = 0; ring < 3; ring += 1) {
    const share = progress - 0.12 * ring
    if (share <= 0) continue
    ctx.globalAlpha = globalAlpha * (1 - share) * 0.8
    ctx.setLineDash(ring === 2 ? [6, 6] : [])
    const wave = ellipse(ctx, seisX, seisY + view.cameraOffset, seisR * share, 0.42 * seisR * share)
    line(wave, ring === 1 ? '#5eead4' : '#fbbf24', view.pixel ? 3 : 4 - ring)
  }
  ctx.restore()
}

const warpLight = '#f0abfc'

/** Draws the ring that opens where the hero comes out of a warp. */
function drawWarpArrival({ view, ctx }: Frame, { e, x1, y1 }: WarpTransit): void {
  if (e < travelled) return
  const growth = Math.min(1, (e - travelled) / 0.3)
  const { globalAlpha } = ctx
  ctx.globalAlpha = globalAlpha * 0.85
  const y = y1 - WARP_STAND + view.cameraOffset - 18
  line(ellipse(ctx, x1, y, 30 * growth, 12 * growth, 0.2 * Math.sin(6 * view.time)), warpLight, 3)
  ctx.globalAlpha = globalAlpha
}

/**
 * Clips the hero to the part of him that hasn't dissolved yet, and draws a bright line at its edge. The clip stays
 * until the context is restored.
 */
function clipDissolved(ctx: CanvasRenderingContext2D, x: number, top: number, dissolved: number): void {
  const edge = top + 50 * dissolved
  ctx.beginPath()
  ctx.rect(x - 60, edge, 120, 50)
  ctx.clip()
  ctx.save()
  ctx.globalAlpha = 0.9
  ctx.globalCompositeOperation = 'lighter'
  ctx.fillStyle = warpLight
  ctx.fillRect(x - 18, edge - 1, 36, 2)
  ctx.restore()
}
