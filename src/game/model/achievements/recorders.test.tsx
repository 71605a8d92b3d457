/*
 * These tests check the badge recorders from end to end: each one calls a recorder with a run's
 * results or look, then reads the counters back from the saved record. Storage is the only link
 * between the two steps, so it must be empty when a test starts. Within a test, later calls build
 * on the counters that earlier calls stored, and their order matters.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Appearance } from '#game/model/appearance.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import {
  newRunCounters,
  POWER_QUARTET,
  recordOutfitSetAchievements,
  recordRunAchievements,
} from './finishedRun.ts'
import { loadAchievements } from './record.ts'
import { recordOwnershipAchievements } from './recorders.ts'
import { recordGearAchievements, recordInRunAchievements } from './runningRun.ts'
import { allAchievements } from './table.ts'

beforeEach(() => localStorage.clear())

const bare: Appearance = { skin: null, color: null, accessory: null, trail: null, relics: [], style: 'off' }
const counters = () => loadAchievements().counters

// Both runs reuse the same `run` counters, so totals show up doubled: 12 + 12 = 24 perfects and 61
// + 1 = 62 seconds. Best values don't add up: the height stays 320, not 570, and the streak stays
// 6. `uniqueCards` is 4 because spring appears in both runs but counts once, beside shield, chest
// and bag.
test('adds a finished run to the career', () => {
  const stats = { height: 320, platforms: 40, perfects: 12, carrots: 7, time: 61 }
  const counted = { stars: 2, fever: 1, streak: 6, picks: 3, treasures: 1, cleanHeight: 320 }
  const run = { ...newRunCounters(), ...counted }
  const gems = { ruby: 2 }
  recordRunAchievements(stats, run, { spring: 3, shield: 3, chest: 1 }, gems, true, 'crt', 1, true)
  const second = { ...stats, height: 250, time: 1 }
  recordRunAchievements(second, run, { spring: 1, bag: 1 }, gems, false, 'pixel', 1, true)
  expect(counters()).toMatchObject({
    ...{ perfects: 24, platforms: 80, orange: 14, ruby: 4, emerald: 0, diamond: 0, playSeconds: 62 },
    ...{ advRuns: 1, classicRuns: 1, classicBonusRuns: 1, crtRuns: 1, pixelRuns: 0, rerolls: 2 },
    ...{ stars: 4, fever: 2, picks: 6, treasures: 2, fastEnd: 1, height: 320, streak: 6, cleanHeight: 320 },
    ...{ uniqueCards: 4, maxCards: 1, 'card:spring': 1, 'card:chest': 1, 'card:bag': 1 },
  })
})

// Sharing `seen` makes the four calls one run, so 3 and then 5 shots add 3 + 2 = 5 rather than 8.
// At 120 m nothing has grown and no new badge is due, so the stored height stays 90 until the next
// shot saves it. At 150 m the height is saved by itself because it unlocks `height-50`. The test
// therefore needs that badge's target to lie above 120 and at most 150, whatever its id suggests.
test('adds a run’s counts once, and stores a height alone only for a badge', () => {
  const seen = {}
  recordInRunAchievements({ shots: 3, kills: 1 }, seen, 90.7)
  recordInRunAchievements({ shots: 3, kills: 1 }, seen, 120)
  expect(counters()).toMatchObject({ shots: 3, kills: 1, height: 90 })
  recordInRunAchievements({ shots: 5, kills: 1 }, seen, 120)
  expect(counters()).toMatchObject({ shots: 5, kills: 1, height: 120 })
  recordInRunAchievements({ shots: 5, kills: 1 }, seen, 150)
  expect([counters().height, loadAchievements().unlocked]).toEqual([150, { 'height-50': expect.any(String) }])
})

test('records the gear, the settings and the languages of a climb that was long enough', () => {
  const allRelics = relicTable.map(({ id }) => id)
  const look = { ...bare, skin: 'celestial', accessory: 'jetpack', relics: allRelics }
  // One metre below the 300 that `usedItem` needs. The derived `usedItems` and `usedLanguages` are
  // both 0, which isn't more than a missing counter, so nothing is written at all.
  recordGearAchievements(look, false, { dark: false }, '', 299)
  expect(counters()).toEqual({})
  // The height is enough for every relic counter, but `adventure` is false, so the worn relics are
  // ignored. A setting passed as false leaves no counter behind.
  recordGearAchievements(look, false, { dark: true, fps: false }, 'pt', 1600)
  const worn = { 'usedItem:jetpack': 1, usedItems: 1, 'setting:dark': 1, 'language:pt': 1, usedLanguages: 1 }
  expect(counters()).toMatchObject(worn)
  expect(
    Object.keys(counters()).filter((metric) => /relic/i.test(metric) || metric === 'setting:fps'),
  ).toEqual([])
  // 999 m passes the 500 m limit for single relics but misses the 1000 m limit for `allRelicsRun`.
  // The second language is added to the one already stored, which gives 2.
  recordGearAchievements(look, true, {}, 'en', 999)
  expect(counters()).toMatchObject({
    usedLanguages: 2,
    'usedRelic:relic_dice': 1,
    'usedRelic:relic_heart': 1,
  })
  expect(counters()).not.toHaveProperty('allRelicsRun')
  // Dropping one of the six relics gives 5 and withholds `allRelicsRank`, even at 1500 m with the
  // right skin. The last call then replaces the 5 with 6 instead of adding to it.
  recordGearAchievements({ ...look, relics: allRelics.slice(1) }, true, {}, '', 1500)
  expect(counters()).toMatchObject({ allRelicsRun: 5 })
  expect(counters()).not.toHaveProperty('allRelicsRank')
  recordGearAchievements(look, true, {}, '', 1500)
  expect(counters()).toMatchObject({ allRelicsRun: 6, allRelicsRank: 1 })
})

const skater = { skin: 'r_skate', color: 'fur_electric', accessory: 'skateboard', trail: 'trail_spray' }
const leo = { skin: 'zr_leo', color: 'fur_z_leo', accessory: 'z_leo', trail: 'trail_z_leo' }
const ocean = {
  skin: 'pass_ocean',
  color: 'fur_pass_ocean',
  accessory: 'pass_ocean_crown',
  trail: 'trail_pass_ocean',
}
/**
 * Takes one piece from each of the three looks above, plus a trail that belongs to none of them.
 */
const mixed = { skin: 'r_skate', color: 'fur_pass_ocean', accessory: 'z_leo', trail: 'trail_runes' }

// `counted` must list all the positive counters of the run, so an extra one fails the test too.
// The heights sit at the limits: a complete set counts at 1000 m but not at 999 m. Swapping one
// colour loses the skater counters, and an empty slot loses `mixedRuns` but not `runeHeight`,
// which needs only the trail.
test.each<[name: string, look: Partial<Appearance>, height: number, counted: object]>([
  ['no pieces', {}, 3000, {}],
  ['a whole set', skater, 1500, { completeSetRun: 1, trailHeight: 1500, skaterHeight: 1500 }],
  ['a set on a short run', skater, 999, { trailHeight: 999, skaterHeight: 999 }],
  ['a sign of the zodiac', leo, 800, { dailySetRun: 1, trailHeight: 800 }],
  ['the pieces of a pass', ocean, 1000, { passSetRuns: 1, completeSetRun: 1, trailHeight: 1000 }],
  ['pieces of four origins', mixed, 500, { mixedRuns: 1, trailHeight: 500, runeHeight: 500 }],
  ['four pieces of two origins', { ...skater, color: 'fur_caramel' }, 1000, { trailHeight: 1000 }],
  ['three origins and an empty slot', { ...mixed, color: null }, 500, { trailHeight: 500, runeHeight: 500 }],
])('counts a run with %s towards badges', (_name, look, height, counted) => {
  // Every piece is stored as owned in both places, whichever one it belongs to, so ownership can't
  // affect the result. The filter drops the empty slots.
  const pieces = Object.values(look).filter(Boolean)
  localStorage.setItem('zorboclimb.wardrobe.v1', JSON.stringify({ owned: pieces }))
  localStorage.setItem('zorboclimb.gems.v1', JSON.stringify({ skins: pieces }))
  recordOutfitSetAchievements(height, { ...bare, ...look }, {})
  // The recorder also stores zeros for conditions that weren't met, which would break the exact
  // comparison.
  const positive = Object.entries(counters()).filter(([metric, count]) => count > 0 && metric !== 'platinum')
  expect(Object.fromEntries(positive)).toEqual(counted)
})

// Only the skin is owned, so the set and skater counters stay at 0 despite a complete look at 1500
// m. `trailHeight` still counts, although the trail isn't owned.
test('counts a set only if the player owns it', () => {
  localStorage.setItem('zorboclimb.gems.v1', '{"skins":["r_skate"]}')
  recordOutfitSetAchievements(1500, { ...bare, ...skater }, {})
  expect(counters()).toMatchObject({ completeSetRun: 0, skaterHeight: 0, trailHeight: 1500 })
  expect(recordOwnershipAchievements().counters).toMatchObject({
    skins: 1,
    items: 2,
    colors: 1,
    shopsComplete: 5,
  })
})

// The counter holds how many different powers were used, not how often: the amounts 2, 1 and 9
// would add up to 12, but the result is 2. Comparing the target with the list's length catches a
// power added to one but not the other.
test('the power-up badge requires all six', () => {
  const target = allAchievements.find(({ id }) => id === 'powerQuartet-1')?.target
  expect(target).toBe(POWER_QUARTET.length)
  recordOutfitSetAchievements(10, bare, { puMagnet: 2, rockets: 1, jumps: 9 })
  expect(counters().powerQuartet).toBe(2)
})
