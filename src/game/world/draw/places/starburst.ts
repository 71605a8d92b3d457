/*
 * Runs a repeating cycle computed from the time alone: `swelling` climbs from 0 to 1 and
 * `afterglow` fades just after the restart. Those two values drive the core, the shock rings, the
 * debris and the white flash, so the parts stay in step without stored state. The streaks run on
 * their own clocks and don't shake with the rest. With reduced motion, the shaking and the flash
 * are left out, while the other parts still move.
 */
import { ellipse, line } from '#game/art/paint/paths.ts'
import type { Pen } from '#game/art/paint/pen.ts'
import { drawPicture, getCachedPicture } from '#game/art/paint/picture.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { paintHaze } from '#game/world/draw/sky/haze.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'

/** Seconds from one burst to the next. */
const cycle = 16
const fadeSeconds = 0.6

/** Draws a star that swells until it bursts, again and again. */
export function drawStarburst(pen: Pen, { width, height }: Sky, reducedMotion: boolean): void {
  const { ctx, time } = pen
  const age = time % cycle
  // The cube keeps the star calm for long and then speeds it up: 0.125 after 8 seconds, 0.67 after
  // 14.
  const swelling = (age / cycle) ** 3
  const afterglow = Math.max(0, 1 - age / fadeSeconds)
  const [x, y] = [width / 2, 0.35 * height]
  drawStreaks(pen, x, y, Math.max(width, height))

  ctx.save()
  // Shaking begins when `swelling` passes 0.55, about 13 seconds in, and grows to about 6 units.
  const tremor = reducedMotion ? 0 : 14 * Math.max(0, swelling - 0.55)
  const [shakenX, shakenY] = [x + tremor * Math.sin(61 * time), y + tremor * Math.cos(47 * time)]
  // `swelling` ends near 1 and `afterglow` begins at 1, so the size is about 74 on both sides of
  // the restart and doesn't jump. It then shrinks to 14 as the afterglow fades.
  const size = 14 + 60 * Math.max(swelling, afterglow ** 2)
  drawCore(pen, shakenX, shakenY, size, swelling)
  const reach = Math.hypot(width, height)
  drawShockRings(pen, shakenX, shakenY, swelling, reach)
  drawDebris(pen, shakenX, shakenY, swelling, reach)
  // The flash builds up over roughly the last 0.8 seconds of the cycle and hands over at full
  // strength to the afterglow. Before that the first term is negative, so nothing is drawn.
  const flash = Math.max((swelling - 0.85) / 0.15, afterglow)
  if (flash > 0 && !reducedMotion) {
    pen.opacity = 0.55 * flash
    ctx.fillStyle = '#ffffff'
    ctx.fillRect(-20, -20, width + 40, height + 40)
  }
  ctx.restore()
  pen.opacity = 1
}

function drawStreaks(pen: Pen, x: number, y: number, reach: number): void {
  const step = pen.pixel ? 3 : 2
  for (let streak = 0; streak < 40; streak += 1) {
    const angle = 2 * Math.PI * seededNoise(streak, 101)
    // Each streak has its own speed and starting point, so they don't restart together. Its
    // opacity equals its progress, which makes it appear from nothing near the centre.
    const progress = (pen.time * (0.6 + seededNoise(streak, 102)) + seededNoise(streak, 103)) % 1
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
    const from = 20 + progress * reach
    const to = from + 10 + 50 * progress
    const colour = streak % 4 ? '#cfe8ff' : '#c8a6ff'
    pen.opacity = progress
    if (!pen.pixel) {
      pen.ctx.beginPath()
      pen.ctx.moveTo(x + cos * from, y + sin * from)
      pen.ctx.lineTo(x + cos * to, y + sin * to)
      line(pen.ctx, colour, 1.6)
      continue
    }
    for (let along = from; along < to; along += step) pen.box(x + cos * along, y + sin * along, 2, 2, colour)
  }
}

const coreShades = ['#3a1a78', '#7a35b0', '#d060b8', '#ffb0d0', '#fff0d8', '#ffffff'] as const

function drawCore(pen: Pen, x: number, y: number, size: number, swelling: number): void {
  pen.opacity = 0.9 - 0.25 * swelling
  if (pen.pixel) {
    // Scaling a picture would distort its dithering. So the size is rounded to a multiple of 4, and each rounded size
    // has its own picture.
    const radius = 3 * 4 * Math.round(size / 4)
    // The radius is about 3 times `size`, the same as in the smooth version below, so both styles
    // look equally large.
    drawPicture(pen, `starburst${radius}`, x, y, [radius, radius, radius, radius], (core) =>
      paintHaze(core, [radius, radius, radius, radius], coreShades, (dx, dy) => {
        return (1 - Math.hypot(dx, dy) / radius) ** 1.2
      }),
    )
    return
  }
  const radius = 110
  // The smooth core is painted at one size and stretched when drawn, so its name needs no size.
  const light = getCachedPicture(pen, 'starburst', [radius, radius, radius, radius], (core) => {
    const glow = core.ctx.createRadialGradient(0, 0, 0, 0, 0, radius)
    glow.addColorStop(0, '#ffffff')
    glow.addColorStop(0.12, '#fff2d8')
    glow.addColorStop(0.4, 'rgba(255,140,220,.65)')
    glow.addColorStop(0.7, 'rgba(140,60,200,.25)')
    glow.addColorStop(1, 'rgba(80,30,160,0)')
    core.disc(0, 0, radius, radius, glow)
  })
  if (!light) return
  pen.ctx.drawImage(light.canvas, x - 3 * size, y - 3 * size, 6 * size, 6 * size)
}

function drawShockRings(pen: Pen, x: number, y: number, swelling: number, reach: number): void {
  for (let ring = 0; ring < 5; ring += 1) {
    // Rings start one after another: the first at once, the fifth when `swelling` passes 0.72 /
    // 1.4, about 0.51. At the burst the first three are past 1 and skipped, while the last two are
    // at 0.86 and 0.68.
    const progress = 1.4 * swelling - 0.18 * ring
    if (progress <= 0 || progress >= 1) continue
    const radius = progress * reach
    const colour = ring % 2 ? '#c8a6ff' : '#fff2c8'
    // Fades in over the first fifth of the way and then out, so a ring neither pops up nor
    // vanishes abruptly.
    pen.opacity = Math.min(1, 5 * progress) * (1 - progress) * 0.55
    if (!pen.pixel) {
      line(ellipse(pen.ctx, x, y, radius), colour, 3 + 6 * (1 - progress))
      continue
    }
    // Keeps the dots about 19 units apart on large rings: a radius of 300 gives 100 dots. Small
    // rings get at least 24.
    const dots = Math.max(24, Math.round(radius / 3))
    for (let dot = 0; dot < dots; dot += 1) {
      const angle = (2 * Math.PI * dot) / dots
      pen.box(x + radius * Math.cos(angle), y + radius * Math.sin(angle), 2, 2, colour)
    }
  }
}

function drawDebris(pen: Pen, x: number, y: number, swelling: number, reach: number): void {
  const size = pen.pixel ? 2 : 3
  pen.opacity = Math.min(1, 6 * swelling) * (1 - 0.8 * swelling)
  for (let piece = 0; piece < 48; piece += 1) {
    const angle = 2 * Math.PI * seededNoise(piece, 111)
    // A piece keeps its angle and its share of `swelling`, so it flies in a straight line and
    // speeds up towards the burst. Pieces with a larger share stay ahead, which spreads the cloud
    // out.
    const distance = swelling * reach * (0.3 + 0.9 * seededNoise(piece, 112))
    const colour = piece % 3 ? '#fff2a8' : '#7fd8ff'
    pen.box(x + distance * Math.cos(angle), y + distance * Math.sin(angle), size, size, colour)
  }
}
