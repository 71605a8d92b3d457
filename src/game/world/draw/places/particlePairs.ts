import type { Pen } from '#game/art/paint/pen.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { parallaxWrap } from '#game/world/draw/parallax.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'
import { drawRing } from './dots.ts'

/** Draws pairs of particles that move apart, meet again and vanish in a flash, over spreading waves. */
export function drawParticlePairs(pen: Pen, { width, height, cameraOffset }: Sky): void {
  for (let pair = 0; pair < 14; pair += 1) {
    const phase = (0.5 * pen.time + seededNoise(pair, 231)) % 1
    const x = width * seededNoise(pair, 232)
    const parallax = 0.08 + 0.05 * (pair % 3)
    const y = parallaxWrap(height * seededNoise(pair, 233), cameraOffset, parallax, height)
    const apart = 14 * Math.sin(phase * Math.PI)
    pen.opacity = 0.9
    pen.box(x - apart, y, 3, 3, '#7fffe0')
    pen.box(x + apart, y, 3, 3, '#ff5fd8')
    pen.opacity = 1
    if (phase > 0.92) drawRing(pen, x, y, { radii: [8, 8], dots: 10, colour: '#ffffff' })
  }
  for (let wave = 0; wave < 3; wave += 1) {
    const radius = (40 * pen.time + 120 * wave) % 360
    // The wave fades as it spreads, so that it is invisible when it restarts.
    pen.opacity = 0.4 * (1 - radius / 360)
    const radii = [radius + 20, 0.6 * radius + 12] as const
    drawRing(pen, width / 2, height / 2, { radii, dots: 60, colour: '#5b8cff' })
  }
  pen.opacity = 1
}
