/*
 * Checks badge counting from the stored record through to the announced event, using the real
 * badge table and real storage calls. Most tests seed `localStorage`, record counters directly or
 * by claiming a reward, then compare the reloaded record with the ids collected in `announced`.
 * Storage, mocks and table overrides are shared by all tests, so they are reset around each one.
 * The last test compares two hand-made records without touching storage.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { claimDailyReward } from '#game/model/daily/dailyRewards.ts'
import { currentMissionBoards } from '#game/model/missions/boards.ts'
import { claimMission, missionBoardKey } from '#game/model/missions/progress.ts'
import { claimSeasonPassLevel } from '#game/model/pass/seasonPass.ts'
import { getWardrobe } from '#game/model/progress/wardrobe.ts'
import { achievementProgressDiff } from './progressDiff.ts'
import {
  type AchievementRecord,
  achievementsEvent,
  loadAchievements,
  recordAchievementCounters,
} from './record.ts'
import { activeAchievements, rebuildActiveAchievements } from './table.ts'

/**
 * Has to equal the private `achievementsKey` in `record.ts`, or seeded records would be ignored.
 */
const key = 'zorboclimb.achievements.v1'
const announced: string[][] = []
const listen = (event: WindowEventMap[typeof achievementsEvent]) => announced.push(event.detail.newlyUnlocked)

beforeEach(() => {
  localStorage.clear()
  announced.length = 0
  window.addEventListener(achievementsEvent, listen)
})
afterEach(() => {
  vi.restoreAllMocks()
  // Drops the target override made by one test, which would otherwise leak into later ones.
  rebuildActiveAchievements()
  window.removeEventListener(achievementsEvent, listen)
})

test('counts, keeps the best values and awards each badge once', () => {
  const now = new Date('2026-08-20T12:00Z')
  recordAchievementCounters({ fever: 2, shares: -1, kills: Number.NaN }, { streak: 5 }, now)
  const record = recordAchievementCounters({ fever: 1 }, { streak: 3, height: Number.NaN }, now)
  expect(record).toEqual(loadAchievements())
  // 2 + 1 gives 3 for `fever`, while `streak` keeps the better of 5 and 3. Negative and NaN
  // amounts count as 0 but still create their key. `platinum` is 2 because two badges are earned.
  expect(record.counters).toEqual({ fever: 3, shares: 0, kills: 0, streak: 5, height: 0, platinum: 2 })
  expect(record.unlocked).toEqual({ 'streak-3': now.toISOString(), 'fever-1': now.toISOString() })
  recordAchievementCounters()
  // The empty list shows that the event is sent even when no badge is new.
  expect(announced).toEqual([['streak-3'], ['fever-1'], []])
})

test('awards the platinum badge together with the last of the others', () => {
  // The platinum badge is the last row, so this leaves all the others.
  const others = activeAchievements.slice(0, -1)
  const unlocked = Object.fromEntries(others.map(({ id }) => [id, '2026-08-20T12:00:00.000Z']))
  delete unlocked['warps-1']
  localStorage.setItem(key, JSON.stringify({ unlocked }))
  recordAchievementCounters({ warps: 1 })
  expect(announced).toEqual([['warps-1', 'platinum-149']])
  expect(loadAchievements().counters.platinum).toBe(140)
})

test('applies lowered targets at the next count, and never awards a hidden badge', () => {
  // `ruby` reaches the target of 'ruby-1', yet nothing is announced, because that badge is not
  // among the active ones.
  recordAchievementCounters({ ruby: 3, rockets: 4 })
  rebuildActiveAchievements({ 'rockets-5': { target: 2 } })
  // An unrelated counter is enough, since each call checks every active badge.
  recordAchievementCounters({ shots: 1 })
  expect(announced).toEqual([[], ['rockets-5']])
})

test('reads any stored record, and goes on when it cannot be written', () => {
  for (const text of ['{', 'null', '[]', '{"counters":7,"unlocked":["x",5]}']) {
    localStorage.setItem(key, text)
    expect(loadAchievements().counters).toEqual({})
  }
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('quota')
  })
  // The returned record holds the badge even though it could not be saved.
  expect(recordAchievementCounters({ warps: 1 }).unlocked).toHaveProperty('warps-1')
  expect(announced).toEqual([['warps-1']])
})

test('counts what the daily reward, the goals and the season pass pay', () => {
  const now = new Date('2026-12-01T12:00Z')
  localStorage.setItem('zorboclimb.daily.v1', '{"claims":7}')
  claimDailyReward(now)
  expect(loadAchievements().counters).toMatchObject({ bonusOrange: 120, dailyWeek: 1, fullPass: 0 })

  const levels = Array.from({ length: 49 }, (_, index) => index + 1)
  const seasons = { 'ocean-2026-11': { xp: 1e9, claimed: levels } }
  localStorage.setItem('zorboclimb.season-pass.v1', JSON.stringify({ seasons }))
  // Level 50 completes the 49 seeded levels, and `fullPass` needs the full number of claimed
  // levels.
  claimSeasonPassLevel(50, now)
  expect(loadAchievements().counters).toMatchObject({ bonusOrange: 120, fullPass: 1, dailyBoard: 0 })

  const { daily } = currentMissionBoards()
  const progress = Object.fromEntries(daily.map((mission) => [mission.tpl.id, mission.target]))
  localStorage.setItem(
    'zorboclimb.missions.v1',
    JSON.stringify({ [missionBoardKey(daily[0]!)]: { p: progress } }),
  )
  const paid = daily.map((mission) => {
    expect(claimMission(mission)).toBe(true)
    return loadAchievements().counters.dailyBoard
  })
  // The list counts only once every goal is claimed, so the third claim must already be stored
  // when its reward is counted.
  expect(paid).toEqual([0, 0, 1])
  const carrots = daily.reduce((sum, { reward }) => sum + (reward.coins ?? 0), 120)
  expect(loadAchievements().counters.bonusOrange).toBe(carrots)
  // Amounts of zero are filtered out, so no key is created for them.
  expect(loadAchievements().counters).not.toHaveProperty('bonusStars')
  expect(loadAchievements().unlocked).toHaveProperty('dailyBoard-1')
})

test('pays no reward if the badge counters cannot be stored', () => {
  const write = Storage.prototype.setItem
  // A `function` is used because `write` needs the storage object as `this`, which an arrow
  // function would not receive.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, name, text) {
    if (name === key) throw new Error('quota')
    write.call(this, name, text)
  })
  expect([claimDailyReward(), getWardrobe().coins]).toEqual([null, 0])
  vi.restoreAllMocks()
  // The failed attempt did not use up the day's claim.
  expect(claimDailyReward()).not.toBeNull()
  expect([getWardrobe().coins, loadAchievements().counters.bonusOrange]).toEqual([120, 120])
})

test('lists the badges that a run earned, then the ones that are closest', () => {
  const record = (counters: Record<string, number>, ...ids: string[]): AchievementRecord => ({
    counters,
    unlocked: Object.fromEntries(ids.map((id) => [id, '2026-08-20T12:00:00.000Z'])),
  })
  const before = record({ kills: 9, shots: 10, stars: 10, platinum: 1 }, 'fever-1')
  const after = record({ kills: 20, shots: 20, stars: 50, warps: 0, platinum: 2 }, 'fever-1', 'kills-10')
  const reported = achievementProgressDiff(before, after).map(({ a, ...rest }) => [
    a.id,
    ...Object.values(rest),
  ])
  // 'kills-10' comes first as newly earned, its 20 capped at the target of 15. The rest are sorted
  // by share of the target: 25 of 25 stars, then 50 of 100. 'fever-1' was earned earlier and
  // `warps` is still 0, so neither appears.
  expect(reported).toEqual([
    ['kills-10', 9, 15, true],
    // The counter has reached the target, but the record doesn't list the badge as earned yet.
    ['stars-10', 10, 25, false],
    ['stars-100', 10, 50, false],
    ['shots-25', 10, 20, false],
    ['kills-50', 9, 20, false],
  ])
  expect(achievementProgressDiff(before, after, 1)).toHaveLength(1)
})
