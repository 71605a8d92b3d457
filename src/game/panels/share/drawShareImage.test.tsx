/*
 * Renders the pictures in a real canvas and checks their size, their texts and that the sky stays
 * the same from run to run. It also checks that drawing the hero in another look leaves the
 * current skin untouched, even if the drawing fails midway.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { copyAppearance } from '#game/model/appearance.ts'
import { currentSkin, setCurrentSkin } from '#game/model/catalog/skins.ts'
import { formatRunTime, renderStoryImage, renderWideImage } from './drawShareImage.ts'
import { renderLookSnapshot } from './lookSnapshot.ts'

// The current skin is shared module state and would otherwise leak into the next test.
afterEach(() => {
  vi.restoreAllMocks()
  setCurrentSkin(null)
})

const stats = {
  height: 812,
  platforms: 610,
  carrots: 123_456,
  perfects: 150,
  mult: 1,
  score: 9200,
  time: 75,
  bestStreak: 0,
}

test.each([
  [renderStoryImage, 1080, 1920],
  [renderWideImage, 1200, 630],
])('paints the run over the same sky every time', async (render, width, height) => {
  // The spy records the texts but still paints them, so the pixels can be compared as well.
  const write = vi.spyOn(CanvasRenderingContext2D.prototype, 'fillText')
  const first = await createImageBitmap((await render(stats, 'pt', 3))!)
  expect([first.width, first.height]).toEqual([width, height])
  const written = write.mock.calls.map(([text]) => text)
  expect(written).toEqual(expect.arrayContaining(['812 m', '9.200 pontos', '123456', '1m 15s', '#3']))

  // Forgets the first picture's texts, whose `#3` would make the next check fail.
  write.mockClear()
  const second = await createImageBitmap((await render({ ...stats, height: 9 }, 'en'))!)
  expect(write.mock.calls.some(([text]) => text.startsWith('#'))).toBe(false)
  expect(readTopPixels(second)).toEqual(readTopPixels(first))
})

/** Returns the top of the picture, which contains no text. */
function readTopPixels(picture: ImageBitmap): Uint8ClampedArray {
  // The canvas is only 40 pixels high, which cuts off everything below the sky's top.
  const context = new OffscreenCanvas(picture.width, 40).getContext('2d')!
  context.drawImage(picture, 0, 0)
  return context.getImageData(0, 0, picture.width, 40).data
}

test('draws the hero as he was in the run, and does not change the one on the page', () => {
  setCurrentSkin('celestial')
  const snapshot = (look: object) => renderLookSnapshot(240, { ...copyAppearance(), ...look })!
  const plain = snapshot({})
  const dressed = snapshot({ skin: 'r_cyber', accessory: 'bow_blue' })
  // A pixel-art style uses its fixed canvas of 30 pixels, whatever size is requested.
  expect([plain.width, snapshot({ style: 'crt' }).width]).toEqual([240, 30])
  expect(plain.toDataURL()).not.toBe(dressed.toDataURL())
  expect(currentSkin()?.id).toBe('celestial')
  // `scale` is called after the look has been swapped, so the error strikes while the temporary
  // skin is set.
  vi.spyOn(CanvasRenderingContext2D.prototype, 'scale').mockImplementation(() => {
    throw new Error('lost context')
  })
  expect(renderLookSnapshot(240)).toBeNull()
  expect(currentSkin()?.id).toBe('celestial')
})

test('formats times with minutes and seconds', () => {
  expect([42, 59, 60, 75, 600].map(formatRunTime)).toEqual(['42s', '59s', '1m 00s', '1m 15s', '10m 00s'])
})
