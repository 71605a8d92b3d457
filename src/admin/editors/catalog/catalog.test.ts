import { expect, test } from 'vitest'
import type { LiveConfig } from '#game/model/live/state.ts'
import { catalogEntries } from './catalogEntries.ts'
import { CATALOG_FILTER_DEFAULTS, matchesCatalogFilters } from './catalogFilters.ts'
import { catalogTabs } from './classes.data.ts'
import { chargedPrice, convertedPrice, type ItemOverride, priceLine, withAmount } from './itemPrices.ts'

const find = (tab: (typeof catalogTabs)[number], id: string) =>
  catalogEntries(tab).find((entry) => entry.id === id)!

test('lists everything once, and edits only what is sold', () => {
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
  const config: LiveConfig = { items: { hr_elf: { off: true } } }
  const wanted = { ...CATALOG_FILTER_DEFAULTS, ...filters }
  expect(matchesCatalogFilters(find('skins', id), wanted, config)).toBe(passes)
})

const base = { coins: 300 }

test.each<[ItemOverride, string]>([
  [{}, '300 Laranja'],
  [{ cost: { ruby: 5 } }, '5 Vermelha'],
  [{ cost: { coins: 0 } }, '300 Laranja'],
  [{ price: 0 }, 'Grátis'],
  [{ price: 7, cost: {} }, '7 Laranja'],
  [{ cost: { star: 2, coins: 9 } }, '9 Laranja + 2 Estrela'],
])('%j costs %s', (item, line) => {
  expect(priceLine(chargedPrice(item, base))).toBe(line)
})

test('an edited price replaces the older form and keeps what is hidden', () => {
  expect(withAmount({ price: 50, off: true }, 'ruby', 3)).toEqual({ off: true, cost: { coins: 50, ruby: 3 } })
  expect(withAmount({ cost: { ruby: 3 } }, 'ruby', undefined)).toEqual({ cost: {} })
})

test('converts prices of a whole tab upwards, and leaves alone what costs no carrots', () => {
  expect(convertedPrice({ coins: 250 }, 'star', 100, false)).toEqual({ star: 3 })
  expect(convertedPrice({ coins: 50 }, 'star', 100, true)).toEqual({ coins: 50, star: 1 })
  expect(convertedPrice({ ruby: 5 }, 'star', 100, true)).toBeUndefined()
})
