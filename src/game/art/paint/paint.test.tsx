/*
 * Paints on a real canvas and checks the pixels read back from it. `canvas` puts the origin at the
 * centre, and `measure` turns a drawing into its reach and its raw bytes, so that tests can
 * compare sizes or whole pictures. `getImageData` ignores the context's transform, so `opacityAt`
 * adds the 100 pixels back.
 */
import { expect, test } from 'vitest'
import { ZODIAC_SETS } from '#game/model/sets/zodiac.ts'
import { fillHeart, fillStar, type PixelPlot } from './artPrimitives.ts'
import { fireworkBurst, fireworksTrio } from './fireworks.ts'
import { zodiacGlyph, zodiacPixGlyph } from './zodiacEmblem.ts'

/** Creates a canvas of 200 × 200 pixels with the origin at its centre. */
function canvas(): CanvasRenderingContext2D {
  const element = document.createElement('canvas')
  element.width = element.height = 200
  const ctx = element.getContext('2d', { willReadFrequently: true })!
  ctx.translate(100, 100)
  return ctx
}

const opacityAt = (ctx: CanvasRenderingContext2D, x: number, y: number) =>
  ctx.getImageData(100 + x, 100 + y, 1, 1).data[3]!

/** Returns the drawing's pixels, and how far it reaches from the origin. */
function measure(draw: (ctx: CanvasRenderingContext2D) => void) {
  const ctx = canvas()
  draw(ctx)
  const { data } = ctx.getImageData(0, 0, 200, 200)
  let reach = 0
  for (let at = 0; at < 200 * 200; at++) {
    // Measures to pixel centres: column 100, row 100 lies at (0.5, 0.5), a reach of about 0.71. No
    // centre is at distance 0, so a reach of 0 means that nothing was painted.
    if (data[4 * at + 3]) reach = Math.max(reach, Math.hypot((at % 200) - 99.5, Math.floor(at / 200) - 99.5))
  }
  return { reach, picture: data.join() }
}

test('draws a star with one point up and a heart with its tip down', () => {
  const star = canvas()
  fillStar(star, 0, 0, 50, '#ff0000')
  expect([opacityAt(star, 0, -45), opacityAt(star, 0, 35), opacityAt(star, 25, 35)]).toEqual([255, 0, 255])
  const heart = canvas()
  fillHeart(heart, 0, 0, 50, '#ff0000')
  expect([opacityAt(heart, 0, 45), opacityAt(heart, 0, -30), opacityAt(heart, 20, -30)]).toEqual([
    255, 0, 255,
  ])
})

test("writes the sign on its outfit's back in the sign's colour", () => {
  const ctx = canvas()
  ctx.scale(8, 8)
  zodiacGlyph(ctx, 'zr_leo', 0)
  const { data } = ctx.getImageData(0, 0, 200, 200)
  const cells = Array.from({ length: 200 * 200 }, (_, at) => [...data.subarray(4 * at, 4 * at + 4)])
  // Takes the most opaque pixel, because antialiased edges are fainter and their colours less
  // exact.
  const [red, green, blue, alpha] = cells.reduce((most, cell) => (cell[3]! > most[3]! ? cell : most))
  // A precision of -1 accepts a difference below 5 from 216.75.
  expect(alpha).toBeCloseTo(0.85 * 255, -1)
  const leo = [0xd8, 0x20, 0x3a]
  expect([red, green, blue].every((channel, at) => Math.abs(channel! - leo[at]!) < 4)).toBe(true)
})

test('draws the emblem on zodiac outfits only', () => {
  for (const id of ['z_leo', 'hr_elf', '']) {
    expect(measure((ctx) => zodiacGlyph(ctx, id, 0)).reach).toBe(0)
    // The callback fails the test if a single cell is plotted.
    zodiacPixGlyph(() => expect.unreachable(), id)
  }
  const colours: string[] = []
  const plot: PixelPlot = (_x, _y, _w, _h, colour) => colours.push(colour)
  zodiacPixGlyph(plot, 'zr_leo')
  expect(new Set(colours)).toEqual(new Set([ZODIAC_SETS[7]!.b]))
})

test.each([false, true])(
  'lets a firework grow to its full size and go out, and varies it by its seed (pixels: %s)',
  (pixel) => {
    const burst = (phase: number, seed = 3, size = 40) =>
      measure((ctx) => fireworkBurst(ctx, 0, 0, size, phase, seed, pixel))
    const reaches = [0, 0.1, 0.3, 0.6].map((phase) => burst(phase).reach)
    // `toSorted` copies the array; sorting in place would compare it with itself.
    expect(reaches).toEqual(reaches.toSorted((a, b) => a - b))
    expect(reaches[0]).toBeLessThan(10)
    expect(reaches[3]).toBeGreaterThan(30)
    expect(burst(0.9).reach).toBeLessThan(48)
    expect(burst(1).reach).toBe(0)
    // Seeds 3 and 9 pick the same two colours, so the pictures differ only through the number of
    // rays (12 and 10) and their directions.
    expect(burst(0.4, 3).picture).not.toBe(burst(0.4, 9).picture)
  },
)

test('draws pixel fireworks in whole cells wherever they burst', () => {
  const ctx = canvas()
  ctx.scale(4, 4)
  fireworkBurst(ctx, 0.3, -0.4, 17, 0.4, 3, true)
  const colours = new Uint32Array(ctx.getImageData(0, 0, 200, 200).data.buffer)
  // Finds the top left pixel of the 4 × 4 block around a pixel: 1407 (row 7, column 7) gives 1404
  // - 600 = 804 (row 4, column 4).
  const cellCorner = (at: number) => at - (at % 4) - 200 * (Math.floor(at / 200) % 4)
  // A blank canvas would pass the next check.
  expect(colours.some(Boolean)).toBe(true)
  expect(colours.every((colour, at) => colour === colours[cellCorner(at)])).toBe(true)
})

test('shows three fireworks, each a third of a cycle later, and restores the context', () => {
  const trio = measure((ctx) => {
    ctx.globalAlpha = 0.5
    fireworksTrio(ctx, 0, false)
    expect([ctx.globalAlpha, ctx.getTransform().e]).toEqual([0.5, 100])
  })
  const bursts = measure((ctx) => {
    ctx.globalAlpha = 0.5
    // At time 0, each burst's phase is its index divided by 3 and its seed is the index itself.
    fireworkBurst(ctx, -21, -31, 17, 0, 0, false)
    fireworkBurst(ctx, 0, -49, 17, 1 / 3, 1, false)
    fireworkBurst(ctx, 21, -31, 17, 2 / 3, 2, false)
  })
  expect(trio.picture).toBe(bursts.picture)
})
