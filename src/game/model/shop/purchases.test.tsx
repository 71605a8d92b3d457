/*
 * Runs purchases against real local storage, from a fixed balance written before each test. Each
 * purchase is followed through to its effects: the amounts left, the piece owned and worn, and the
 * `shop_buy` report. Refused purchases must leave all of these untouched.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type CatalogItem, catalogItem } from '#game/model/catalog/catalog.ts'
import { currentSkin } from '#game/model/catalog/skins.ts'
import type { CostRecord } from '#game/model/cost.ts'
import { currentFurId } from '#game/model/furs/currentFur.ts'
import { getStars } from '#game/model/progress/records.ts'
import { getWardrobe } from '#game/model/progress/wardrobe.ts'
import { activeRelics, loadGemWallet } from '#game/model/wallet/gemWallet.ts'
import { crmEvent } from '#shell/reporting/crm.ts'
import { buyRelic, buySkin, buyWardrobeItem, canAfford } from './purchases.ts'

// Spying keeps the real function and records its calls. The record is cleared before each test,
// since the exact call counts below depend on it.
vi.mock('#shell/reporting/crm.ts', { spy: true })

beforeEach(() => {
  vi.mocked(crmEvent).mockClear()
  localStorage.clear()
  localStorage.setItem('zorboclimb.wardrobe.v1', '{"coins":7000,"owned":["jetpack"]}')
  localStorage.setItem('zorboclimb.gems.v1', '{"ruby":59,"emerald":50,"diamond":40,"relics":["relic_dice"]}')
  localStorage.setItem('zorboclimb.stars.v1', '20')
})
afterEach(() => vi.restoreAllMocks())

// Having exactly the price is enough, and one unit more is not. A single currency that falls short
// refuses the whole price: 1 ruby is covered, but 41 diamonds exceed the 40 owned.
test.each<[cost: CostRecord, isAffordable: boolean]>([
  [{}, true],
  [{ coins: 7000, ruby: 59, emerald: 50, diamond: 40, star: 20 }, true],
  [{ coins: 7001 }, false],
  [{ ruby: 1, diamond: 41 }, false],
  [{ star: 21 }, false],
])('checks whether the player can afford %j', (cost, isAffordable) => {
  expect(canAfford(cost)).toBe(isAffordable)
})

test('puts a bought outfit on', () => {
  expect(buySkin('hr_eagle')).toBe(true)
  expect(loadGemWallet()).toMatchObject({
    ruby: 39,
    emerald: 35,
    diamond: 32,
    skins: ['hr_eagle'],
    skin: 'hr_eagle',
  })
  // The outfit costs all 7000 carrots and 5 of the 20 stars. The wardrobe, the stars and the gem
  // wallet are saved separately, so each is checked.
  expect([getWardrobe().coins, getStars(), currentSkin()?.id]).toEqual([0, 15, 'hr_eagle'])
  const price = { coins: 7000, ruby: 20, emerald: 15, diamond: 8, star: 5 }
  expect(crmEvent).toHaveBeenCalledExactlyOnceWith('shop_buy', {
    product: 'hr_eagle',
    category: 'skins',
    ...price,
  })
})

test('puts a bought relic into use, and lists it after earlier ones', () => {
  expect(buyRelic('relic_amulet')).toBe(true)
  expect(activeRelics()).toEqual(['relic_dice', 'relic_amulet'])
  expect(loadGemWallet()).toMatchObject({ ruby: 44, emerald: 35, diamond: 40 })
  expect(vi.mocked(crmEvent).mock.lastCall?.[1]).toMatchObject({
    product: 'relic_amulet',
    category: 'relics',
  })
})

/**
 * An id in the form of a player's own fur, which the catalog doesn't list. The test below borrows
 * the catalog entry of another fur for it, so only the id can decide the category and the slot.
 */
const creation = `fur_custom_${'0a'.repeat(16)}`

test.each([
  ['trail_planets', 'trail', 'trails'],
  ['fur_h_eagle', 'color', 'colors'],
  ['h_eagle', 'equipped', 'accessories'],
  [creation, 'color', 'colors'],
])('puts %s on in the right slot: %s', (id, slot, category) => {
  const item = catalogItem(id) ?? { ...catalogItem('fur_h_eagle')!, id }
  expect(buyWardrobeItem(item)).toBe(true)
  expect(getWardrobe()).toMatchObject({ [slot]: id, owned: expect.arrayContaining(['jetpack', id]) })
  if (id === 'fur_h_eagle') expect(currentFurId()).toBe(id)
  expect(vi.mocked(crmEvent).mock.lastCall?.[1]).toMatchObject({ product: id, category })
  // The first purchase made the piece owned, so a second one is refused even if the player could
  // still pay.
  expect(buyWardrobeItem(item)).toBe(false)
})

test('refuses to sell unknown pieces, prizes, owned pieces and unaffordable ones, and charges nothing', () => {
  const before = JSON.stringify([getWardrobe(), loadGemWallet(), getStars()])
  // One carrot more than the player has. The zero ruby cost must not hide the carrot price, or the
  // trail would be sold for nothing.
  const dear: CatalogItem = { ...catalogItem('trail_planets')!, price: 7001, cost: { ruby: 0 } }
  expect([
    buySkin('pirate'),
    buySkin('zr_leo'),
    buyRelic('relic_moon'),
    buyRelic('relic_dice'),
    buyRelic('relic_heart'),
    buyWardrobeItem(catalogItem('z_leo')!),
    buyWardrobeItem(catalogItem('jetpack')!),
    buyWardrobeItem(dear),
  ]).toEqual(Array(8).fill(false))
  expect(JSON.stringify([getWardrobe(), loadGemWallet(), getStars()])).toBe(before)
  expect(crmEvent).not.toHaveBeenCalled()
})
