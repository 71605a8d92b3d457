/*
 * Draws tiny sprites on a real canvas and compares the resulting pixels, covering frame timing and
 * the choice and offset of layers.
 */
import { expect, test } from 'vitest'
import { encodeSprite, type PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { drawSprite } from './drawSprite.ts'

const red = '#ff0000'
const blue = '#0000ff'
const green = '#00ff00'
const dot = (colour: string): PixelSprite => encodeSprite([colour], 1, 1)

test('plays the sprite itself and then its frames', () => {
  const sprite = { ...dot(red), frames: [dot(green), dot(blue)], fps: 2 }
  // At 2 frames per second each picture lasts half a second, so 1.5 gives index 3, which wraps to
  // the sprite itself. Negative times count as 0.
  const shown = [-3, 0, 0.49, 0.5, 1, 1.5].map((time) => paint(sprite, time)[0])
  expect(shown).toEqual([red, red, red, green, blue, red])
})

test('draws the back layer only behind the hero, shifted like its frame', () => {
  const wide = { ...encodeSprite([red, green], 2, 1), ox: 1 }
  // `ox` of 1 moves the sprite one cell left: red leaves the canvas and green lands in the first
  // cell.
  expect(paint(wide)).toEqual([green, ''])
  expect(paint(wide, 0, 'back')).toEqual(['', ''])
  // The back layer's own `ox` of 5 is ignored. With the frame's offset of 1, blue moves from
  // column 1 to 0.
  expect(paint({ ...wide, back: { ...encodeSprite(['', blue], 2, 1), ox: 5 } }, 0, 'back')).toEqual([
    blue,
    '',
  ])
})

/** Draws the sprite on a canvas of 2 × 1 pixels, and returns their colours. */
function paint(...[sprite, time, side]: [PixelSprite, number?, ('front' | 'back')?]): string[] {
  const canvas = document.createElement('canvas')
  canvas.width = 2
  canvas.height = 1
  const ctx = canvas.getContext('2d')!
  // An omitted time or side arrives as undefined, so `drawSprite` applies its defaults.
  drawSprite(ctx, sprite, time, side)
  const { data } = ctx.getImageData(0, 0, 2, 1)
  return [data.subarray(0, 4), data.subarray(4, 8)].map(([r, g, b, a]) =>
    a ? `#${[r, g, b].map((part) => part!.toString(16).padStart(2, '0')).join('')}` : '',
  )
}
