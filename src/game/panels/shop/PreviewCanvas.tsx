/*
 * Shows a looping preview of the hero in a chosen look, in pixel art or vector style. Position,
 * jump phase and squash are computed from the animation time alone; only the trail needs memory,
 * kept as a list of points in a ref. One effect keeps the current painter in another ref, and a
 * second effect runs the animation that calls it. With reduced motion there is no loop, and a
 * single still frame is painted instead.
 */
import { useLayoutEffect, useRef } from 'react'
import { drawRelicOrbit } from '#game/art/relics/relicOrbit.ts'
import { drawTrail } from '#game/art/trails/drawTrail.ts'
import { trailBackground } from '#game/kit/previews/animateTrail.ts'
import { applyRetroFilter } from '#game/kit/retroFilter.ts'
import { useScreenFx } from '#game/kit/useScreenFx.ts'
import { pushTrailPoint, type TrailPoint } from '#game/model/sets/trailRecorder.ts'
import { getFxMode } from '#game/model/settings/graphics.ts'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { drawHeroPixel, drawHeroVector } from '#game/world/hero/hero.ts'
import { setTrailShown } from '#game/world/hero/heroPose.ts'
import { withTemporaryLook } from '#game/world/hero/withTemporaryLook.ts'
import { animate } from '#game/world/pictures/livePicture.ts'
import { PictureCanvas } from '#game/world/pictures/PictureCanvas.tsx'
import type { PreviewedLook } from './previewedLook.ts'

/** The side length of the drawing, in CSS pixels. */
const units = 90
/**
 * Canvas pixels per side for the 90 units of the drawing: vector art gets 180 / 90 = 2 pixels per
 * unit, pixel art about 0.48, which makes its pixels coarse.
 */
const canvasSides = { pixel: 43, vector: 180 }
/** The animation time shown if animations are turned off: the hero is on the ground, and his trail is complete. */
const stillFrameSeconds = 1.87

/** The hero, jumping on the spot in this look. If he has a trail, he also sways to make it visible. */
export function PreviewCanvas({ look }: { look: PreviewedLook }) {
  const pixel = usePixelArtMode()
  const isVivid = useScreenFx().crt !== undefined && getFxMode() === 'crt'
  const canvas = useRef<HTMLCanvasElement>(null)
  const side = pixel ? canvasSides.pixel : canvasSides.vector
  const paint = useRef((_seconds: number) => {})
  const points = useRef<TrailPoint[]>([])

  // Has no dependency list, so each render stores a painter for the latest look and mode. It must
  // stay above the animation effect, since effects run in order and the painter has to be in place
  // when the animation starts.
  useLayoutEffect(() => {
    const ctx = canvas.current!.getContext('2d', { willReadFrequently: pixel })
    paint.current = (seconds) => {
      if (!ctx) return
      paintScene(ctx, look, points.current, seconds, pixel)
      if (pixel) applyRetroFilter(ctx, side, side, isVivid)
    }
    if (!matchMedia('(prefers-reduced-motion: reduce)').matches) return
    // A still frame has no earlier frames to leave a trail, so they are simulated at 60 per
    // second: 60 × 1.87 = 112.2 gives frames 0 to 112.
    for (let frame = 0; frame < 60 * stillFrameSeconds; frame++) leaveTrail(points.current, look, frame / 60)
    paint.current(stillFrameSeconds)
  })
  // A separate effect, so that selecting another look doesn't restart the hero's jump.
  useLayoutEffect(() => {
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return
    return animate(canvas.current!, (seconds) => paint.current(seconds), 0)
  }, [])

  return (
    <PictureCanvas
      ref={canvas}
      size={units}
      side={side}
      pixel={pixel}
      className={look.trail ? trailBackground : undefined}
    />
  )
}

/**
 * One jump takes 1 / 1.6 = 0.625 seconds, with the feet going from 78 up to 64 and back. The sway
 * uses the same 1.6 as radians per second, so it takes about 3.9 seconds and doesn't repeat in
 * step with the jumps.
 */
function heroPositionAt(seconds: number, sways: boolean) {
  const phase = (1.6 * seconds) % 1
  return {
    phase,
    x: units / 2 + (sways ? 14 * Math.sin(1.6 * seconds) : 0),
    feet: 78 - Math.round(14 * Math.sin(Math.PI * phase)),
  }
}

/**
 * Without a trail the list is emptied in place, so old points don't reappear when a trail is
 * selected later. Swaying can be fixed to true because a point is added only if there is a trail,
 * which is when the painted hero sways.
 */
function leaveTrail(points: TrailPoint[], { trail }: PreviewedLook, seconds: number): void {
  if (!trail) points.length = 0
  const { x, feet } = heroPositionAt(seconds, true)
  if (trail) pushTrailPoint(points, x, feet - 10, seconds)
}

function paintScene(
  ctx: CanvasRenderingContext2D,
  look: PreviewedLook,
  points: TrailPoint[],
  seconds: number,
  pixel: boolean,
): void {
  const { acc, trail, relics } = look
  const { phase, x, feet } = heroPositionAt(seconds, trail !== null)
  // Full at landing and gone after 12% of the jump: phase 0.06 gives 0.5.
  const squash = phase < 0.12 ? 1 - phase / 0.12 : 0
  const scale = ctx.canvas.width / units
  // Back to plain pixels, so that clearing covers the whole canvas whatever scale the last frame
  // left.
  ctx.setTransform(1, 0, 0, 1, 0, 0)
  ctx.clearRect(0, 0, ctx.canvas.width, ctx.canvas.height)
  ctx.setTransform(scale, 0, 0, scale, 0, 0)
  ctx.imageSmoothingEnabled = !pixel
  const paintRelics = (isBehind: boolean) =>
    drawRelicOrbit(ctx, units / 2, feet - 18, relics, pixel, seconds, isBehind)

  // The order makes the depth: relics behind, trail, hero, relics in front. The relics circle the
  // middle of the canvas and follow the jump but not the sway.
  paintRelics(true)
  leaveTrail(points, look, seconds)
  if (trail) drawTrail(ctx, trail, points, seconds, 0)
  setTrailShown(trail !== null)
  try {
    const draw = pixel ? drawHeroPixel : drawHeroVector
    const speed = phase < 0.5 ? -400 : 300
    withTemporaryLook(look, () => draw(ctx, x, feet, speed, squash, seconds, false, false, acc))
  } finally {
    // Runs even if drawing throws, so the setting doesn't stay on for heroes drawn elsewhere.
    setTrailShown(false)
  }
  paintRelics(false)
}
