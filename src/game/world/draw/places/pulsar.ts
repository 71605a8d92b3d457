/*
 * Draws a still glow, then four expanding rings whose size and opacity both follow from one phase,
 * and last a throbbing core on top.
 */
import type { Pen } from '#game/art/paint/pen.ts'
import { paintGlow } from '#game/world/draw/glow.ts'
import { drawLandmark } from '#game/world/draw/landmark.ts'
import { landmarkY } from '#game/world/draw/parallax.ts'
import type { Sky } from '#game/world/draw/sky/skyView.ts'
import { drawRing } from './dots.ts'

const place = { altitude: 24_550, place: 0.35, factor: 0.02, above: 100, below: 100 }
const colours = ['#ff7a3c', '#ffd84a', '#ff5fa8', '#7fd8ff'] as const

/** Draws a star that sends rings of light across the whole sky. */
export function drawPulsar(pen: Pen, { width, height, cameraOffset }: Sky): void {
  const [x, y] = [width / 2, landmarkY(place, cameraOffset, height)]
  drawLandmark(pen, 'pulsar', x, y, [90, 90, 90, 90], (glow) => paintGlow(glow, 90, 90, '#ff8a6a'))
  colours.forEach((colour, ring) => {
    // The rings are a quarter of a cycle apart, and a cycle lasts 1 / 0.15, about 6.7 seconds. A
    // ring has faded to nothing when it restarts at the centre.
    const phase = (0.15 * pen.time + ring / 4) % 1
    const radius = 10 + 0.6 * phase * Math.max(width, height)
    pen.opacity = (1 - phase) * 0.8
    // Larger rings get more dots, which limits how far the gaps widen.
    const dots = 40 + Math.round(radius / 4)
    drawRing(pen, x, y, { radii: [radius, 0.8 * radius], dots, colour, angle: ring })
  })
  pen.opacity = 1
  pen.blob(x, y, 5 + 1.5 * Math.sin(6 * pen.time), '#ffffff')
}
