/*
 * Paints the scenery behind a shared run, from the sky down to a field with a fence.
 * `drawShareBackdrop` collects the context, sizes and a seeded random source in one `Scene` and
 * passes it to the painters, from the farthest thing to the nearest. Positions follow the
 * picture's width and horizon, while most sizes are multiples of `unit`, so both layouts show the
 * same scenery. `skyColourAt` reads the same colour stops as the sky itself, so that text can
 * blend in with it.
 */
import { mixColor } from '#game/art/paint/colours.ts'
import { ellipse, fill, line, polygon } from '#game/art/paint/paths.ts'

type Context = CanvasRenderingContext2D

/** Draws a night sky over the farm. The same seed gives the same stars. */
export function drawShareBackdrop(
  ctx: Context,
  width: number,
  height: number,
  horizon: number,
  seed: number,
): void {
  // A picture of 1200 × 630 has a unit of 1, and one of 1080 × 1920 has 1080 / 630, about 1.71.
  const scene = { ctx, width, height, horizon, unit: Math.min(width, height) / 630, random: randomFrom(seed) }
  ctx.save()
  drawSky(scene)
  drawNebulae(scene)
  drawStars(scene)
  drawGalaxy(scene, 0.8 * width, 0.2 * horizon, 150, '#c9a2ff', '#ffd6f5', 0.4)
  drawGalaxy(scene, 0.16 * width, 0.45 * horizon, 95, '#8fd8ff', '#e0f6ff', 2.1)
  drawPlanet(scene)
  drawHill(scene, horizon, 40, '#4f8f4a', 0.5)
  drawHill(scene, horizon + 40 * scene.unit, 26, '#6fc25a', 2.2)
  drawBarn(scene)
  drawField(scene)
  drawFence(scene)
  ctx.restore()
}

interface Scene {
  ctx: Context
  width: number
  height: number
  horizon: number
  /** The scale, relative to a picture whose shorter side is 630 pixels. */
  unit: number
  /** Returns the next seeded random number. An extra call changes everything drawn after it. */
  random: () => number
}

/**
 * A linear congruential generator. The remainder keeps the state below 233280, so with a whole,
 * non-negative seed the results lie from 0 up to, but not including, 1. Seed 1 gives (9301 +
 * 49297) / 233280, about 0.251.
 */
function randomFrom(seed: number): () => number {
  let state = seed
  return () => {
    state = (state * 9301 + 49_297) % 233_280
    return state / 233_280
  }
}

type Stop = readonly [at: number, colour: string]

function withStops(gradient: CanvasGradient, stops: readonly Stop[]): CanvasGradient {
  for (const [at, colour] of stops) gradient.addColorStop(at, colour)
  return gradient
}

function drawSky({ ctx, width, height, horizon }: Scene): void {
  // Below the horizon the gradient continues with its last colour, which the hills and the field
  // then cover.
  ctx.fillStyle = withStops(ctx.createLinearGradient(0, 0, 0, horizon), skyStops)
  ctx.fillRect(0, 0, width, height)
}

const skyStops = [
  [0, '#0b0620'],
  [0.45, '#2a1257'],
  [0.8, '#7a3f9e'],
  [1, '#ffb38a'],
] as const satisfies readonly Stop[]

/** Returns the sky's colour at a height between 0 (the top) and 1 (the horizon). */
export function skyColourAt(height: number): string {
  // Finds the stops on either side of the height. For 0.3 these are 0 and 0.45, so the colours are
  // mixed at 0.3 / 0.45, about 0.67. From 1 onwards, and below 0, both searches end at the same
  // stop; the `|| 1` then avoids dividing by zero.
  const lower = skyStops.find(([at]) => at > height) ?? skyStops[3]
  const upper = skyStops.findLast(([at]) => at <= height) ?? skyStops[0]
  return mixColor(upper[1], lower[1], (height - upper[0]) / (lower[0] - upper[0] || 1))
}

function drawNebulae({ ctx, width, height, horizon, unit, random }: Scene): void {
  // Takes three random numbers per nebula. Changing the number of nebulae would therefore also
  // move all the stars.
  for (let i = 0; i < 5; i++) {
    const x = random() * width
    const y = random() * horizon * 0.7
    const radius = (120 + random() * 200) * unit
    const rgb = i % 2 ? '179,107,255' : '63,168,255'
    ctx.fillStyle = withStops(ctx.createRadialGradient(x, y, 0, x, y, radius), [
      [0, `rgba(${rgb},${i % 2 ? 0.28 : 0.24})`],
      [1, `rgba(${rgb},0)`],
    ])
    // Filling the whole picture is enough, because the gradient is transparent from its radius
    // outwards.
    ctx.fillRect(0, 0, width, height)
  }
}

/**
 * Takes five random numbers per star, in this order: opacity, colour, x, y and radius. About 15 in
 * 100 stars are yellowish.
 */
function drawStars({ ctx, width, horizon, unit, random }: Scene): void {
  for (let i = 0; i < 220; i++) {
    ctx.globalAlpha = 0.3 + random() * 0.7
    const colour = random() > 0.85 ? '#ffe9a8' : '#ffffff'
    const [x, y] = [random() * width, random() * horizon * 0.92]
    fill(ellipse(ctx, x, y, (0.6 + random() * 2) * unit), colour)
  }
  ctx.globalAlpha = 1
}

function drawGalaxy(
  { ctx, unit }: Scene,
  x: number,
  y: number,
  size: number,
  arms: string,
  core: string,
  turn: number,
): void {
  const radius = size * unit
  // The second arm is the first one turned by half a circle.
  for (const arm of [0, 1]) {
    for (let dot = 0; dot < 70; dot++) {
      const along = dot / 70
      // Dots move outwards as they turn, which forms the spiral. Dot 35 is halfway along: it is
      // turned by 2.6 radians, lies at 0.58 of the radius and has an opacity of 0.55.
      const angle = turn + arm * Math.PI + 5.2 * along
      const distance = radius * (0.08 + along)
      ctx.globalAlpha = 0.85 - 0.6 * along
      const [dotX, dotY] = [x + Math.cos(angle) * distance, y + Math.sin(angle) * distance * 0.45]
      fill(ellipse(ctx, dotX, dotY, (along < 0.3 ? 3.4 : 2.2) * unit), arms)
    }
  }
  ctx.globalAlpha = 1
  // The last stop appends `00` as the alpha value, so `core` has to be a colour with six hex
  // digits.
  const glow = withStops(ctx.createRadialGradient(x, y, 0, x, y, 0.35 * radius), [
    [0, '#ffffff'],
    [0.3, core],
    [1, `${core}00`],
  ])
  fill(ellipse(ctx, x, y, 0.35 * radius, 0.2 * radius), glow)
}

function drawPlanet({ ctx, width, horizon, unit }: Scene): void {
  const [x, y, radius] = [0.12 * width, 0.14 * horizon, 42 * unit]
  const light = withStops(ctx.createLinearGradient(x - radius, y - radius, x + radius, y + radius), [
    [0, '#ffc58a'],
    [1, '#8a4526'],
  ])
  fill(ellipse(ctx, x, y, radius), light)
  line(ellipse(ctx, x, y, 1.8 * radius, 0.45 * radius, -0.3), 'rgba(255,217,176,0.8)', 4 * unit)
}

function drawHill(
  { ctx, width, height, unit }: Scene,
  base: number,
  size: number,
  colour: string,
  phase: number,
) {
  const amplitude = size * unit
  const ridge: number[] = []
  for (let x = 0; x <= width; x += 8) {
    // The first wave completes one period across the picture, and a weaker, slightly faster one
    // makes it irregular. A positive wave raises the ridge, since y grows downwards.
    const wave = Math.sin((2 * Math.PI * x) / width + phase) + Math.sin((7 * x) / width + phase) / 4
    ridge.push(x, base - wave * amplitude)
  }
  // Joins the ridge to both bottom corners, so the hill is filled down to the picture's edge.
  fill(polygon(ctx, [0, height, ...ridge, width, height]), colour)
}

function drawBarn({ ctx, width, horizon, unit }: Scene): void {
  const [w, h] = [84 * unit, 64 * unit]
  const x = 0.06 * width
  // The barn's foot is 62 units below the horizon, just above the field, which begins at 70.
  const y = horizon + 62 * unit - h
  fill(box(ctx, x, y, w, h), '#c63a3a')
  fill(polygon(ctx, [x - 10 * unit, y, x + w / 2, y - 36 * unit, x + w + 10 * unit, y]), '#8f2525')
  const [left, right] = [x + 0.35 * w, x + 0.65 * w]
  const [top, bottom] = [y + 0.4 * h, y + h]
  fill(box(ctx, left, top, right - left, bottom - top), '#fff3e0')
  // Draws the two diagonals of the door, from each upper corner to the opposite lower one.
  for (const [from, to] of [[left, right] as const, [right, left] as const]) {
    line(polygon(ctx, [from, top, to, bottom], false), '#c63a3a', 4 * unit)
  }
}

function drawField({ ctx, width, height, horizon, unit }: Scene): void {
  const top = horizon + 70 * unit
  fill(box(ctx, 0, top, width, height - top), '#7a4a2a')
  for (let row = 0; row < 8; row++) {
    const y = top + (18 + 34 * row) * unit
    // A flat picture has room for fewer than eight rows, so this stops at the first one below the
    // edge.
    if (y > height) return
    fill(box(ctx, 0, y + 12 * unit, width, 6 * unit), '#5e3820')
    // Odd rows start 28 units further right, half the spacing of 56, so the carrots are staggered.
    for (let x = (row % 2 ? 42 : 14) * unit; x < width; x += 56 * unit) drawCarrot(ctx, x, y, unit)
  }
}

function drawCarrot(ctx: Context, x: number, y: number, unit: number): void {
  const shoulders = y + 8 * unit
  fill(polygon(ctx, [x - 6 * unit, shoulders, x + 6 * unit, shoulders, x, y + 20 * unit]), '#ff8a2a')
  for (const side of [-1, 1]) {
    fill(ellipse(ctx, x + 4 * side * unit, y + 2 * unit, 3 * unit, 8 * unit, 0.4 * side), '#3fbf5c')
  }
}

function drawFence({ ctx, width, horizon, unit }: Scene): void {
  // Equals the top of the field. The posts reach 2 units below it, so no gap shows.
  const foot = horizon + 70 * unit
  for (let x = 0; x < width; x += 40 * unit) {
    fill(box(ctx, x, foot - 34 * unit, 8 * unit, 36 * unit), '#fff1d6')
  }
  for (const rail of [26, 12]) fill(box(ctx, 0, foot - rail * unit, width, 6 * unit), '#fff1d6')
}

function box(ctx: Context, x: number, y: number, width: number, height: number): Context {
  ctx.beginPath()
  ctx.rect(x, y, width, height)
  return ctx
}
