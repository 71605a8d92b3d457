/*
 * Draws avatars on real canvases, some straight through `drawAvatar` and some through a rendered
 * `ZorboAvatar`, and judges them by their pixels, their size or their element. Skin, fur and style
 * are state of the whole page, so they are reset after each test, along with storage and mocks.
 * The last test needs a page on which the item sets haven't been loaded yet, so no test before it
 * may show an item from a set.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { areSetsLoaded } from '#game/art/sets/loadedSets.ts'
import { currentSkin, setCurrentSkin } from '#game/model/catalog/skins.ts'
import { currentFurId, setCurrentFur } from '#game/model/furs/currentFur.ts'
import { setFxMode } from '#game/model/settings/graphics.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { markTestRunning } from '#shell/testRunning.ts'
import { type AvatarLook, drawAvatar } from './drawAvatar.ts'

afterEach(() => {
  setCurrentSkin(null)
  setCurrentFur(null)
  localStorage.clear()
  vi.restoreAllMocks()
})

const look: AvatarLook = {
  size: 40,
  pixel: true,
  skin: 'r_imperial',
  fur: null,
  accessory: null,
  trail: null,
  relics: [],
  framed: false,
}

test("changes the page's current look only while it draws, even if drawing fails", () => {
  setCurrentSkin('celestial')
  setCurrentFur('fur_sky')
  const ctx = document.createElement('canvas').getContext('2d')!
  drawAvatar(ctx, look, 0)
  const worn = () => [currentSkin()?.id, currentFurId()]
  expect(worn()).toEqual(['celestial', 'fur_sky'])
  // `drawAvatar` calls `scale` after it has put on the temporary look, so this mock sees the look
  // in the middle of drawing. If the check in it failed, its error would replace 'lost context'
  // and fail the test below.
  vi.spyOn(ctx, 'scale').mockImplementation(() => {
    expect(worn()).toEqual(['r_imperial', null])
    throw new Error('lost context')
  })
  expect(() => drawAvatar(ctx, look, 0)).toThrow('lost context')
  expect(worn()).toEqual(['celestial', 'fur_sky'])
})

test('a small canvas cuts off neither a skateboard nor the ears above a trail', () => {
  const edges = (change: Partial<AvatarLook>) => {
    const canvas = document.createElement('canvas')
    canvas.width = canvas.height = 80
    const ctx = canvas.getContext('2d', { willReadFrequently: true })!
    drawAvatar(ctx, { ...look, size: 80, pixel: false, skin: null, ...change }, 0)
    // Any non-zero byte in the top or bottom row means that the picture touches the edge. At size
    // 80 the view box is 58 units, and the skateboard raises the feet to 58 - 12 = 46, which is
    // about pixel row 63.
    return [0, 79].map((row) => ctx.getImageData(0, row, 80, 1).data.some(Boolean))
  }
  expect(edges({ accessory: 'skateboard' })).toEqual([false, false])
  expect(edges({ trail: 'trail_dust' })[0]).toBe(false)
})

test('draws a trail in the avatar’s style, whichever style the page has', () => {
  const drawnOnPage = (fxMode: 'off' | 'pixel', pixel: boolean) => {
    setFxMode(fxMode)
    const canvas = document.createElement('canvas')
    canvas.width = canvas.height = 80
    drawAvatar(canvas.getContext('2d')!, { ...look, pixel, trail: 'trail_runes' }, 0)
    return canvas.toDataURL()
  }
  for (const pixel of [true, false]) expect(drawnOnPage('off', pixel)).toBe(drawnOnPage('pixel', pixel))
})

test('shows a sketch while a speed test runs, then the hero in the requested style', async () => {
  const testIsOver = markTestRunning()
  setFxMode('pixel')
  const screen = await render(<ZorboAvatar size={100} skin="celestial" />)
  const shown = () => screen.container.firstElementChild!
  // With pending imports out of the way, only the running speed test can still hold back the
  // canvas.
  await vi.dynamicImportSettled()
  expect(shown().tagName).toBe('svg')
  testIsOver()
  await expect.poll(() => shown().tagName).toBe('CANVAS')
  // Unframed at size 100, the view box is 100 units, and 100 * 170 / 360 rounds to 47.
  expect((shown() as HTMLCanvasElement).width).toBe(47)
  await screen.rerender(<ZorboAvatar size={100} skin="celestial" style={null} />)
  expect((shown() as HTMLCanvasElement).width).toBe(100 * Math.min(3, devicePixelRatio))
  const isPainted = () =>
    (shown() as HTMLCanvasElement).getContext('2d')!.getImageData(0, 0, 100, 100).data.some(Boolean)
  await expect.poll(isPainted).toBe(true)
})

test('waits until the sets have loaded before it shows an item from one', async () => {
  expect(areSetsLoaded()).toBe(false)
  const screen = await render(<ZorboAvatar size={100} accessory="z_leo" style={null} />)
  const hasCrown = () => {
    const canvas = screen.container.querySelector('canvas')
    if (!canvas) return false
    // The bytes come as red, green, blue and alpha, so only every fourth index starts a pixel. One
    // pixel of exactly #ffbe48 is enough.
    const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height)
    return data.some(
      (red, at) => at % 4 === 0 && red === 0xff && data[at + 1] === 0xbe && data[at + 2] === 0x48,
    )
  }
  await expect.poll(hasCrown).toBe(true)
})
