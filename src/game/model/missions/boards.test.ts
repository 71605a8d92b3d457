/*
 * Pins the drawing of goals to fixed moments, because players only share the same goals if every
 * step gives the same result everywhere. The tests go from the ingredients to the outcome: first
 * the hash, the random numbers and the limits of days and weeks, then single dates written out in
 * full, then whole years reduced to one hash. Event boards are kept between calls, so they are
 * cleared before each test to make it draw its own.
 */
import { beforeEach, expect, test } from 'vitest'
import { hashString, seededRandom } from '#game/model/seededRandom.ts'
import { currentMissionBoards } from './boards.ts'
import type { Mission } from './drawBoard.ts'
import { dailyBoardEnd, dayKey, weekKey, weeklyBoardEnd } from './periodKeys.ts'
import { clearSeasonBoards } from './seasonBoards.ts'

beforeEach(clearSeasonBoards)

const dayMs = 86_400_000

test('hashes and random numbers are the same on every device', () => {
  expect(hashString('abc')).toBe(440920331)
  // The seed ends in a day key as `dayKey` writes it, without leading zeros. Three draws in a row
  // also check how the generator moves on.
  const random = seededRandom(hashString('daily|2026-1-5'))
  expect([random(), random(), random()]).toEqual([
    expect.closeTo(0.4239672322, 9),
    expect.closeTo(0.7464325779, 9),
    expect.closeTo(0.217331855, 9),
  ])
})

// Days change at 03:00 UTC, and weeks at that time on Mondays. The first two rows are one
// millisecond apart: 5 January 2026 is a Monday, so both the day and the week change between them.
// The number in a week key counts the days from 1970 to its Monday, so the next week is 7 higher:
// 20451, then 20458.
test.each([
  ['2026-01-05T02:59:59.999Z', '2026-1-4', 'w20451', '2026-01-05T03:00Z', '2026-01-05T03:00Z'],
  ['2026-01-05T03:00:00.000Z', '2026-1-5', 'w20458', '2026-01-06T03:00Z', '2026-01-12T03:00Z'],
  ['2026-12-31T23:00:00.000Z', '2026-12-31', 'w20815', '2027-01-01T03:00Z', '2027-01-04T03:00Z'],
])('%s belongs to the day %s and the week %s', (moment, day, week, dayEnd, weekEnd) => {
  const now = Date.parse(moment)
  expect([dayKey(now), weekKey(now)]).toEqual([day, week])
  expect([dailyBoardEnd(now), weeklyBoardEnd(now)]).toEqual([Date.parse(dayEnd), Date.parse(weekEnd)])
})

// The expected goals, and the hash of a whole year's goals, come from an independent implementation of the rules. If
// these values change, players with an older version see different goals from everyone else.

test('draws the goals of a Monday without an event', () => {
  const boards = currentMissionBoards(Date.parse('2026-01-05T12:00Z'))
  expect(boards.daily.map(line)).toEqual([
    'tough 3: 70 coins',
    'climb 500: 55 coins',
    'bare 350: 70 coins 1 ruby',
  ])
  expect(boards.weekly.map(line)).toEqual([
    'advPerfects 115: 310 coins 1 emerald',
    'platforms 1140: 440 coins 3 emerald',
    'cleanRuns 2: 370 coins 2 emerald',
    'stars 6: 430 coins 2 emerald',
    'gems 15: 430 coins 2 emerald',
  ])
  // Without an event, the end is 0 and not missing. `toMatchObject` ignores the properties not
  // named here.
  expect(boards).toMatchObject({ season: [], seasons: [], seasonInfo: null, ends: { season: 0 } })
})

test('draws a board for every event that is on', () => {
  const boards = currentMissionBoards(Date.parse('2026-06-01T12:00Z'))
  expect(boards.seasons.map(({ info, list }) => [info.key, ...list.map(line)])).toEqual([
    [
      's:namorados:1781406000000',
      'gearCarrots 1110: 1250 coins 3 emerald 2 diamond',
      'space 2800: 1050 coins 2 emerald 1 diamond',
      'runs 204: 1250 coins 2 emerald 2 diamond',
      'climb 35000: 1450 coins 3 emerald 3 diamond',
      'tough 81: 1300 coins 3 emerald 2 diamond',
      'classicPeak 730: 1050 coins 2 emerald 1 diamond',
      'precision 24: 1100 coins 2 emerald 2 diamond',
    ],
    [
      's:junina:1782442800000',
      'gearPerfects 500: 950 coins 2 emerald 1 diamond',
      'stars 40: 1100 coins 2 emerald 2 diamond',
      'cleanRuns 18: 1250 coins 3 emerald 2 diamond',
      'classicCarrots 2770: 1300 coins 3 emerald 2 diamond',
      'feverRun 10: 1050 coins 2 emerald 1 diamond',
      'sprint 570: 1250 coins 3 emerald 2 diamond',
      'marathon 18: 1000 coins 2 emerald 1 diamond',
    ],
  ])
  // Of two events that overlap, the one that ends last is the main one, so it comes second in the
  // sorted list.
  expect(boards.seasonInfo?.key).toBe('s:junina:1782442800000')
  // The very same array, not an equal copy: the main board is looked up by key among `seasons`.
  expect(boards.season).toBe(boards.seasons[1]?.list)
})

test.each([
  [2026, 1_445_401_889],
  [2027, 1_313_843_924],
  [2028, 3_617_429_378],
])('draws the goals of every day of %i', (year, hash) => {
  const lines: string[] = []
  // Noon UTC is far from the change at 03:00, so each step falls into a new day. Weekly and event
  // goals enter the hash again on every day they last.
  for (let now = Date.UTC(year, 0, 1, 12); now < Date.UTC(year + 1, 0, 1); now += dayMs) {
    const { daily, weekly, seasons } = currentMissionBoards(now)
    lines.push(...daily.map(line), ...weekly.map(line))
    for (const { info, list } of seasons) lines.push(info.key, ...list.map(line))
  }
  expect(hashString(lines.join('\n'))).toBe(hash)
})

test('keeps the goals of an event while others begin and end, even on a newly opened page', () => {
  const goals = new Map<string, string>()
  for (let now = Date.parse('2026-05-01'); now < Date.parse('2026-07-06'); now += dayMs) {
    // Forces a new draw for each date, as on a new page. Without this, kept boards could hide a
    // draw that depends on the day.
    clearSeasonBoards()
    for (const { info, list } of currentMissionBoards(now).seasons) {
      const lines = list.map(line).join()
      // The first time an event is seen, its goals are compared with themselves. Later days must
      // repeat them exactly.
      expect(goals.get(info.key) ?? lines).toBe(lines)
      goals.set(info.key, lines)
    }
  }
  // Makes sure that the loop really met events, as it would also pass without any.
  expect(goals.size).toBe(4)
})

/**
 * Writes a goal as one line, such as `bare 350: 70 coins 1 ruby`. Currencies without an amount are
 * left out, and their order is fixed by the list here.
 */
function line({ tpl, target, reward }: Mission): string {
  const amounts = (['coins', 'ruby', 'emerald', 'diamond'] as const).filter((currency) => reward[currency])
  return `${tpl.id} ${target}: ${amounts.map((currency) => `${reward[currency]} ${currency}`).join(' ')}`
}
