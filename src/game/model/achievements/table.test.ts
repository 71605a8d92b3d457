/*
 * These tests check the built-in badge table, the changes that operators can make to it, and the
 * collection counts that feed some badges. `activeAchievements` is a single array that each
 * rebuild changes in place, so the tests share it. Rebuilding without arguments after each test
 * restores the built-in list for the next one.
 */
import { afterEach, expect, test } from 'vitest'
import { collectionCounts, collectionTotals } from './collection.ts'
import {
  activeAchievements,
  allAchievements,
  HIDDEN_ACHIEVEMENT_IDS,
  rebuildActiveAchievements,
} from './table.ts'

afterEach(() => rebuildActiveAchievements())

const byId = (id: string) => activeAchievements.find((row) => row.id === id)
const text = { pt: 'a', en: 'b', es: 'c' }
const custom = (id: string, more: object = {}) => ({
  ...{ id, category: 1, metric: 'height', target: 5, art: 3, name: text, rule: text },
  ...more,
})

test('gives each badge a unique id and picture', () => {
  expect(new Set(allAchievements.map((row) => row.id)).size).toBe(allAchievements.length)
  expect(new Set(allAchievements.map((row) => row.art)).size).toBe(allAchievements.length)
  expect(byId('platinum-149')).toBe(activeAchievements.at(-1))
  // The target counts only the badges that can be earned, without the retired ones. The platinum
  // badge comes last in the list although its picture number isn't the highest position.
  expect(byId('platinum-149')).toMatchObject({ target: 140, art: 129 })
  expect(byId('height-1000')?.rule).toEqual({
    pt: 'Alcance em uma partida: 1.000 m.',
    en: 'Reach in one run: 1,000 m.',
    es: 'Alcanza en una partida: 1000 m.',
  })
  expect(byId('usedTier:legend-1')?.rule.es).toBe('Alcanza 1200 m con un accesorio de categoría legend.')
  expect(byId('setting:dark-1')?.rule.en).toBe('Climb 800 m in a row with dark theme.')
  expect(byId('usedRelic:relic_heart-1')).toMatchObject({
    art: 116,
    name: { pt: 'Afinidade: Coração Cósmico' },
  })
})

test('applies changes by operators, and adjusts the platinum badge', () => {
  const changes = {
    'height-50': { off: true },
    'streak-3': { off: true },
    'kills-10': { off: true },
    'platinum-149': { off: true, target: 3 },
    'height-100': { target: 9 },
  }
  // Of the 140 badges besides platinum, three are switched off and two are added: 140 - 3 + 2 =
  // 139, plus platinum makes 140 rows. The change to `height-100` has no effect because that badge
  // is retired, and neither `off` nor `target` applies to platinum.
  rebuildActiveAchievements(changes, [custom('c_summer'), custom('c_winter', { target: '12.6' })])
  expect(activeAchievements).toHaveLength(140)
  expect(activeAchievements.slice(-3)).toMatchObject([
    custom('c_summer'),
    custom('c_winter', { target: 13 }),
    { target: 139, rule: { pt: 'Desbloqueie todas as outras 139 conquistas.' } },
  ])
  rebuildActiveAchievements()
  expect(activeAchievements).toEqual(allAchievements.filter((row) => !HIDDEN_ACHIEVEMENT_IDS.has(row.id)))
})

// Built-in targets accept only finite numbers from 1 and are then rounded. The string '20' leaves
// the original 8 in place, whereas a custom badge's target may be a numeric string, such as '12.6'
// above.
test.each([
  [12.6, 13],
  [0, 8],
  [-4, 8],
  ['20', 8],
  [Number.POSITIVE_INFINITY, 8],
])('reads the new target %s as %s', (target, used) => {
  rebuildActiveAchievements({ 'puGun-5': { target } })
  expect(byId('puGun-5')?.target).toBe(used)
})

test('skips invalid badges of operators', () => {
  // Each entry fails one check. `constructor` is a name that plain objects inherit, so the metric
  // has to be looked up among the listed keys only.
  const bad = [
    null,
    custom('c_five5'),
    custom('summer'),
    custom('c_metric', { metric: 'constructor' }),
    custom('c_target', { target: 0 }),
  ]
  // An odd value in these fields is repaired instead of rejecting the badge: category 99 is
  // clamped to 6, the last one, and the blank English name falls back to the Portuguese.
  const strange = { category: 99, art: 'x', name: { pt: 'Lua', en: ' ', es: 'Luna' }, rule: null }
  rebuildActiveAchievements(null, [...bad, custom('c_strange', strange)])
  expect(activeAchievements).toHaveLength(142)
  expect(byId('c_strange')).toMatchObject({
    category: 6,
    art: 0,
    name: { pt: 'Lua', en: 'Lua', es: 'Luna' },
    rule: { pt: '', en: '', es: '' },
  })
  // The limit of 60 keeps indexes 0 to 59, so the 61st badge is dropped.
  rebuildActiveAchievements(
    null,
    Array.from({ length: 61 }, (_, index) => custom(`c_badge${index}`)),
  )
  expect([byId('c_badge59')?.id, byId('c_badge60')]).toEqual(['c_badge59', undefined])
})

test('counts the collection, excluding seasonal pieces, prizes and duplicates', () => {
  const items = [
    'jetpack',
    'jetpack',
    'h_eagle',
    'z_leo',
    'pass_fairy_horn',
    'trail_dust',
    'fur_caramel',
    'crown',
  ]
  // Only two of these five skins count. The repeated jetpack and the repeated relic each count
  // once.
  const skins = ['r_cyber', 'celestial', 'hr_eagle', 'zr_leo', 'carrot_pjs']
  expect(collectionCounts(items, skins, ['relic_star', 'relic_star'])).toEqual({
    ...{ items: 1, skins: 2, allSkins: 2, shopSkins: 2, colors: 1, relicsOwned: 1 },
    shopsComplete: 6,
  })
  expect(collectionTotals).toMatchObject({ relicsOwned: 6, shopsComplete: 58 })
})
