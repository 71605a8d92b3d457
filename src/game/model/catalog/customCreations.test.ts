/*
 * Checks how raw data about operators' creations becomes catalog items, pictures and fur palettes.
 * `element` builds a valid creation, and each test overrides the fields it is about.
 * `setCustomCatalog` changes module state and the shared `FUR_PALETTES`, so the creations are
 * removed after each test to keep them out of the next.
 */
import { afterEach, expect, test } from 'vitest'
import { defaultFur } from '#game/model/custom/elements.ts'
import { FUR_PALETTES } from '#game/model/furs/palettes.ts'
import { encodeSprite } from '#game/model/sprites/pixelSprite.ts'
import { catalogItem } from './catalog.ts'
import { customCatalog, customItemPixels, setCustomCatalog } from './customCreations.ts'

afterEach(() => setCustomCatalog(null, null))

const [old, redrawn] = [encodeSprite(['#000000'], 1, 1), encodeSprite(['#ffffff'], 1, 1)]
const colours = {
  L: '#111111',
  T: '#222222',
  D: '#333333',
  K: '#444444',
  H: '#555555',
  O: '#666666',
  o: '#777777',
}
const grad = ['#888888', '#999999']

function customId(number: number) {
  // Padding gives the 32 hex digits that `isCustomCreationId` requires.
  return `custom_${number.toString(16).padStart(32, '0')}`
}

function element(number: number, fields: object = {}) {
  return {
    id: customId(number),
    kind: 'item',
    enabled: true,
    forSale: true,
    name: 'Boné',
    pixel: old,
    ...fields,
  }
}

test('offers what operators made, with its price, name and look', () => {
  setCustomCatalog(
    [
      element(1, { price: 12.5, tier: 'epic', name: 'x'.repeat(50) }),
      element(2, { kind: 'skin', price: -5, name: '' }),
      element(3, { kind: 'fur', fur: { ...colours, grad: [] } }),
      element(4, { kind: 'fur', id: `fur_${customId(4)}`, fur: { ...colours, grad }, price: 'much' }),
    ],
    { [customId(2)]: redrawn },
  )
  // 12.5 is rounded to 13, -5 is raised to 0, and a missing or unreadable price becomes 500. A
  // fur's id gets the prefix `fur_` only if it lacks it.
  expect(customCatalog.map(({ id, price, tier, name }) => [id, price, tier, name.es])).toEqual([
    [customId(1), 13, 'epic', 'x'.repeat(40)],
    [customId(2), 0, 'basic', 'Criação'],
    [`fur_${customId(3)}`, 500, 'basic', 'Boné'],
    [`fur_${customId(4)}`, 500, 'basic', 'Boné'],
  ])
  // The second creation shows its drawing from `sprites` instead of its older `pixel`. The third
  // is a fur, so its `pixel` is ignored.
  expect([1, 2, 3].map((number) => customItemPixels(customId(number)))).toEqual([old, redrawn, null])
  expect(FUR_PALETTES.get(`fur_${customId(3)}`)).toEqual(colours)
  expect(FUR_PALETTES.get(`fur_${customId(4)}`)).toEqual({ ...colours, grad })
  expect(catalogItem(customId(1))).toBe(customCatalog[0])
})

test('leaves out creations that are disabled, not for sale, of another kind, without a look or unreadable', () => {
  setCustomCatalog(
    [
      element(1, { enabled: false }),
      element(2, { forSale: false }),
      element(3, { kind: 'enemy' }),
      element(4, { pixel: undefined }),
      element(5, { id: 'crown' }),
      element(7, { pixel: { ...old, frames: [null] } }),
      null,
      element(6, { name: 7 }),
    ],
    {},
  )
  // Creation 6 stays because a name that isn't text is replaced by the default name.
  expect(customCatalog.map((item) => item.id)).toEqual([customId(6)])
})

test('fills in the missing colours of a fur', () => {
  const fur = { ...colours, T: 'red', K: undefined, grad: ['#888888'] }
  // `toString` exists on every plain object, so it must not pass for a tier. A gradient of one
  // colour is dropped.
  setCustomCatalog([element(1, { kind: 'fur', tier: 'toString', fur })], null)
  expect(customCatalog[0]?.tier).toBe('basic')
  expect(FUR_PALETTES.get(`fur_${customId(1)}`)).toEqual({ ...colours, T: defaultFur.T, K: defaultFur.K })
})

test('considers only the first sixty creations, even if some of them have no look', () => {
  setCustomCatalog(
    Array.from({ length: 61 }, (_, number) => element(number, number ? {} : { pixel: undefined })),
    null,
  )
  // Creation 0 has no look but still takes one of the sixty places, because the list is cut before
  // it is filtered. That leaves 1 to 59.
  expect([customCatalog.length, customCatalog.at(-1)?.id]).toEqual([59, customId(59)])
})

test('removes deleted creations completely', () => {
  const palettes = FUR_PALETTES.size
  setCustomCatalog([element(1), element(2, { kind: 'fur', fur: colours })], null)
  // Only the fur adds a palette; the accessory stores a picture.
  expect(FUR_PALETTES.size).toBe(palettes + 1)
  setCustomCatalog(undefined, undefined)
  expect([customCatalog, customItemPixels(customId(1)), FUR_PALETTES.size]).toEqual([[], null, palettes])
})
