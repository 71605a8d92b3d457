import { fill, line, roundedBox } from '#game/art/paint/paths.ts'
import type { Pen } from '#game/art/paint/pen.ts'
import type { Platform } from '#game/world/sim/types.ts'
import {
  anomalyMargin,
  jumpMarks,
  platformColour,
  platformCore,
  platformOpacity,
  platformShades,
} from './platformLook.ts'
import { drawGoldSparkles, drawPlatformPixel } from './platformPixel.ts'
import { drawMovingRange, drawOrbitPath, drawPlatformOverhang } from './platformTraces.ts'
import { drawWarpMarble } from './warpMarble.ts'
import { WORLD_PALETTE } from './worldPalette.ts'

export { roundedBox as roundedRectPath }

/** Everything besides the platform's own state that affects how it is drawn. */
interface PlatformScene {
  /** Added to a world y to get the y in the view. */
  cameraOffset: number
  worldWidth: number
  /** For this many more seconds, the surface of warp platforms flows faster, because a warp has just started. */
  warpFx: number
  /** The level of the card that widens moving platforms. */
  anomaly: number
}

/** Draws a platform, and its star if it has one. */
export function drawPlatform(pen: Pen, platform: Platform, scene: PlatformScene): void {
  const { ctx, pixel, time } = pen
  const y = platform.y + scene.cameraOffset
  const core = platformCore(platform)
  if (!pixel) drawOutline(pen, platform, y)
  pen.opacity = pixel ? 1 : platformOpacity(platform)
  if (platform.spent === undefined) {
    if (platform.kind === 'orbit') drawOrbitPath(ctx, platform, scene.cameraOffset, pixel)
    if (platform.kind === 'moving') drawMovingRange(ctx, platform, y, scene.worldWidth, pixel)
  }
  drawPlatformOverhang(ctx, platform, y, pixel, anomalyMargin(platform, scene.anomaly), time)
  if (pixel) {
    drawPlatformPixel(ctx, core, y, time)
    if (platform.spent === undefined) {
      pen.opacity = platformOpacity(platform)
      if (core.kind === 'warp') drawWarpMarble(ctx, core.x, y, core.w, time, scene.warpFx, true)
      if (core.kind === 'gold') drawGoldSparkles(pen, core, y)
    }
  } else drawSmoothPlatform(pen, core, y, scene)
  pen.opacity = 1
}

/**
 * Draws a white outline around a platform that was added to catch the hero, or a spreading ring around a used-up one.
 */
function drawOutline(pen: Pen, { x, w, alt, spent }: Platform, y: number): void {
  const { ctx } = pen
  if (spent !== undefined) {
    const spread = 1 - spent
    pen.opacity = 0.5 * Math.max(0, spent)
    roundedBox(ctx, x - 8 * spread, y - 4 * spread, w + 16 * spread, 10 + 8 * spread, 6)
    line(ctx, WORLD_PALETTE.accent, 2)
  } else if (alt !== undefined) {
    pen.opacity = Math.min(1, alt) * (0.9 - 0.5 * alt)
    line(roundedBox(ctx, x - 3, y - 3, w + 6, 16, 8), '#ffffff', 2)
  }
}

function drawSmoothPlatform(pen: Pen, core: Platform, y: number, { warpFx }: PlatformScene): void {
  const { ctx, time } = pen
  const { x, w, kind } = core
  const [, , , shade, rim] = platformShades(core)
  const middle = x + w / 2
  // The lighter rim, lit from above, keeps platforms visible against a sky of the same colour.
  fill(roundedBox(ctx, x, y, w, 10, 5), rim)
  fill(roundedBox(ctx, x + 1, y + 1, w - 2, 8, 4), shade)
  fill(roundedBox(ctx, x + 1, y + 1, w - 2, 6.5, 3.5), platformColour(core))
  fill(roundedBox(ctx, x + 4, y + 2, w - 8, 3, 2), 'rgba(255,255,255,.35)')

  if (kind === 'warp') drawWarpMarble(ctx, x, y, w, time, warpFx, false)
  if (kind === 'gold') {
    drawGoldGlow(pen, core, y)
    drawGoldSparkles(pen, core, y)
  }
  if (kind === 'boost') pen.shape([middle - 6, y + 9, middle, y + 1, middle + 6, y + 9], '#ffffff')
  if (core.spent !== undefined) return
  for (const mark of jumpMarks(core)) pen.blob(middle + mark, y + 5, 2.2, kind === 'orbit' ? rim : '#ffffff')
  if (core.star) drawStar(pen, middle, y - 16 + 2.5 * Math.sin(3 * time + 0.05 * core.y))
  pen.blob(x + 6, y + 5, 1.8, WORLD_PALETTE.accent)
}

/** Draws the glow of a golden platform. The glow doesn't fade with the platform. */
function drawGoldGlow({ ctx, time }: Pen, { x, w }: Platform, y: number): void {
  ctx.save()
  ctx.globalCompositeOperation = 'lighter'
  ctx.globalAlpha = 0.35 + 0.25 * Math.sin(6 * time)
  fill(roundedBox(ctx, x - 3, y - 3, w + 6, 16, 8), '#fff2a8')
  ctx.restore()
}

function drawStar(pen: Pen, x: number, y: number): void {
  pen.star(x, y, 10.5, '#a8660f')
  pen.star(x, y, 9, `rgba(255,215,90,${0.75 + 0.25 * Math.sin(5 * pen.time)})`)
  pen.star(x - 1, y - 1, 3.5, 'rgba(255,247,209,.9)')
}
