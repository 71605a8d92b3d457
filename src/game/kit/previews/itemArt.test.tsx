/*
 * Checks item, hero and card pictures by reading back the pixels of real canvases. Most item tests
 * go through `drawn`, which paints one moment of an item and returns its raw pixels with the box
 * around the visible ones. Later tests replace built-in sprites while the program runs, to show
 * that neither cached frames nor still pictures stay outdated.
 */
import { afterEach, expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { CardPixelIcon } from '#game/kit/icons/CardPixelIcon.tsx'
import { cardDrawings } from '#game/kit/icons/cardDrawings.ts'
import { cardTable } from '#game/model/cards/cards.ts'
import { applyLiveConfig } from '#game/model/live/apply.ts'
import { setSpriteOverrides } from '#game/model/sprites/overrides.ts'
import { encodeSprite, spriteHeight, spriteWidth } from '#game/model/sprites/pixelSprite.ts'
import { AvatarCanvas } from '#game/world/hero/AvatarCanvas.tsx'
import { drawItem, ITEM_PIXEL_SIZE, itemBounds } from './drawItem.ts'
import { ItemArt } from './ItemArt.tsx'

// Sprite overrides outlive a single test, so an empty config is applied after each one.
afterEach(() => applyLiveConfig({}))

const side = ITEM_PIXEL_SIZE

function drawn(id: string, time: number, options: { pixel: boolean; framed: boolean }) {
  const ctx = new OffscreenCanvas(side, side).getContext('2d', { willReadFrequently: true })!
  drawItem(ctx as unknown as CanvasRenderingContext2D, id, time, options)
  const { data } = ctx.getImageData(0, 0, side, side)
  // Keeps the indexes of pixels with an alpha above 24. With a side of 36, index 75 is column 3,
  // row 2.
  const seen = Array.from({ length: side * side }, (_, at) => at).filter((at) => data[4 * at + 3]! > 24)
  const columns = seen.map((at) => at % side)
  const rows = seen.map((at) => Math.floor(at / side))
  // `right` and `bottom` lie one past the last visible pixel, so differences are true lengths. If
  // nothing is visible, the edges are infinite and only `picture` is of use.
  return {
    picture: data.join(),
    left: Math.min(...columns),
    right: Math.max(...columns) + 1,
    top: Math.min(...rows),
    bottom: Math.max(...rows) + 1,
  }
}

test('a framed item is centred and has the intended size', () => {
  for (const pixel of [false, true]) {
    const { left, right, top, bottom } = drawn('tophat', 1, { pixel, framed: true })
    expect(Math.abs((left + right) / 2 - side / 2)).toBeLessThanOrEqual(1)
    expect(Math.abs((top + bottom) / 2 - side / 2)).toBeLessThanOrEqual(1)
    // 0.62 × 36 is 22.32, so a longer side of 21 to 24 pixels passes.
    expect(Math.abs(Math.max(right - left, bottom - top) - 0.62 * side)).toBeLessThanOrEqual(2)
  }
})

test.each(['gold', 's_cauldron', 's_eggpack', 'tophat', 'halo'])(
  '%s is centred even without a frame',
  (id) => {
    const { left, right, top, bottom } = drawn(id, 1, { pixel: false, framed: false })
    // Unframed pictures span 44 hero units, so 4 pixels are nearly 5 units.
    expect(Math.abs((left + right) / 2 - side / 2)).toBeLessThan(4)
    expect(Math.abs((top + bottom) / 2 - side / 2)).toBeLessThan(4)
  },
)

test('an item that draws nothing has no bounds and an empty picture', () => {
  // Plain objects inherit a property named `constructor`, so a careless lookup by id would find
  // something here.
  expect(itemBounds('constructor', false)).toBeNull()
  expect(drawn('constructor', 1, { pixel: true, framed: true }).picture).toMatch(/^[0,]+$/)
})

test('pixel art repeats after two seconds, and shows what operators draw', () => {
  const picture = (time: number) => drawn('pass_fairy_horn', time, { pixel: true, framed: true }).picture
  const loop = Array.from({ length: 16 }, (_, frame) => picture(frame / 8))
  expect(new Set(loop).size).toBeGreaterThan(1)
  // Time 2.01 is frame floor(16.08) = 16, which wraps round to frame 0.
  expect(picture(2.01)).toBe(loop[0])

  const block = Array.from({ length: spriteWidth * spriteHeight }, (_, cell) => (cell < 340 ? '#ff0000' : ''))
  setSpriteOverrides({ 'item:pass_fairy_horn': encodeSprite(block) })
  // The override key is part of the key of cached frames, so frame 0 is drawn anew instead of
  // being reused.
  expect(loop).not.toContain(picture(0))
})

test.each([
  ['an item', 'item:tophat', <ItemArt key="" id="tophat" pixel still lazy />],
  ['the hero', 'default', <AvatarCanvas key="" style="pixel" still lazy />],
])('a still picture of %s shows an operator’s drawing that arrives late', async (_, key, picture) => {
  const { container } = await render(picture)
  const shown = () => container.querySelector('canvas')!.toDataURL()
  const empty = shown()
  // Waits for the lazy first drawing. Otherwise the override could arrive before it, and no redraw
  // would be tested.
  await expect.poll(shown).not.toBe(empty)
  const builtIn = shown()
  const red = encodeSprite(Array.from({ length: spriteWidth * spriteHeight }, () => '#ff0000'))
  applyLiveConfig({ builder: { sprites: { [key]: red } } })
  await expect.poll(shown).not.toBe(builtIn)
})

test('a card in pixel art has the colours of its category, a margin and a shadow', async () => {
  // The copy leaves the shared card table unchanged.
  const card = { ...cardTable.find(({ cat }) => cat === 'loot')!, icon: ['LK..........LLL', '.?'] }
  const { container } = await render(<CardPixelIcon card={card} />)
  const context = container.querySelector('canvas')!.getContext('2d')!
  const at = (x: number, y: number) => [...context.getImageData(x, y, 1, 1).data]
  // The margin is one pixel, so the icon's first cell, `L`, is at (1, 1) and `K` at (2, 1).
  expect([at(0, 0), at(1, 1), at(2, 1)]).toEqual([
    [0, 0, 0, 0],
    [200, 166, 255, 255],
    [27, 21, 48, 255],
  ])
  // This is the shadow below `K`. The precision of −1 allows a difference of less than 5.
  expect(at(2, 2)[3]).toBeCloseTo(0.35 * 255, -1)
  // The first row has an `L` in column 12, which would be here, but columns from 12 on are not
  // drawn.
  expect(at(13, 1)[3]).toBe(0)
})

test('every card of the game has a smooth picture', () => {
  // Comparing lists rather than a count makes a failure name the cards concerned.
  expect(cardTable.map(({ id }) => id).filter((id) => !cardDrawings.has(id))).toEqual([])
})
