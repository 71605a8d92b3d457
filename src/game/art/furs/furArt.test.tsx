/*
 * Checks fur colours from frame timing and shading to the finished texture. The modules under test
 * keep state between calls: the worn fur, the chameleon hue, and caches of palettes and textures.
 * The tests therefore set the fur and a mocked clock first, and compare with `toBe` where the same
 * cached object must come back.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { setCurrentFur } from '#game/model/furs/currentFur.ts'
import { FUR_PALETTES } from '#game/model/furs/palettes.ts'
import { chameleonHue, setChameleonHue } from './chameleon.ts'
import {
  currentFurPalette,
  facetColor,
  furFrameIndex,
  furFrameTime,
  furShade,
  patternColours,
} from './currentFurPalette.ts'
import { furPatternTexture } from './furTexture.ts'
import { ANIMATED_FUR_PATTERNS, samplePattern } from './patterns.ts'
import { wrapOnBody } from './wrapOnBody.ts'

// Without this, the next test would start with the last fur and a frozen clock.
afterEach(() => {
  setCurrentFur(null)
  vi.restoreAllMocks()
})

/**
 * `performance.now` counts in milliseconds, hence the factor of 1000.
 */
function wearAt(fur: string, seconds: number) {
  vi.spyOn(performance, 'now').mockReturnValue(1000 * seconds)
  setCurrentFur(fur)
}

test('moves a patterned fur in 192 frames that repeat every 16 seconds', () => {
  // At 12 frames per second, 0.083 s is 0.996 frames and still frame 1, while 0.084 s is 1.008 and
  // frame 2. At 16 s, 192 wraps to 0, which is frame 1 again.
  const frames = [0, 0.083, 0.084, 15.99, 16].map((seconds) => {
    wearAt('fur_h_dragon', seconds)
    return furFrameIndex()
  })
  expect(frames).toEqual([1, 1, 2, 192, 1])
  expect([furFrameTime(0), furFrameTime(192)]).toEqual([0, 191 / 12])
  wearAt('fur_jade', 5)
  expect(furFrameIndex()).toBe(0)
})

test('updates the flat shades of a patterned fur with its pattern, but keeps its accents', () => {
  wearAt('fur_h_dragon', 1)
  const palette = currentFurPalette()!
  expect(currentFurPalette()).toBe(palette)
  wearAt('fur_h_dragon', 3)
  expect(currentFurPalette()!.L).not.toBe(palette.L)
  expect(palette.O).toBe(FUR_PALETTES.get('fur_h_dragon')!.O)
  setCurrentFur('fur_sky')
  // A fur without a pattern comes back as the stored palette itself, not a copy.
  expect(currentFurPalette()).toBe(FUR_PALETTES.get('fur_sky'))
})

test('keeps every channel of a shade in range', () => {
  // The letter T leaves the colour as it is, so this tests the clamping alone: 300 becomes ff and
  // -5 becomes 00.
  expect(furShade([300, -5, 128], 'T')).toBe('#ff0080')
  // 100 + 0.55 * 155 is 185.25, which rounds to b9.
  expect(furShade([100, 100, 100], 'H')).toBe('#b9b9b9')
})

test('has a facet for every cell of a gem fur', () => {
  const prism = FUR_PALETTES.get('fur_prism')!
  expect(facetColor(prism, 0, 0)).toBe(prism.facet![0])
  expect(facetColor(prism, 33, 0)).toBeTruthy()
  expect(facetColor(FUR_PALETTES.get('fur_sky')!, 0, 0)).toBeNull()
})

test("wraps the coat around the hero's head and body", () => {
  expect(wrapOnBody(5, -21, 0)).toBeCloseTo(5.157, 3)
  // A half turn shifts the result by 37.7, or 12π, so the coat moves 12 units per radian at this
  // height.
  expect(wrapOnBody(5, -21, Math.PI)).toBeCloseTo(-32.54, 2)
  expect(wrapOnBody(5, -7, Math.PI / 2)).toBeCloseTo(-10.47, 2)
})

test.each([
  ['#ff0000', 0],
  ['#808080', 120],
  ['rgb(0, 255, 128)', 150],
  ['unknown', 150],
])('takes the hue of the chameleon fur from the sky %s', (sky, hue) => {
  setChameleonHue(sky)
  expect(chameleonHue).toBe(hue)
})

test("paints a texture only once for each frame and step of the hero's turn", () => {
  const colours = ['#3a2a24', '#1e1410', '#ff5a1e', '#ffd04a']
  const paint = (time: number, angle: number) => furPatternTexture('magma', colours, time, angle)
  const texture = paint(0.1, 0)
  expect([texture?.width, texture?.height]).toEqual([68, 100])
  // Both times fall in frame 0 at 8 frames per second, and a full turn is step 0 again.
  expect(paint(0.12, 2 * Math.PI)).toBe(texture)
  expect(paint(0.2, 0)).not.toBe(texture)
  expect(paint(0.1, 1)).not.toBe(texture)
  expect(furPatternTexture('inkwash', colours, 9, 0)).toBe(furPatternTexture('inkwash', colours, 2, 0))
  // These 48 frames fill the whole cache, so the first texture is dropped and must be painted
  // anew.
  for (let frame = 10; frame < 58; frame++) paint(frame / 8, 0)
  expect(paint(0.1, 0)).not.toBe(texture)
})

test('fills the whole coat with every pattern, and moves only the animated ones', () => {
  const patterned = [...FUR_PALETTES.values()].filter((fur) => fur.fx)
  expect(new Set(patterned.map((fur) => fur.fx)).size).toBe(57)
  for (const fur of patterned) {
    const coatAt = (time: number) => {
      const coat: number[] = []
      // Goes beyond the sprite's 17 units, because wrapping the coat around the hero yields such x
      // values.
      for (let x = -37; x <= 37; x += 1.5) {
        for (let y = -47; y <= 3; y += 1.5)
          coat.push(...samplePattern(fur.fx!, patternColours(fur), x, y, time))
      }
      return coat
    }
    const coat = coatAt(0.4)
    expect(coat.every(Number.isFinite), fur.fx).toBe(true)
    // One flat colour gives at most three different channel values.
    expect(new Set(coat).size, `${fur.fx} is plain`).toBeGreaterThan(3)
    expect(String(coatAt(15.3)) !== String(coat), `${fur.fx} moves`).toBe(ANIMATED_FUR_PATTERNS.has(fur.fx!))
  }
})

test('the ivory fur is ivory, except for a golden band that moves across it', () => {
  const colours = patternColours(FUR_PALETTES.get('fur_ivory')!)
  const isGolden = (x: number) => samplePattern('glitter', colours, x, -20, 0)[2]! < 128
  expect([-24, -12, 0, 12, 24].map(isGolden)).toEqual([false, true, false, false, false])
})
