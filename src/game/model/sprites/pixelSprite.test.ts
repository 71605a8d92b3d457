/*
 * Covers the compact sprite format and the operators' drawings that replace built-in pictures.
 * Sprites are encoded and decoded again to check colours, cropping and damaged data. The
 * replacements live in module state that outlasts a test, so the last test ends by clearing them.
 */
import { expect, test } from 'vitest'
import { setSpriteOverrides, spriteOverride, spriteOverrideKey, withoutSpriteOverrides } from './overrides.ts'
import { decodeSprite, encodeSprite, type PixelSprite } from './pixelSprite.ts'

const red = '#ff0000'
const blue = '#0000ff'
const dot = (colour: string): PixelSprite => encodeSprite([colour], 1, 1)

test('packs colours into a string and unpacks the same picture', () => {
  const sprite = encodeSprite([red, '', red, blue], 2, 2)
  expect(sprite).toEqual({ w: 2, h: 2, palette: [red, blue], data: 'a.ab' })
  expect(decodeSprite(sprite, 2, 2)).toEqual([red, '', red, blue])

  // Adding 16 gives every number two hex digits, from 10 to 4e, so these are 63 distinct valid
  // colours, one more than the palette holds. The last one falls back to the first.
  const colours = Array.from({ length: 63 }, (_, i) => `#0000${(i + 16).toString(16)}`)
  const full = encodeSprite(colours, 63, 1)
  expect(full.palette).toHaveLength(62)
  expect(decodeSprite(full, 63, 1)).toEqual([...colours.slice(0, 62), colours[0]])
})

test('crops sprites larger than the frame, and pads smaller ones with empty cells', () => {
  const small = decodeSprite(encodeSprite(Array(100).fill(red), 10, 10))
  expect(small).toHaveLength(34 * 50)
  expect(small.flatMap((colour, cell) => (colour ? [cell] : []))).toEqual(
    Array.from({ length: 100 }, (_, i) => Math.floor(i / 10) * 34 + (i % 10)),
  )
  // Column 33 is the last that fits into a frame 34 cells wide; columns 34 to 39 are dropped.
  const large = Array.from({ length: 40 * 60 }, (_, cell) => (cell % 40 === 33 ? blue : red))
  expect(decodeSprite(encodeSprite(large, 40, 60)).indexOf(blue)).toBe(33)
})

test('reads malformed cells as empty', () => {
  // `?` is no known symbol, `b` points past the one-colour palette, and the fourth cell has no
  // character at all.
  expect(decodeSprite({ w: 2, h: 2, palette: [red], data: 'a?b' }, 2, 2)).toEqual([red, '', '', ''])
  expect(decodeSprite({ w: 1, h: 1 } as PixelSprite, 1, 1)).toEqual([''])
  expect(decodeSprite(null, 1, 2)).toEqual(['', ''])
})

test('replaces pictures by key unless bypassed, and changes the cache key', () => {
  const before = spriteOverrideKey()
  setSpriteOverrides({ default: dot(red) })
  expect(spriteOverrideKey()).not.toBe(before)
  expect(spriteOverride('default')).toEqual(dot(red))
  // Object property names such as this one must not be found as drawings.
  expect(spriteOverride('constructor')).toBeNull()

  expect(() =>
    withoutSpriteOverrides(() => {
      // The inner call must restore the bypass it found, not switch it off, or the next line would
      // see the red dot.
      withoutSpriteOverrides(() => {})
      expect(spriteOverride('default')).toBeNull()
      expect(spriteOverrideKey()).toMatch(/:true$/)
      throw new Error('drawing failed')
    }),
  ).toThrow('drawing failed')
  expect(spriteOverride('default')).toEqual(dot(red))

  setSpriteOverrides(null)
  expect(spriteOverride('default')).toBeNull()
})
