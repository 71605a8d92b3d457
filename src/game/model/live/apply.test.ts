/*
 * Checks that a configuration from operators reaches the game's tables, and that the next one
 * replaces it without leaving traces. A snapshot of the tables is cloned before anything is
 * applied. One large configuration then changes them, a shared function verifies the effects, and
 * an empty configuration must bring the snapshot back. The tables are module state that the tests
 * share and never reset, so a test that applies something relies on `applyLiveConfig` to replace
 * what an earlier one left behind.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { activeAchievements, allAchievements } from '#game/model/achievements/table.ts'
import { cardCategories, cardTable, findCard } from '#game/model/cards/cards.ts'
import { CATALOG, catalogItem } from '#game/model/catalog/catalog.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import { customElements } from '#game/model/custom/elements.ts'
import { FARM_DAY_DEFAULTS, farmScenePalette } from '#game/model/farm/palette.ts'
import { decorSeasons } from '#game/model/farm/seasons.ts'
import { FUR_PALETTES } from '#game/model/furs/palettes.ts'
import { MISSION_TEMPLATES } from '#game/model/missions/templates.ts'
import { spriteOverride } from '#game/model/sprites/overrides.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { trilingual } from '#shell/languages.ts'
import { applyLiveConfig, mergeTextOverrides } from './apply.ts'
import { baseCatalogValues } from './baseValues.ts'
import {
  currentLiveConfig,
  isItemOnSale,
  isSeasonalCollectionLive,
  isShopTabVisible,
  type LiveConfig,
} from './state.ts'

afterEach(() => vi.useRealTimers())

/**
 * The clone is essential: `override` writes into these same rows, so a snapshot that referred to
 * them would change along with them. Catalog items are recorded by price alone, because
 * `applyPrices` deletes their built-in `cost` even for an empty configuration.
 */
const tables = () =>
  structuredClone({
    prices: CATALOG.map(({ price }) => price),
    relicTable,
    skinCatalog,
    cardCategories,
    cardTable,
    allAchievements,
    activeAchievements,
    missions: MISSION_TEMPLATES.map(({ id }) => id),
    furs: [...FUR_PALETTES],
  })
/**
 * Must run before the first `applyLiveConfig` call, while the tables still hold their built-in
 * values.
 */
const builtIn = tables()

const sprite = { w: 1, h: 1, palette: ['#112233'], data: 'a' }
const creation = `custom_${'0a'.repeat(16)}`
const element = {
  id: creation,
  kind: 'enemy' as const,
  name: 'Moon',
  enabled: true,
  template: 'patrol',
  shapes: [],
}

const text = trilingual('a', 'b', 'c')

/** A configuration that changes every table. */
const everything = {
  items: {
    jetpack: { price: 0, cost: { coins: 0, ruby: 3 } },
    relic_dice: { cost: { coins: 1 } },
    hr_eagle: { cost: { star: 2 }, off: true },
  },
  tabs: { relics: false, skins: true },
  ach: { 'height-50': { name: { en: 'Up' }, rule: { pt: ' ' } }, 'height-500': { off: true } },
  achCustom: [{ id: 'c_abcdef', category: 0, metric: 'height', target: 5, art: 1, name: text, rule: text }],
  cards: { spring: { name: { en: 'Coil' }, bad: { pt: 'Ui' } } },
  builder: {
    sprites: { [creation]: sprite, 'item:jetpack': sprite },
    cards: { move: { L: '#000001', M: '' } },
    skins: { hr_eagle: { T: '#000002' } },
    farm: { snow: '#000003' },
    farmEvents: [],
    elements: [element, { ...element, kind: 'item', forSale: true }],
    missions: [{ id: 'c_abcdef', enabled: true, metric: 'perfects', daily: [2, 3], text: {} }],
    customCards: [{ id: 'c_abcdef', enabled: true, cat: 'move', max: 1, good: { power: 'jump', pct: 5 } }],
  },
} as unknown as LiveConfig

/**
 * Checks the effects of `everything`. Also called after malformed data has been mixed in, so it
 * must hold only what the valid entries produce.
 */
function expectEverything() {
  // A price of 0 is a real change: `applyPrices` falls back to the built-in price with `??`, which
  // lets 0 through.
  expect(catalogItem('jetpack')).toMatchObject({ price: 0, cost: { ruby: 3 } })
  expect(relicTable.find(({ id }) => id === 'relic_dice')?.cost).toEqual({ coins: 1 })
  // Two steps change this row: `applyPrices` sets `cost` and `applyColours` sets `T`. `L` isn't
  // configured, so it must equal the value that `override` saved.
  const eagle = skinCatalog.find(({ id }) => id === 'hr_eagle')!
  expect(eagle).toMatchObject({ cost: { star: 2 }, T: '#000002', L: baseCatalogValues(eagle).L })
  const [first] = allAchievements
  // Texts are merged by language: changing the English name leaves the Portuguese one as it was.
  expect(first).toMatchObject({ name: { en: 'Up', pt: builtIn.allAchievements[0]!.name.pt } })
  // The only change to the rule is a single space, which counts as blank.
  expect(first!.rule).toEqual(builtIn.allAchievements[0]!.rule)
  expect(activeAchievements.map(({ id }) => id)).toContain('c_abcdef')
  expect(activeAchievements.map(({ id }) => id)).not.toContain('height-500')
  expect(findCard('spring')).toMatchObject({ name: { en: 'Coil' }, bad: { pt: 'Ui' } })
  expect(findCard('c_abcdef')).toBeDefined()
  // The empty string for `M` isn't read as a colour, so the built-in shade stays.
  expect(cardCategories.move).toMatchObject({ L: '#000001', M: builtIn.cardCategories.move.M })
  expect(MISSION_TEMPLATES.at(-1)?.id).toBe('c_abcdef')
  expect(farmScenePalette(false).snow).toBe('#000003')
  expect(spriteOverride('item:jetpack')).toEqual(sprite)
  // The elements carry no drawing of their own. `withNewestLook` takes it from the sprite stored
  // under the same id.
  expect(customElements).toMatchObject([{ id: creation, pixel: sprite }])
  expect(catalogItem(creation)).not.toBeNull()
}

test('changes every table, and restores every built-in value', () => {
  // Changes the same cost twice in a row. If `override` saved the current value instead of the
  // built-in one, the ruby price would come back at the end.
  applyLiveConfig({ items: { hr_eagle: { cost: { ruby: 1 } } } })
  applyLiveConfig(everything)
  expectEverything()
  expect([isItemOnSale('hr_eagle'), isItemOnSale('jetpack')]).toEqual([false, true])
  // `colors` isn't mentioned in `tabs`, and a tab without a setting is visible.
  expect(['relics', 'skins', 'colors'].map(isShopTabVisible)).toEqual([false, true, true])

  applyLiveConfig({})
  expect(tables()).toEqual(builtIn)
  // The snapshot doesn't cover these, so they are checked separately.
  expect([catalogItem(creation), spriteOverride('item:jetpack'), customElements]).toEqual([null, null, []])
  expect(farmScenePalette(false)).toEqual(FARM_DAY_DEFAULTS)
  // Even an empty configuration removes the built-in prices in gems and stars, leaving only the prices in carrots.
  expect(CATALOG.filter(({ cost }) => cost)).toEqual([])
})

/**
 * Wrong types at several depths. Each value stands in turn for the whole configuration, for one
 * property, for one builder part and for an extra entry.
 */
const oddities = [null, 7, 'odd', [], [null, 7, 'odd', {}], { odd: null }, { odd: { odd: 7 } }, true]

test('skips malformed entries and applies the rest', () => {
  // Errors inside a step are caught, so this covers the code around the steps, which reads the
  // configuration and its sprites before the first one runs.
  for (const odd of oddities) expect(() => applyLiveConfig(odd as LiveConfig)).not.toThrow()
  const properties = Object.keys(everything) as (keyof LiveConfig)[]
  const parts = Object.keys(everything.builder!)
  for (const odd of oddities) {
    // Replace one whole property at a time with malformed data.
    for (const property of properties) applyLiveConfig({ ...everything, [property]: odd })
    // Parts of `builder` are replaced one by one too, since different steps read them.
    for (const part of parts)
      applyLiveConfig({ ...everything, builder: { ...everything.builder, [part]: odd } })
    // Add a malformed entry before the valid ones in every property.
    const builder = Object.entries(everything.builder!).map(([part, content]) => [
      part,
      withEntry(content, odd),
    ])
    // `builder` comes last to replace the one from the spread, so that the odd value also lands
    // inside each part and not just beside them.
    applyLiveConfig({
      ...(Object.fromEntries(
        properties.map((property) => [property, withEntry(everything[property], odd)]),
      ) as object),
      builder: Object.fromEntries(builder),
    })
    // One bad entry must not cost players the valid ones that follow it in the same list or
    // record.
    expectEverything()
    // The farm is always drawn with these colours, so all of them must be defined.
    expect(Object.values(farmScenePalette(false, undefined, Date.now() + 5000))).not.toContain(undefined)
  }
})

/**
 * Puts the odd value first in a list, so that a reader that gives up on it never reaches the valid
 * entries. In a record, the valid content is spread last and wins if a key is the same.
 */
function withEntry(content: unknown, odd: unknown) {
  return Array.isArray(content) ? [odd, ...content] : { odd, height: odd, jetty: odd, ...(content as object) }
}

// In the first case, the zero amount and the unknown currency are dropped and 3 rubies remain. In
// the second, a fraction and a string are dropped as well, which leaves no cost at all.
test.each<[cost: object, price: object | undefined]>([
  [{ coins: 0, ruby: 3, odd: 4 }, { ruby: 3 }],
  [{ coins: 0, ruby: 0.5, star: '5' }, undefined],
])('reads the cost %j', (cost, read) => {
  applyLiveConfig({ items: { jetpack: { cost, price: -1 }, relic_dice: { cost } } })
  expect(catalogItem('jetpack')!.cost).toEqual(read)
  // The snapshot holds prices without ids, so the item is found by its position. The negative
  // price is ignored.
  expect(catalogItem('jetpack')!.price).toBe(builtIn.prices[CATALOG.findIndex(({ id }) => id === 'jetpack')])
  // Without a valid cost, a relic keeps its built-in one, whereas a catalog item loses its `cost`.
  expect(relicTable[0]!.cost).toEqual(read ?? builtIn.relicTable[0]!.cost)
})

// The clock is fixed because the calendar decides which events are current. In mid-June `junina`
// is, so it comes first although `seasons` doesn't name it.
test('decorates the farm for current events first, then for those that operators switched on', () => {
  vi.useFakeTimers({ now: new Date('2026-06-15T12:00Z') })
  const seasons = { halloween: true, natal: true, pascoa: true, namorados: false, julho4: false }
  applyLiveConfig({ seasons })
  // `applyFarm` finds `junina` both among the events in season and among all decorated ones, but
  // must list it once.
  expect(decorSeasons).toEqual(['junina', 'halloween', 'natal'])
  // An empty season counts as live. `natal` is live because it is switched on, and `verao` isn't
  // since it is neither current nor switched on.
  expect(['', 'junina', 'natal', 'namorados', 'verao'].map(isSeasonalCollectionLive)).toEqual([
    true,
    true,
    true,
    false,
    false,
  ])
  // The stored configuration stays as given: the sprites read for the steps go into a separate
  // object.
  expect(currentLiveConfig()).toEqual({ seasons })
})

// Spaces alone and values that aren't strings leave the base text in place.
test('ignores blank texts', () => {
  const base = { pt: 'a', en: 'b', es: 'c' }
  expect(mergeTextOverrides(base, { pt: '  ', en: 'x', es: 5 })).toEqual({ pt: 'a', en: 'x', es: 'c' })
  expect(mergeTextOverrides(base, undefined)).toEqual(base)
})
