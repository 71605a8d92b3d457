/*
 * Checks which particles drawTrail shows, that single particles paint something and leave the
 * canvas settings as they were, and that pixel art keeps enough of each trail. The first and last
 * tests count pixels on a real canvas, while the second examines recorded calls.
 */
import { expect, onTestFinished, test } from 'vitest'
import '#game/art/sets/allSets.ts'
import { crispAlpha } from '#game/art/paint/crispAlpha.ts'
import { createRecordingCanvas } from '#game/art/paint/recordingCanvas.fixture.ts'
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { isTrailId } from '#game/model/catalog/itemIds.ts'
import { setFxMode } from '#game/model/settings/graphics.ts'
import { drawTrail, drawTrailParticle } from './drawTrail.ts'
import { nature } from './nature.ts'
import { passTrails } from './passTrails.ts'
import { seasonal } from './seasonal.ts'
import { treats } from './treats.ts'
import { wonders } from './wonders.ts'

/** Returns how many pixels a trail of golden coins paints. */
function paintedPixels(points: Parameters<typeof drawTrail>[2], now: number, thin = false): number {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = 200
  const ctx = canvas.getContext('2d', { willReadFrequently: true })!
  drawTrail(ctx, 'trail_royalcoins', points, now, 0, thin)
  // Reads each pixel as one 32-bit number. Fully transparent pixels are 0, so filter(Boolean)
  // drops them.
  return new Uint32Array(ctx.getImageData(0, 0, 200, 200).data.buffer).filter(Boolean).length
}

const at = (x: number, t: number, n: number) => ({ x, y: 100, t, n })

test('shows a particle for every place of the last 1.3 seconds', () => {
  const two = paintedPixels([at(40, 9.9, 3), at(150, 10, 6)], 10)
  expect(two).toBeGreaterThan(0)
  // A single point is not enough: drawTrail needs at least two.
  expect(paintedPixels([at(40, 10, 3)], 10)).toBe(0)
  // The first point has just reached the end of its life and the second lies in the future, so
  // both are skipped.
  expect(paintedPixels([at(40, 8.7, 3), at(150, 10.1, 6)], 10)).toBe(0)
  // Thin trails drop odd serials: 3 goes and 6 stays. With 3 and 7, nothing is left.
  expect(paintedPixels([at(40, 9.9, 3), at(150, 10, 6)], 10, true)).toBeLessThan(two)
  expect(paintedPixels([at(40, 9.9, 3), at(150, 10, 7)], 10, true)).toBe(0)
})

test('draws the particles of every trail at any age', () => {
  const faults: string[] = []
  for (const id of Object.keys({ ...passTrails, ...wonders, ...nature, ...treats, ...seasonal })) {
    for (const age of [0, 0.3, 0.6, 0.75, 0.95]) {
      const { ctx, ...canvas } = createRecordingCanvas(60, 60)
      // Some trails paint nothing for certain serials, such as paw prints, which need a multiple
      // of 4. Twelve in a row include painted ones.
      for (let serial = 0; serial < 12; serial++) {
        drawTrailParticle(ctx, id, 0, 0, 3.4, serial, 1234.5, age)
      }
      const look = `${id} at age ${age}`
      if (!canvas.paintedBox()) faults.push(`${look} is empty`)
      faults.push(...canvas.brokenCalls().map((call) => `${look}: ${call}`))
      faults.push(...Object.keys(canvas.unrestoredSettings()).map((left) => `${look} leaves ${left}`))
    }
  }
  expect(faults).toEqual([])
})

test('pixel art, which has no half-transparent pixels, keeps at least 30% of every trail', () => {
  onTestFinished(() => setFxMode('off'))
  // Particles of every kind and age, side by side.
  const points = Array.from({ length: 96 }, (_, n) => {
    return { x: 30 + 41 * (n % 12), y: 30 + 41 * Math.floor(n / 12), t: ((7 * n) % 96) / 80, n }
  })
  const visibleArea = (id: string, style: 'pixel' | 'off') => {
    // Must come before drawTrail, which reads the mode to choose its style.
    setFxMode(style)
    // On phones, a pixel of the game's pixel art is two units wide.
    const scale = style === 'pixel' ? 0.5 : 2
    const canvas = document.createElement('canvas')
    canvas.width = 520 * scale
    canvas.height = 360 * scale
    const ctx = canvas.getContext('2d', { willReadFrequently: true })!
    ctx.scale(scale, scale)
    drawTrail(ctx, id, points, 1.2, 0)
    if (style === 'pixel') crispAlpha(ctx, canvas.width, canvas.height)
    const pixels = new Uint32Array(ctx.getImageData(0, 0, canvas.width, canvas.height).data.buffer)
    // The top byte is the alpha. Dividing by scale² turns pixels into square units, so the two
    // canvas sizes can be compared.
    return pixels.filter((pixel) => pixel >>> 24 > 90).length / scale ** 2
  }
  const trails = CATALOG.map(({ id }) => id).filter((id) => isTrailId(id) && id !== 'trail_none')
  expect(trails.filter((id) => visibleArea(id, 'pixel') < 0.3 * visibleArea(id, 'off'))).toEqual([])
})
