import { positiveMod } from '#game/model/rawData.ts'
import type { Platform } from '#game/world/sim/types.ts'
import { Pen } from './pen.ts'
import { platformColour, platformCore } from './platformLook.ts'

const sides = [-1, 1] as const

/** Shows how far a platform carries the hero beyond its solid part, by `extra` more on each side. */
export function drawPlatformOverhang(
  ctx: CanvasRenderingContext2D,
  platform: Platform,
  y: number,
  pixel: boolean,
  extra = 0,
  time = 0,
): void {
  const core = platformCore(platform)
  const reach = (platform.w - core.w) / 2 + extra
  if (reach < 1) return
  const pen = new Pen(ctx, pixel, time)
  const colour = platformColour(platform)
  const left = core.x - reach
  const width = core.w + 2 * reach
  ctx.save()
  pen.opacity = 0.26
  if (pixel) pen.box(left, y, width, 10, colour)
  else {
    ctx.beginPath()
    ctx.roundRect(left, y, width, 10, 5)
    ctx.fillStyle = colour
    ctx.fill()
    ctx.clip()
  }
  for (const side of sides) {
    const edge = side < 0 ? core.x : core.x + core.w
    for (const strand of [0, 1]) drawStrand(pen, edge, side, reach, strand, y, colour)
  }
  ctx.restore()
}

/** A wave that runs out over the overhang, and a light that travels along it. */
function drawStrand(
  pen: Pen,
  edge: number,
  side: 1 | -1,
  reach: number,
  strand: number,
  y: number,
  colour: string,
): void {
  const { ctx, time, pixel } = pen
  const heightAt = (distance: number) =>
    y + 3 + 4 * strand + 1.5 * Math.sin(0.33 * distance - 4 * time + 2 * strand)
  pen.opacity = 0.65
  if (pixel) {
    for (let distance = 0; distance < reach; distance += 2) {
      const length = Math.min(2, reach - distance)
      const from = edge + side * distance
      pen.box(side < 0 ? from - length : from, heightAt(distance) - 0.5, length, 1, colour)
    }
  } else {
    ctx.beginPath()
    for (let distance = 0; distance <= reach; distance += 1)
      ctx.lineTo(edge + side * distance, heightAt(distance))
    ctx.strokeStyle = colour
    ctx.lineWidth = 1.2
    ctx.stroke()
  }
  pen.opacity = 0.9
  const travelled = positiveMod(12 * time + (strand * reach) / 2, reach)
  const size = pixel ? 1 : 1.4
  pen.box(edge + side * travelled - size / 2, y + 4 + 2 * strand, size, 1.4, colour)
}

/** The circle on which an orbit platform travels. */
export function drawOrbitPath(
  ctx: CanvasRenderingContext2D,
  { x, w, ox, oy, rx = 54, ry = 32 }: Platform,
  cameraOffset: number,
  pixel: boolean,
): void {
  if (oy === undefined) return
  const pen = new Pen(ctx, pixel)
  pen.opacity = 0.35
  for (let dot = 0; dot < 18; dot += 1) {
    const angle = (2 * Math.PI * dot) / 18
    const middle = (ox ?? x) + w / 2
    drawDot(pen, middle + rx * Math.cos(angle), oy + cameraOffset + 5 + ry * Math.sin(angle), '#e2e8f0')
  }
  pen.opacity = 1
}

/** How far a moving platform travels. */
export function drawMovingRange(
  ctx: CanvasRenderingContext2D,
  platform: Platform,
  y: number,
  worldWidth: number,
  pixel: boolean,
): void {
  const { x, w, ox: home = x, range = 70 } = platform
  const pen = new Pen(ctx, pixel)
  pen.opacity = 0.45
  const end = Math.min(worldWidth - 4, home + w + range) - 2
  for (let dot = Math.max(4, home - range) + 2; dot <= end; dot += 8) {
    drawDot(pen, dot, y + 5, platformColour(platform))
  }
  pen.opacity = 1
}

function drawDot(pen: Pen, x: number, y: number, colour: string): void {
  if (pen.pixel) pen.box(x - 0.5, y - 0.5, 1, 1, colour)
  else pen.blob(x, y, 1.2, colour)
}
