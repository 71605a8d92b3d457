/*
 * Paints a tilted spiral disc with two jets, then scatters six flickering stars over the sky. The
 * disc comes from a function that gives paintHaze a brightness for each offset from the centre,
 * worked out in the galaxy's own tilted and flattened axes. The jets use the same tilt, so a
 * change to `lean` turns both together.
 */
import type { Pen } from '#game/art/paint/pen.ts'
import { seededNoise } from '#game/art/paint/seededNoise.ts'
import { drawLandmark } from '#game/world/draw/landmark.ts'
import { drawWrapped, landmarkY, parallaxWrap } from '#game/world/draw/parallax.ts'
import { cloudNoise, paintHaze } from '#game/world/draw/sky/haze.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'

const place = { altitude: 6450, place: 0.35, factor: 0.04, above: 200, below: 300 }

/** Draws a galaxy seen at an angle, with jets of light shooting out of its core. */
export function drawGalaxy(pen: Pen, { width, height, cameraOffset }: Sky): void {
  const y = landmarkY(place, cameraOffset, height)
  drawLandmark(pen, 'galaxy', 0.3 * width, y, [130, 78, 130, 78], paintGalaxy)
  for (let star = 0; star < 6; star += 1) {
    const x = width * seededNoise(star, 81)
    const place = parallaxWrap(height * seededNoise(star, 82), cameraOffset, 0.14, height)
    // The sine exceeds 0.6 for about 30% of each period, so a star is mostly dim with short
    // flares, and a higher index flares more often.
    const isLit = Math.sin(pen.time * (3 + star) + star) > 0.6
    pen.opacity = isLit ? 1 : 0.3
    const ray = isLit ? 6.5 : 1.5
    drawWrapped(place, ray, height, (top) => pen.twinkle(x, top, ray, star % 2 ? '#7fd8ff' : '#ffd27a'))
  }
  pen.opacity = 1
}

/** The galaxy's height as a fraction of its width. `lean` is its tilt in radians. */
const flatness = 0.34
const lean = -0.22

function paintGalaxy(pen: Pen): void {
  const shades = ['#2a0f5a', '#5b2a9a', '#a04ad0', '#ff9ad8', '#fff2c8']
  const [cos, sin] = [Math.cos(lean), Math.sin(lean)]
  paintHaze(pen, [130, 78, 130, 78], shades, (dx, dy) => {
    // Rotates the offset onto the galaxy's axes and scales it, so that the rim is at distance 1:
    // 122 units along the disc and about 41 across it.
    const across = (dx * cos + dy * sin) / 122
    const down = (dy * cos - dx * sin) / (122 * flatness)
    const distance = Math.hypot(across, down)
    if (distance > 1) return 0
    // The logarithm winds the arms more tightly towards the core. Adding 0.09 keeps it finite at
    // the centre.
    const turn = Math.atan2(down, across) - 4.2 * Math.log(distance + 0.09)
    // Doubling the angle gives two opposite arms and hides the jump of atan2 from pi to -pi.
    const arms = 0.5 + 0.5 * Math.cos(2 * turn)
    const dust = cloudNoise(across * 4 + 9, down * 4 + 9, 2)
    const core = Math.exp(-((distance / 0.2) ** 2))
    return (1 - distance) * (0.2 + 0.75 * arms * dust * 1.5) + 0.75 * core
  })
  const jet = (side: number, length: number, half: number, light: number) => {
    pen.opacity = light
    // The tip lies at a right angle to the disc's long axis.
    const tip = [side * length * -sin, side * length * cos] as const
    pen.shape([-half * cos, -half * sin, ...tip, half * cos, half * sin], '#fff2ff')
  }
  for (const side of [-1, 1]) {
    jet(side, 72, 3.4, 0.2)
    jet(side, 62, 1.6, 0.6)
  }
  pen.opacity = 1
}
