/*
 * Checks the hero and his accessories mostly by reading back pixels: single cells of the sprite,
 * whole pictures compared as strings, or counts of dark pixels. The look, the facing angle, the
 * sprite overrides and the studio's trial item are shared by the whole page, so tests set them
 * before drawing and `afterEach` puts them back.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { drawOutfitHatCached } from '#game/art/outfits/outfitHat.ts'
import { setCurrentSkin } from '#game/model/catalog/skins.ts'
import { setCurrentFur } from '#game/model/furs/currentFur.ts'
import { setFacingAngle } from '#game/model/sets/facing.ts'
import { setSpriteOverrides } from '#game/model/sprites/overrides.ts'
import { encodeSprite } from '#game/model/sprites/pixelSprite.ts'
import { accessoryPlacement, drawAccessoryLayer } from './accessoryLayer.ts'
import { drawAccessory } from './drawAccessory.ts'
import { drawHeroPixel, drawHeroVector } from './hero.ts'
import { heroSpinAngle } from './heroPose.ts'
import { buildHeroSprite } from './heroSprite.ts'
import { STUDIO_TRY_ID, setStudioTry } from './studioTry.ts'

afterEach(() => {
  setCurrentSkin(null)
  setCurrentFur(null)
  setFacingAngle(0)
  setSpriteOverrides(null)
  setStudioTry(null)
  vi.restoreAllMocks()
})

/** Creates a canvas with four pixels per unit. */
function stage(): CanvasRenderingContext2D {
  const canvas = document.createElement('canvas')
  canvas.width = canvas.height = 480
  const ctx = canvas.getContext('2d', { willReadFrequently: true })!
  ctx.scale(4, 4)
  return ctx
}

/**
 * Packs each pixel into one number, so two strings are equal only if all pixels are. A fully
 * transparent canvas gives nothing but zeros.
 */
const pictureOf = (ctx: CanvasRenderingContext2D) =>
  new Uint32Array(ctx.getImageData(0, 0, ctx.canvas.width, ctx.canvas.height).data.buffer).join()

/** Returns the colour of one cell of the sprite. `x` and `y` are relative to the hero's feet. */
function spriteColour(part: string, x: number, y: number, expression: 0 | 2 = 0): string {
  // The feet are at column 17, row 47 of the sprite, so (-17, -47) is its top left cell. A
  // transparent cell gives an empty string.
  const ctx = buildHeroSprite(expression, 1, part).getContext('2d')!
  const [red, green, blue, alpha] = ctx.getImageData(x + 17, y + 47, 1, 1).data
  return alpha ? `#${[red, green, blue].map((part) => part!.toString(16).padStart(2, '0')).join('')}` : ''
}

test("colours the pixel sprite to match the hero's fur and skin", () => {
  expect([spriteColour('all', -7, -24), spriteColour('all', -3, -17)]).toEqual(['#ffffff', '#6a2228'])
  const cream = spriteColour('base', 0, -21)
  setCurrentSkin('r_imperial')
  // The skin leaves this cell alone; only the fur below recolours it.
  expect(spriteColour('base', 0, -21)).toBe(cream)
  setCurrentFur('fur_electric')
  expect(spriteColour('base', 0, -21)).toBe('#3ab0ff')
  expect([spriteColour('earL', -5, -36), spriteColour('earLB', -5, -36)]).toEqual(['#e0866c', '#3ab0ff'])
  // `toBe` compares identity: the same arguments and look must return the very same canvas, not an
  // equal copy.
  expect(buildHeroSprite(0, 1, 'base')).toBe(buildHeroSprite(0, 1, 'base'))
})

test('a dark rim keeps the pixel hero visible against a white sky, at any size', () => {
  for (const scale of [0.46, 1.2, 2]) {
    const { canvas } = stage()
    const ctx = canvas.getContext('2d')!
    // Replaces the stage's scale of 4, so that the hero is drawn at exactly this scale with his
    // origin at (240, 300).
    ctx.setTransform(scale, 0, 0, scale, 240, 300)
    drawHeroPixel(ctx, 0, 0, 0, 0, 1, false, false, null)
    const { data } = ctx.getImageData(0, 0, 480, 480)
    for (let row = 0; row < 480; row += 1) {
      const cells = Array.from({ length: 480 }, (_, column) => 4 * (480 * row + column))
      const seen = cells.filter((at) => data[at + 3]! > 0)
      // The first and last visible pixels of a row are the hero's outer edge there, and their red
      // value must be low. Rows without any visible pixel have neither and are skipped.
      for (const at of [seen[0], seen.at(-1)]) if (at !== undefined) expect(data[at]).toBeLessThan(60)
    }
  }
})

test("shows an operator's picture of the hero as soon as it arrives", () => {
  const plain = spriteColour('base', -17, -47)
  // A sprite of one cell covers just the top left corner, which is empty in the built-in picture.
  // The second reading turns red only if the earlier sprite isn't reused.
  setSpriteOverrides({ default: encodeSprite(['#ff0000'], 1, 1) })
  expect([plain, spriteColour('base', -17, -47)]).toEqual(['', '#ff0000'])
})

// Keys left out of a row aren't compared. The jetpack's `x` is -9 * sin(π), which floating point
// makes a tiny number other than 0. The skateboard seen edge-on has a cosine of about 0, so its
// width stops at the minimum of 0.3.
test.each([
  ['halo', 2, 'back', { visible: true, x: 0, scale: 1 }],
  ['jetpack', Math.PI, 'back', { visible: true, scale: 1 }],
  ['teddy', Math.PI, 'front', { visible: false }],
  ['skateboard', Math.PI / 2, 'front', { visible: true, x: 0, scale: 0.3 }],
  ['crown', Math.PI, 'front', { visible: true, x: 0, scale: 1 }],
  ['h_windup', Math.PI, 'back', { visible: true, scale: -1 }],
] as const)('places %s after a turn of %f on the %s layer', (id, angle, layer, placement) => {
  expect(accessoryPlacement(id, angle, layer)).toMatchObject(placement)
})

test.each([
  ['vector', drawHeroVector],
  ['pixel', drawHeroPixel],
] as const)(
  'draws the %s hero in his current look from every side, and leaves the canvas state unchanged',
  (_, draw) => {
    const look = (angle: number, accessory: string | null = null, vy = 0) => {
      const ctx = stage()
      setFacingAngle(angle)
      draw(ctx, 60, 100, vy, 0, 1, false, false, accessory)
      const { a, e } = ctx.getTransform()
      // The stage's own scale of 4 without any offset must be back, or whatever is drawn next
      // would be misplaced.
      expect([a, e, ctx.globalAlpha, ctx.imageSmoothingEnabled]).toEqual([4, 0, 1, true])
      return pictureOf(ctx)
    }
    const plain = look(0)
    const turned = [look(1), look(Math.PI)]
    setCurrentSkin('r_imperial')
    const pictures = [plain, ...turned, look(0), look(Math.PI), look(0, 'jetpack'), look(0, 'jetpack', -600)]
    // The set drops duplicates, so its size matches only if all the pictures differ. A cached
    // picture wrongly reused after a change of skin, angle, accessory or speed would show up here.
    expect(new Set(pictures).size).toBe(pictures.length)
  },
)

test('draws an accessory on its own layer, and nothing for an unknown id', () => {
  const painted = (id: string, layer: 'back' | 'front', pixel = false) => {
    const ctx = stage()
    ctx.translate(60, 100)
    drawAccessory(ctx, id, layer, 0, 0, pixel)
    // Any digit other than 0 means that at least one pixel isn't transparent.
    return /[1-9]/.test(pictureOf(ctx))
  }
  expect([painted('jetpack', 'back'), painted('jetpack', 'front')]).toEqual([true, false])
  // Every plain object inherits a property called `constructor`, so a lookup in one would find
  // something for that id. The studio's id draws nothing until an item is set.
  expect([painted('constructor', 'front'), painted('', 'front'), painted(STUDIO_TRY_ID, 'front')]).toEqual([
    false,
    false,
    false,
  ])
  setStudioTry({ id: 'x', name: 'x', art: encodeSprite(['#ff0000'], 1, 1) })
  expect([painted(STUDIO_TRY_ID, 'front'), painted(STUDIO_TRY_ID, 'back')]).toEqual([true, false])
  setSpriteOverrides({ 'item:teddy': encodeSprite(['#ff0000'], 1, 1) })
  expect(painted('teddy', 'front', true)).toBe(true)
})

test('hats keep their colours while he turns, instead of turning black', () => {
  const outfits = ['pass_ocean', 'pass_fairy']
  for (const hat of ['cap', 'crown', 'visor', ...outfits]) {
    const [front, back] = [0, Math.PI].map((angle) => {
      const ctx = stage()
      ctx.translate(60, 90)
      setFacingAngle(angle)
      if (outfits.includes(hat)) drawOutfitHatCached(ctx, hat, 0, 0, false)
      else drawAccessoryLayer(ctx, hat, 'front', false, () => {})
      const { data } = ctx.getImageData(0, 0, 480, 480)
      // Counts nearly opaque pixels whose channels add up to less than 150. The accessory outline
      // #16303a adds up to 22 + 48 + 58 = 128 and is dark too, so the back is compared with the
      // front instead of with zero.
      const isDark = (at: number) => data[at + 3]! > 200 && data[at]! + data[at + 1]! + data[at + 2]! < 150
      return Array.from({ length: 480 * 480 }, (_, pixel) => 4 * pixel).filter(isDark).length
    })
    expect(back, hat).toBeLessThanOrEqual(front!)
  }
})

test('eases out of a spin and ends where it began', () => {
  // Both ends give 0. At the midpoint, 0.275, the angle is three quarters of a full turn, where an
  // even pace would give half: 1 - 0.5² = 0.75, times 2π is 1.5π.
  expect([heroSpinAngle(0.55, 2), heroSpinAngle(0, 2), heroSpinAngle(0.275, 1)]).toEqual([
    0,
    0,
    1.5 * Math.PI,
  ])
})
