/*
 * Checks the season pass rules as plain calculations: which season a moment falls in, how XP maps
 * to levels, what each level pays, and how stored progress is cleaned and merged. Expected dates,
 * totals and amounts are written out as literals, so changing the XP curve, the theme order or the
 * reward rules makes them fail. The record tests hand raw objects straight to the normalizer.
 */
import { expect, test } from 'vitest'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import { PASS_MAX_XP, passLevelForXp, seasonPassLevelRewards, xpForPassLevel } from './levels.ts'
import { mergeSeasonPassRecords, normalizeSeasonPassRecord } from './record.ts'
import { currentSeason, SEASON_PASS_THEMES } from './seasons.ts'

// Seasons change at 03:00 UTC on the 14th, midnight in Brasília, so the first two rows are one
// millisecond apart. Negative indexes must still find a theme: −1 wraps around to the fourth, and
// −4 to the first.
test.each([
  ['2026-11-14T02:59:59.999Z', 'rainforest-2026-08', -1],
  ['2026-11-14T03:00Z', 'ocean-2026-11', 0],
  ['2027-02-14T02:59Z', 'ocean-2026-11', 0],
  ['2027-02-14T03:00Z', 'fairy-2027-02', 1],
  ['2027-07-31T12:00Z', 'dino-2027-05', 2],
  ['2027-08-31T12:00Z', 'rainforest-2027-08', 3],
  ['2028-01-01T00:00Z', 'ocean-2027-11', 4],
  ['2025-11-14T03:00Z', 'ocean-2025-11', -4],
])('the season at %s is %s', (time, id, index) => {
  const season = currentSeason(new Date(time))
  expect(season).toMatchObject({ id, index, theme: { id: id.split('-')[0] } })
  expect(currentSeason(season.start)).toEqual(season)
  expect(currentSeason(new Date(season.end.getTime() - 1))).toEqual(season)
  expect(currentSeason(season.end).index).toBe(index + 1)
})

test('requires more XP for every level', () => {
  const totals = { 0: 0, 1: 140, 2: 280, 3: 435, 4: 608, 5: 799, 10: 2123, 20: 8112, 30: 25116, 40: 73397 }
  // Level 3 needs 140 + round(140 × 2.11) = 435 XP. Level 51 is clamped to 50.
  for (const [level, total] of [...Object.entries(totals), ['49', 189518], ['50', 210490], ['51', 210490]]) {
    expect(xpForPassLevel(Number(level)), `level ${level}`).toBe(total)
  }
  expect([139, 140, 500, PASS_MAX_XP - 1, PASS_MAX_XP].map(passLevelForXp)).toEqual([0, 1, 3, 49, 50])
})

test('gives carrots on every level, something rarer on some, and the pieces of the theme on four', () => {
  for (const theme of SEASON_PASS_THEMES) {
    const rewards = seasonPassLevelRewards(theme)
    const { fur, trail, accessory, outfit } = theme.pieces
    const pieces = rewards.filter((reward) => reward.piece)
    expect(pieces.map(({ level, amounts, item, skin }) => [level, amounts, item ?? skin])).toEqual([
      [15, {}, fur],
      [30, {}, trail],
      [40, {}, accessory],
      [50, {}, outfit],
    ])
    for (const { item, skin } of pieces) {
      const prize = item ? catalogItem(item) : skinCatalog.find((row) => row.id === skin)
      expect(prize?.daily).toBe(true)
    }
  }
  const amounts = seasonPassLevelRewards(SEASON_PASS_THEMES[0]!).map((reward) => reward.amounts)
  const level = (number: number) => amounts[number - 1]
  expect([1, 3, 5, 7, 10, 14, 20].map(level)).toEqual([
    { coins: 95 },
    { coins: 125, ruby: 1 },
    { coins: 155, emerald: 1 },
    { coins: 185, star: 1 },
    { coins: 230, diamond: 1 },
    { coins: 290, star: 1 },
    { coins: 380, diamond: 1 },
  ])
  // Divisibility by 10, 5, 7 and 3 is tried in that order, and the first match wins: 21 gives
  // stars rather than rubies, 35 emeralds rather than stars. Amounts grow with the level: 42 pays
  // 1 + floor(42 / 20) = 3 stars.
  expect([21, 25, 35, 42, 48, 49].map(level)).toEqual([
    { coins: 395, star: 2 },
    { coins: 455, emerald: 2 },
    { coins: 605, emerald: 2 },
    { coins: 710, star: 3 },
    { coins: 800, ruby: 3 },
    { coins: 815, star: 3 },
  ])
  const carrotsAlone = amounts.flatMap((row, index) =>
    row.coins && !row.ruby && Object.keys(row).length === 1 ? index + 1 : [],
  )
  expect(carrotsAlone).toEqual([
    1, 2, 4, 8, 11, 13, 16, 17, 19, 22, 23, 26, 29, 31, 32, 34, 37, 38, 41, 43, 44, 46, 47,
  ])
})

test('reads what any version stored, and keeps the last 24 seasons', () => {
  // Only 2 and 3 survive as claimed levels: the repeated 3 collapses, 0 and 51 are out of range,
  // 2.5 isn't whole and '4' is a string.
  const entry = { xp: '900.5', claimed: [3, 3, 0, 51, 2.5, '4', 2] }
  const normal = { xp: 900, claimed: [2, 3] }
  const seasons = { 'sea-2026-11': entry, 'ocean-2026-11': entry, 'dino-2027-05': 7 }
  const read = { v: 1, seasons: { 'ocean-2026-11': normal, 'dino-2027-05': { xp: 0, claimed: [] } } }
  expect(normalizeSeasonPassRecord({ v: 1, seasons })).toEqual(read)
  expect(normalizeSeasonPassRecord(seasons)).toEqual(read)
  for (const raw of [null, 'text', [seasons], { seasons: [seasons] }]) {
    expect(normalizeSeasonPassRecord(raw)).toEqual({ v: 1, seasons: {} })
  }
  const thirty = Array.from({ length: 30 }, (_, year) => [`ocean-${2026 + year}-11`, entry] as const)
  const kept = Object.keys(normalizeSeasonPassRecord({ seasons: Object.fromEntries(thirty) }).seasons)
  expect(kept).toEqual(thirty.slice(6).map(([id]) => id))
})

test('merges the seasons of two devices', () => {
  const [here, there] = [
    { seasons: { 'ocean-2026-11': { xp: 900, claimed: [2, 1] } } },
    { seasons: { 'fairy-2027-02': { xp: 5 }, 'ocean-2026-11': { xp: 400, claimed: [10, 2, 3] } } },
  ]
  const merged = mergeSeasonPassRecords(here, there)
  expect(merged.seasons).toEqual({
    'ocean-2026-11': { xp: 900, claimed: [1, 2, 3, 10] },
    'fairy-2027-02': { xp: 5, claimed: [] },
  })
  // `toEqual` ignores the order of keys, but the order matters: normalizing keeps the last 24
  // entries, so newer seasons must stay at the end.
  expect(Object.keys(merged.seasons)).toEqual(['ocean-2026-11', 'fairy-2027-02'])
})
