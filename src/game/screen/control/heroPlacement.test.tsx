/*
 * Draws the hero bareheaded and with three accessories in either art style, and checks that
 * `heroHeight` clears the tallest drawing by less than 4 units.
 */
import { expect, test } from 'vitest'
import { createRecordingCanvas } from '#game/art/paint/recordingCanvas.fixture.ts'
import { drawHeroPixel, drawHeroVector } from '#game/world/hero/hero.ts'
import { heroHeight } from './heroPlacement.ts'

test.each([true, false])('knows how high ears and hats reach (pixel art: %s)', (pixel) => {
  const draw = pixel ? drawHeroPixel : drawHeroVector
  const tops = [null, 'pass_fairy_horn', 'pass_ocean_crown', 'pass_dino'].map((accessory) => {
    const { ctx, paintedBox } = createRecordingCanvas()
    draw(ctx, 0, 0, 0, 0, 3, false, false, accessory)
    // Canvas y grows downwards, so negating the top gives the height.
    return -paintedBox()!.top
  })
  const air = heroHeight({ pixel }) - Math.max(...tops)
  expect(air).toBeGreaterThanOrEqual(0)
  expect(air).toBeLessThan(4)
})
