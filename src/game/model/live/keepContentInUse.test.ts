/*
 * Checks what happens to pieces that players may own when operators publish a configuration
 * without them. The shop offers a hat and a fur, plus an item that isn't for sale.
 * `keepContentInUse` combines this shop with a next configuration, and the result is either
 * applied to the game's tables or passed through `editableConfig` to see what operators get.
 */
import { afterEach, expect, test } from 'vitest'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { customCatalog, customItemPixels } from '#game/model/catalog/customCreations.ts'
import { defaultFur, newContentEntry } from '#game/model/custom/elements.ts'
import { FUR_PALETTES } from '#game/model/furs/palettes.ts'
import { encodeSprite } from '#game/model/sprites/pixelSprite.ts'
import { applyLiveConfig } from './apply.ts'
import { editableConfig, keepContentInUse } from './keepContentInUse.ts'
import type { LiveConfig } from './state.ts'

// The catalog and the palettes are shared module state, so pieces kept in one test would otherwise
// still be there in the next.
afterEach(() => applyLiveConfig({}))

const [hat, fur, plain] = ['a', 'b', 'c'].map((digit) => `custom_${digit.repeat(32)}`) as [
  string,
  string,
  string,
]
const picture = encodeSprite(['#ff0000'], 1, 1)
const made = (kind: 'item' | 'fur', id: string, forSale = true) => ({ ...newContentEntry(kind, id), forSale })
const shop: LiveConfig = {
  builder: {
    elements: [
      made('item', hat),
      { ...made('fur', fur), fur: { ...defaultFur, T: '#123456' } },
      made('item', plain, false),
    ],
    sprites: { [hat]: picture, [plain]: picture, default: picture },
  },
}

// In the last case the elements are still there but their sprites are not, so the drawing has to
// come from the published configuration.
test.each<[string, LiveConfig]>([
  ['an older version is published', { builder: { sprites: {} } }],
  ['the pieces are deleted', { builder: { elements: [], sprites: shop.builder!.sprites } }],
  ['the configuration is empty', {}],
  ['a drawing is missing', { builder: { elements: [made('item', hat), made('fur', fur)] } }],
])('pieces that players may own keep their look when %s', (_, next) => {
  const once = keepContentInUse(shop, next)
  // Also check a second publication, with the same content or with an empty configuration.
  for (const config of [once, keepContentInUse(once, editableConfig(once)), keepContentInUse(once, {})]) {
    // Each round replaces the tables, so a piece is found only if this very configuration still
    // carries it.
    applyLiveConfig(config)
    expect(customItemPixels(hat)).toEqual(picture)
    expect(FUR_PALETTES.get(`fur_${fur}`)).toBeDefined()
    // The hat keeps its name as well. The third item was never for sale, so nobody can own it and
    // its drawing is dropped.
    expect([catalogItem(hat)?.name.pt, customItemPixels(plain)]).toEqual(['Novo item', null])
  }
  // The last configuration applied was published from an empty one: kept pieces can be looked up
  // by id, but the catalog doesn't list them.
  expect(customCatalog).toEqual([])
})

test('operators do not see anything that is only kept for players', () => {
  // Two elements remain, the hat and the fur, because only these were for sale.
  const gone = keepContentInUse(shop, { tabs: {}, builder: { elements: [], missions: [] } })
  expect(gone.builder?.elements).toHaveLength(2)
  expect(editableConfig(gone)).toEqual({ tabs: {}, builder: { elements: [], missions: [] } })
  // Publishing the shop again must bring the pieces back without the internal marks `isGone` and
  // `wasSold`.
  expect(editableConfig(keepContentInUse(gone, shop))).toEqual(shop)
})

test('a configuration is published unchanged if nothing has to be kept', () => {
  for (const config of [{}, { tabs: { acc: false } }, { builder: {} }, { builder: { farm: {} } }]) {
    // `toBe` demands the same object, not an equal one. None of these configurations has elements
    // or missions, and `withBuilder` adds no empty ones.
    expect(keepContentInUse(config, config)).toBe(config)
    expect(keepContentInUse(null, config)).toBe(config)
  }
})
