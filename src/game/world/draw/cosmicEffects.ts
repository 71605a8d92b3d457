import { line, polygon } from '#game/art/paint/paths.ts'
import { Pen } from '#game/art/paint/pen.ts'
import { positiveMod } from '#game/model/numbers.ts'
import type { CosmicEvents, CosmicReward } from '#game/world/sim/cosmicEvents.ts'
import { drawRocket, drawShield } from './pickupIcons.ts'
import { drawPickupHalo } from './pickups.ts'
import { drawPixelText, textScale } from './pixelText.ts'
import type { WorldPalette } from './worldPalette.ts'

/** Draws the reward on a platform, the wind, the hero's shield or rocket boost, and the milestone banner. */
export function drawCosmicEffects(
  ctx: CanvasRenderingContext2D,
  cosmic: CosmicEvents,
  heroX: number,
  heroY: number,
  cameraOffset: number,
  time: number,
  reducedMotion: boolean,
  palette: WorldPalette,
  withBanner = true,
  worldWidth = 360,
  pixel = false,
): void {
  const pen = new Pen(ctx, pixel, time)
  if (cosmic.reward) drawReward(pen, cosmic.reward, cameraOffset, reducedMotion, palette)
  if (cosmic.shield || cosmic.boost > 0) {
    const colour = cosmic.boost > 0 ? palette.accent : palette.primary
    drawHexagon(pen, heroX, heroY + cameraOffset - 15, colour)
    if (cosmic.boost > 0) drawFlames(pen, heroX, heroY + cameraOffset, colour, reducedMotion)
  }
  if (cosmic.wind > 0) drawWind(pen, cosmic.windDirection, palette.accent, reducedMotion)
  if (withBanner) drawMilestoneBanner(ctx, cosmic, palette, worldWidth, pixel)
}

function drawReward(
  pen: Pen,
  reward: CosmicReward,
  cameraOffset: number,
  reducedMotion: boolean,
  palette: WorldPalette,
): void {
  const { time } = pen
  const isRocket = reward.kind === 'fibre'
  const { x } = reward
  const y = reward.y + cameraOffset + (reducedMotion ? 0 : 3 * Math.sin(3 * time))
  drawPickupHalo(pen.ctx, x, y, reducedMotion ? 0 : time, pen.pixel)
  pen.opacity = 0.25
  const halo = 19 + (reducedMotion ? 0 : 2 * Math.sin(4 * time))
  pen.blob(x, y, halo, isRocket ? palette.accent : palette.primary)
  pen.opacity = 1
  if (isRocket) {
    const flame = 6 + (reducedMotion ? 0 : 2.5 * Math.sin(20 * time))
    pen.shape([x - 4, y + 11, x, y + 11 + flame, x + 4, y + 11], palette.accent)
    drawRocket(pen, x, y, { fins: palette.accent, body: palette.white, window: palette.primary })
  } else drawShield(pen, x, y, palette.primary, palette.white)
}

/** Begins a hexagonal path, to be filled or stroked. */
export function hexagonPath(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  r: number,
): CanvasRenderingContext2D {
  return polygon(ctx, hexagon(x, y, r))
}

function hexagon(x: number, y: number, radius: number): number[] {
  return Array.from({ length: 6 }, (_, corner) => (corner * Math.PI) / 3).flatMap((angle) => [
    x + radius * Math.cos(angle),
    y + radius * Math.sin(angle),
  ])
}

function drawHexagon(pen: Pen, x: number, y: number, colour: string): void {
  pen.opacity = 0.22
  pen.shape(hexagon(x, y, 30), colour)
  pen.opacity = 0.85
  if (pen.pixel) {
    const [outer, inner] = [hexagon(x, y, 31.2), hexagon(x, y, 28.8)]
    // Draws the ring as a single shape: once around its outer edge, then once around its inner edge.
    pen.shape([...outer, ...outer.slice(0, 2), ...inner, ...inner.slice(0, 2)], colour)
  } else line(hexagonPath(pen.ctx, x, y, 30), colour, 2)
  pen.opacity = 1
}

function drawFlames(pen: Pen, x: number, y: number, colour: string, reducedMotion: boolean): void {
  for (const side of [-1, 0, 1]) {
    const length = reducedMotion ? 30 : 40 + 10 * Math.sin(16 * pen.time + side)
    const middle = x + 8 * side
    const flame = (half: number, tip: number, paint: string) =>
      pen.shape(
        [middle - half, y + 10, middle + half, y + 10, middle + half / 3, tip, middle - half / 3, tip],
        paint,
      )
    flame(3, y + 10 + length, colour)
    flame(1.5, y + 10 + 0.55 * length, '#ffe9a8')
  }
}

function drawWind(pen: Pen, direction: 1 | -1, colour: string, reducedMotion: boolean): void {
  pen.opacity = 0.45
  for (let streak = 0; streak < 5; streak += 1) {
    const blown = positiveMod(45 * pen.time * direction + 75 * streak, 400) - 20
    const x = reducedMotion ? 75 * streak : blown
    pen.box(direction > 0 ? x : x - 28, 139 + 45 * streak, 28, 2, colour)
  }
  pen.opacity = 1
}

/** The banner's y position. The wave warning, which is often shown at the same time, fits below the banner. */
export const bannerTop = 92
export const bannerHeight = 50

/** Returns how far to move the banner down so that the page's controls don't cover it. */
export function bannerOffset({ controlsBottom }: { controlsBottom: number }): number {
  return Math.max(0, controlsBottom - bannerTop)
}

/** Draws the banner that announces the altitude milestone just reached. */
export function drawMilestoneBanner(
  ctx: CanvasRenderingContext2D,
  { banner, notice }: CosmicEvents,
  palette: WorldPalette,
  worldWidth = 360,
  pixel = false,
): void {
  if (banner <= 0) return
  const pen = new Pen(ctx, pixel)
  pen.opacity = banner
  pen.frame(worldWidth / 2, bannerTop, pixel ? textScale(pen, worldWidth) : 1, (bannerPen) =>
    paintBanner(bannerPen, notice, palette),
  )
  pen.opacity = 1
}

/** Paints the banner with the origin in the middle of its upper edge. */
function paintBanner(pen: Pen, notice: string, { ink, accent, white }: WorldPalette): void {
  const { ctx, pixel, box } = pen
  box(-168, 0, 336, bannerHeight, ink)
  for (const y of [0, bannerHeight - 3]) box(-168, y, 336, 3, accent)
  if (pixel) {
    // Pixel letters are wider, so the notice takes two lines.
    const lines = notice.split(' · ')
    lines.forEach((text, row) => {
      drawPixelText(pen, text, 0, 32.5 + 21 * (row - (lines.length - 1) / 2), [white], ink)
    })
    return
  }
  ctx.font = '800 17px Sora, sans-serif'
  ctx.textAlign = 'center'
  ctx.fillStyle = 'rgba(0,0,0,.6)'
  ctx.fillText(notice, 1.5, 32.5, 316)
  ctx.fillStyle = white
  ctx.fillText(notice, 0, 31, 316)
}
