/*
 * Covers how the admin catalog lists, filters and prices items. The central rule is that the price
 * shown to operators equals the one the game charges once the same override is applied, so several
 * tests compare the two. The expected amounts are taken from the game's tables where possible, so
 * that most changes of a price there don't break the tests.
 */
import { expect, test } from 'vitest'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { type CostRecord, type Currency, itemCost } from '#game/model/cost.ts'
import { applyLiveConfig } from '#game/model/live/apply.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { catalogEntries } from './catalogEntries.ts'
import { CATALOG_FILTER_DEFAULTS, matchesCatalogFilters } from './catalogFilters.ts'
import { catalogTabs } from './classes.data.ts'
import { convertedPrice, formatPrice, type ItemOverride, withAmount } from './itemPrices.ts'

const find = (tab: (typeof catalogTabs)[number], id: string) =>
  catalogEntries(tab).find((entry) => entry.id === id)!

test('lists every item once, and only lets operators edit those that are sold', () => {
  // Ids are compared across all tabs and not just within one, because overrides are stored in a
  // single map by id. Two entries with the same id would share their visibility and price.
  const ids = catalogTabs.flatMap((tab) => catalogEntries(tab).map((entry) => entry.id))
  expect(ids.filter((id, at) => ids.indexOf(id) !== at)).toEqual([])
  expect(find('skins', 'hr_elf')).toMatchObject({
    name: expect.stringMatching(/ · Natal$/),
    category: 'seasonal',
  })
  expect(find('skins', 'zr_leo').note).toBe('Exclusiva do prêmio diário (não vendida)')
  expect(find('colors', 'fur_caramel').note).toBe('Grátis para todos')
  expect(find('acc', 'jetpack')).toMatchObject({ category: 'back', badge: 'Lendário' })
  expect(find('acc', 'h_elf').category).toMatch(/^(hat|face|back)$/)
  expect(find('relics', 'relic_heart')).toMatchObject({
    category: 'all',
    base: { coins: expect.any(Number) },
  })
})

test.each([
  [{ query: ' NATAL ' }, 'hr_elf', true],
  [{ query: 'natal' }, 'zr_leo', false],
  [{ category: 'clothed', season: 'natal' }, 'hr_elf', true],
  [{ category: 'bare' }, 'hr_elf', false],
  [{ season: 'permanent' }, 'hr_elf', false],
  [{ status: 'on' }, 'hr_elf', false],
  [{ status: 'off' }, 'hr_elf', true],
  [{ status: 'off' }, 'zr_leo', false],
  [{ status: 'all' }, 'zr_leo', true],
])('filters by %j: %s %s', (filters, id, passes) => {
  // Only `hr_elf` is hidden here. `zr_leo` isn't sold at all, so it doesn't count as hidden, but
  // it still appears when the status is `all`.
  const config: LiveConfig = { items: { hr_elf: { off: true } } }
  const wanted = { ...CATALOG_FILTER_DEFAULTS, ...filters }
  expect(matchesCatalogFilters(find('skins', id), wanted, config)).toBe(passes)
})

const jetpack = find('acc', 'jetpack')
/**
 * Needs a relic that costs several currencies at once, so the tests can remove one amount and see
 * whether the others survive.
 */
const relic = relicTable.find(({ cost }) => cost.coins && cost.ruby && cost.emerald)!
const originalPrice = `${jetpack.base.coins} Laranja`

test.each<[ItemOverride, string]>([
  [{}, originalPrice],
  [{ cost: { ruby: 5 } }, '5 Vermelha'],
  [{ cost: { coins: 0 } }, originalPrice],
  [{ price: 0 }, 'Grátis'],
  [{ price: 7, cost: {} }, '7 Laranja'],
  [{ cost: { star: 2, coins: 9 } }, '9 Laranja + 2 Estrela'],
])('with %j an item costs %s, in the shop too', (item, line) => {
  expect(formatPrice(jetpack.priceWith(item))).toBe(line)
  // The same override goes to an ordinary item and to a relic, because their prices are read from
  // different places in the game.
  applyLiveConfig({ items: { jetpack: item, [relic.id]: item } })
  expect(jetpack.priceWith(item)).toEqual(itemCost(catalogItem('jetpack')!))
  // `relic.cost` is read after the override has been applied, so it is the price in force and not
  // the original one.
  expect(find('relics', relic.id).priceWith(item)).toEqual(relic.cost)
  // Applying an empty configuration brings back the original prices, which the following cases and
  // tests rely on.
  applyLiveConfig({})
})

test('saves all amounts of a price, including the original ones, except those set to 0', () => {
  const entry = find('relics', relic.id)
  const { coins, emerald, diamond } = entry.base
  const raised = withAmount({ off: true }, entry, 'ruby', 99)
  expect(raised).toEqual({ off: true, cost: { ...entry.base, ruby: 99 } })
  // The amount set to 0 disappears from the stored price, while the raised ruby amount stays. The
  // diamond amount is expected only if this relic has one.
  expect(withAmount(raised, entry, 'coins', 0).cost).toEqual({
    ruby: 99,
    emerald,
    ...(diamond && { diamond }),
  })
  // Emptying the ruby field brings back its original amount. The whole price then equals the
  // original, so `cost` is dropped and just `off` remains.
  expect(withAmount(raised, entry, 'ruby', undefined)).toEqual({ off: true })
  // A price stored in the older form, as `price`, moves into `cost` as carrots with the first
  // edit, so the 50 isn't lost.
  expect(withAmount({ price: 50 }, jetpack, 'ruby', 3)).toEqual({ cost: { coins: 50, ruby: 3 } })
  // Makes sure the removal above proved something: without carrots in the original price there
  // would have been nothing to remove.
  expect(coins).toBeGreaterThan(0)
})

// Amounts are typed one after another, each into the fields as the one before has left them.
const removeAll = [
  ['coins', 0],
  ['ruby', 0],
  ['emerald', 0],
] as const
// Three zeros leave no currency, so the original price applies. Typing 10 stars afterwards gives
// stars alone, which shows that the zeros are remembered although the price had fallen back.
// Emptying the ruby field instead restores just the rubies.
test.each<[typed: (readonly [Currency, number | undefined])[], price: CostRecord]>([
  [[...removeAll], relic.cost],
  [[...removeAll, ['star', 10]], { star: 10 }],
  [[...removeAll, ['ruby', undefined]], { ruby: relic.cost.ruby }],
  [[['star', 10], ...removeAll, ['star', 0], ['coins', 7]], { coins: 7 }],
])('after typing %j, a relic costs %j', (typed, price) => {
  const entry = find('relics', relic.id)
  // Each step starts from the override that the previous one returned, as the price fields do when
  // an operator types.
  const item = typed.reduce<ItemOverride>((before, amount) => withAmount(before, entry, ...amount), {})
  expect(entry.priceWith(item)).toEqual(price)
})

test('rounds converted prices up, and skips prices without carrots', () => {
  // 250 / 100 is 2.5, which becomes 3 stars. In the next case 0.5 becomes 1, so a cheap item
  // doesn't turn out free.
  expect(convertedPrice({ coins: 250 }, 'star', 100, false)).toEqual({ star: 3 })
  expect(convertedPrice({ coins: 50 }, 'star', 100, true)).toEqual({ coins: 50, star: 1 })
  expect(convertedPrice({ ruby: 5 }, 'star', 100, true)).toBeUndefined()
})
