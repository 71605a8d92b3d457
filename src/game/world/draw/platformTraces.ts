/*
 * Draws the faint traces around platforms: the landing margin beside the solid part, the loop of
 * an orbiting platform and the span of a moving one. The margin is a translucent band with two
 * waves and two travelling dots on each side, all placed through the same strand iterator. The
 * loop and the span become lists of dots that share one drawing routine. The exported functions
 * create their own pens, whose opacity goes back to 1 after drawing.
 */
import { fill, line, roundedBox } from '#game/art/paint/paths.ts'
import { Pen } from '#game/art/paint/pen.ts'
import { positiveMod } from '#game/model/numbers.ts'
import type { Platform } from '#game/world/sim/types.ts'
import { platformColour, platformCore } from './platformLook.ts'

/**
 * Shows how far beyond a platform's solid part the hero can still land. `extra` is added to this distance on each side.
 */
export function drawPlatformOverhang(
  ctx: CanvasRenderingContext2D,
  platform: Platform,
  y: number,
  pixel: boolean,
  extra = 0,
  time = 0,
): void {
  const core = platformCore(platform)
  // A platform 72 wide with a core of 40 gives 16 on each side, plus `extra`.
  const reach = (platform.w - core.w) / 2 + extra
  if (reach < 1) return
  const pen = new Pen(ctx, pixel, time)
  const colour = platformColour(platform)
  const left = core.x - reach
  const width = core.w + 2 * reach
  pen.opacity = 0.26
  if (pixel) pen.box(left, y, width, 10, colour)
  else fill(roundedBox(ctx, left, y, width, 10, 5), colour)
  pen.opacity = 0.65
  if (pixel)
    forEachStrand(core, (edge, side, strand) => drawDottedStrand(pen, edge, side, reach, strand, y, colour))
  else {
    ctx.beginPath()
    forEachStrand(core, (edge, side, strand) => {
      // End the line just before the platform's rounded corners.
      for (let distance = 0; distance <= reach - 1.5; distance += 1) {
        const height = y + strandHeight(distance, strand, time)
        if (distance === 0) ctx.moveTo(edge, height)
        else ctx.lineTo(edge + side * distance, height)
      }
    })
    line(ctx, colour, 1.2)
  }
  pen.opacity = 0.9
  const size = pixel ? 1 : 1.4
  forEachStrand(core, (edge, side, strand) => {
    // The second dot runs half a reach ahead: with a reach of 16 at time 1, the dots are 12 and 4
    // units out.
    const travelled = positiveMod(12 * time + (strand * reach) / 2, reach)
    pen.box(edge + side * travelled - size / 2, y + 4 + 2 * strand, size, 1.4, colour)
  })
  pen.opacity = 1
}

/** Calls `draw` for each of the four waves beside a platform: two on each side, running outwards. */
function forEachStrand({ x, w }: Platform, draw: (edge: number, side: 1 | -1, strand: number) => void): void {
  for (const strand of [0, 1]) {
    draw(x, -1, strand)
    draw(x + w, 1, strand)
  }
}

function strandHeight(distance: number, strand: number, time: number): number {
  // The strands swing between 1.5 and 4.5 and between 5.5 and 8.5, so they never cross and stay
  // within the band's height of 10.
  return 3 + 4 * strand + 1.5 * Math.sin(0.33 * distance - 4 * time + 2 * strand)
}

function drawDottedStrand(
  pen: Pen,
  edge: number,
  side: 1 | -1,
  reach: number,
  strand: number,
  y: number,
  colour: string,
): void {
  for (let distance = 0; distance < reach; distance += 2) {
    // Shortens the last dash so that it ends at the reach: 5 units become 2, 2 and 1.
    const length = Math.min(2, reach - distance)
    const from = edge + side * distance
    const height = y + strandHeight(distance, strand, pen.time)
    // A box extends to the right of its x, so dashes on the left side start one length further
    // out.
    pen.box(side < 0 ? from - length : from, height - 0.5, length, 1, colour)
  }
}

/** Draws the path of an orbit platform. */
export function drawOrbitPath(
  ctx: CanvasRenderingContext2D,
  { x, w, ox, oy, rx = 54, ry = 32 }: Platform,
  cameraOffset: number,
  pixel: boolean,
): void {
  if (oy === undefined) return
  const middle = (ox ?? x) + w / 2
  const angles = Array.from({ length: 18 }, (_, dot) => (2 * Math.PI * dot) / 18)
  const dots = angles.map(
    (angle) => [middle + rx * Math.cos(angle), oy + cameraOffset + 5 + ry * Math.sin(angle)] as const,
  )
  drawDots(new Pen(ctx, pixel), dots, '#e2e8f0', 0.35)
}

/** Draws the range of a moving platform. */
export function drawMovingRange(
  ctx: CanvasRenderingContext2D,
  platform: Platform,
  y: number,
  worldWidth: number,
  pixel: boolean,
): void {
  const { x, w, ox: home = x, range = 70 } = platform
  // With a world width of 360, home 100, width 72 and range 70, the dots run from 32 to 240 in
  // steps of 8.
  const end = Math.min(worldWidth - 4, home + w + range) - 2
  const dots: [number, number][] = []
  for (let dot = Math.max(4, home - range) + 2; dot <= end; dot += 8) dots.push([dot, y + 5])
  drawDots(new Pen(ctx, pixel), dots, platformColour(platform), 0.45)
}

function drawDots(
  pen: Pen,
  dots: readonly (readonly [x: number, y: number])[],
  colour: string,
  opacity: number,
): void {
  const { ctx, pixel } = pen
  pen.opacity = opacity
  if (pixel) for (const [x, y] of dots) pen.box(x - 0.5, y - 0.5, 1, 1, colour)
  else {
    // Uses a single path, because filling each dot separately takes much longer.
    ctx.beginPath()
    for (const [x, y] of dots) {
      // Moves to where the arc starts. Otherwise the path would connect the dots, and the fill
      // would spread between them.
      ctx.moveTo(x + 1.2, y)
      ctx.arc(x, y, 1.2, 0, 2 * Math.PI)
    }
    fill(ctx, colour)
  }
  pen.opacity = 1
}
