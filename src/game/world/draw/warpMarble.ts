import { ellipse, fill, line, roundedBox } from '#game/art/paint/paths.ts'
import { Pen } from '#game/art/paint/pen.ts'
import { positiveMod } from '#game/model/numbers.ts'
import { effectSeconds } from '#game/world/sim/effectSeconds.data.ts'

export const WARP_STRANDS: readonly (readonly [colour: string, width: number, opacity: number])[] = [
  ['#701a75', 2.6, 0.55],
  ['#f0abfc', 1.5, 0.8],
  ['#fdf4ff', 0.9, 0.9],
  ['#e5e7eb', 0.6, 0.7],
]

/** Draws the flowing surface of a warp platform. It flows faster at the start of a warp, while `warpFx` counts down. */
export function drawWarpMarble(
  ctx: CanvasRenderingContext2D,
  x: number,
  y: number,
  width: number,
  time: number,
  warpFx: number,
  pixel: boolean,
): void {
  const pen = new Pen(ctx, pixel, time)
  // How far the surface has flowed, at a speed of 1.1 + 9 × `warpFx`. Simply multiplying `time` by the speed would make
  // the surface jump when the speed changes.
  const flow = 1.1 * time - 4.5 * warpFx * warpFx
  if (pixel) drawInPixels(pen, x, y, width, flow)
  else drawSmooth(pen, x, y, width, flow)
  if (warpFx > 0) {
    pen.opacity = warpFx / effectSeconds.warpStart
    const growth = 1 + (effectSeconds.warpStart - warpFx) * 1.6
    drawRing(pen, x + width / 2, y + 5, Math.max(18, width / 2) * growth, 5 * growth)
  }
  pen.opacity = 1
}

function drawRing(pen: Pen, x: number, y: number, radiusX: number, radiusY: number): void {
  if (!pen.pixel) {
    line(ellipse(pen.ctx, x, y, radiusX, radiusY), '#f0abfc', 2)
    return
  }
  const dots = Math.round(2 * radiusX * pen.scale)
  for (let dot = 0; dot < dots; dot += 1) {
    const angle = (2 * Math.PI * dot) / dots
    pen.box(x + radiusX * Math.cos(angle) - 1, y + radiusY * Math.sin(angle) - 1, 2, 2, '#f0abfc')
  }
}

/** Returns how far a strand is above or below its middle line at `x`. */
function wave(x: number, strand: number, flow: number): number {
  return (
    2.1 * Math.sin(x * (0.11 + 0.035 * strand) + flow * (1.2 + 0.5 * strand) + 1.9 * strand) +
    1.5 * Math.sin(0.047 * x - flow * (0.8 + 0.3 * strand) + 4.1 * strand)
  )
}

function drawInPixels(pen: Pen, x: number, y: number, width: number, flow: number): void {
  const [left, right, top] = [x + 2, x + width - 2, y + 2]
  const step = Math.max(2, 1 / pen.scale)
  for (const [strand, [colour]] of WARP_STRANDS.slice(0, 3).entries()) {
    // During play there are only three rows of pixels for the strands. Three strands would look like noise, so skip
    // one.
    if (strand === 1 && step > 2) continue
    for (let place = left; place < right; place += step) {
      const rise = 3 + Math.round(wave(place - x, strand, flow))
      if (rise < 0 || rise > 5) continue
      pen.box(place, top + rise, Math.min(step, right - place), strand === 0 ? 2 : 1, colour)
    }
  }
  const count = Math.max(3, Math.round(width / 12))
  forEachSparkle(pen, count, right - left - 2, flow, (place, sparkleAt, light) => {
    if (light < 0.25) return
    const row = y + 1 + ((7 * sparkleAt) % 5)
    const column = left + 1 + Math.floor(place)
    if (light > 0.7) {
      pen.box(column - 1, row, 3, 1, '#fbd5ff')
      pen.box(column, row - 1, 1, 3, '#fbd5ff')
    }
    pen.box(column, row, 1, 1, '#ffffff')
  })
}

function drawSmooth(pen: Pen, x: number, y: number, width: number, flow: number): void {
  const { ctx } = pen
  const depth = ctx.createLinearGradient(0, y, 0, y + 10)
  depth.addColorStop(0, '#e879f9')
  depth.addColorStop(0.55, '#c026d3')
  depth.addColorStop(1, '#86198f')
  fill(roundedBox(ctx, x + 1, y + 1, width - 2, 8, 4), depth)
  ctx.save()
  // Clips to a rectangle: clipping to the platform's rounded corners would take much longer.
  ctx.beginPath()
  ctx.rect(x, y + 1, width, 8)
  ctx.clip()
  ctx.lineCap = 'round'
  for (const [strand, [colour, thickness, opacity]] of WARP_STRANDS.entries()) {
    pen.opacity = opacity
    ctx.beginPath()
    for (let place = 4; place < width - 3; place += 4) {
      ctx.lineTo(x + place, y + 5 + wave(place, strand, flow))
    }
    line(ctx, colour, thickness)
  }
  pen.opacity = 0.4
  fill(roundedBox(ctx, x + 4, y + 1.2, width - 8, 2, 1), '#ffffff')
  forEachSparkle(pen, Math.max(4, Math.round(width / 9)), width - 8, flow, (place, sparkleAt, light) => {
    if (light <= 0) return
    pen.opacity = light * light
    const colour = sparkleAt % 3 ? '#ffffff' : '#fbd5ff'
    pen.twinkle(x + 4 + place, y + 2.2 + ((7 * sparkleAt) % 6), 0.7 + 2.1 * light * light, colour)
  })
  ctx.restore()
}

/**
 * Calls `draw` for each of the lights that drift along the surface. Lights that reach one end reappear at the other.
 */
function forEachSparkle(
  { time }: Pen,
  count: number,
  width: number,
  flow: number,
  draw: (place: number, sparkle: number, light: number) => void,
): void {
  const range = Math.max(1, width)
  for (let at = 0; at < count; at += 1) {
    const light = Math.sin(time * (3.2 + 0.9 * (at % 4)) + 2.4 * at)
    const place = positiveMod((((53 * at) % 97) / 97) * range + flow * (5 + 3 * (at % 3)), range)
    draw(place, at, light)
  }
}
