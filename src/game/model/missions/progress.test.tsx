/*
 * Tests how runs become saved progress, claims, bonuses and summaries, using the real boards of
 * fixed dates and the real wallets. Runs enter through addRunToMissions, which updates the record
 * in localStorage; the other functions then read that record. Storage and both mocks are reset
 * before each test, so the exact coin totals and call counts depend only on the test's own steps.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getStars } from '#game/model/progress/records.ts'
import { getWardrobe } from '#game/model/progress/wardrobe.ts'
import { onRewardSource } from '#game/model/rewardSource.ts'
import { loadGemWallet } from '#game/model/wallet/gemWallet.ts'
import { currentMissionBoards } from './boards.ts'
import type { Mission } from './drawBoard.ts'
import {
  claimMission,
  isBoardBonusGiven,
  isMissionClaimable,
  missionBoardKey,
  missionProgress,
  missionSummary,
  missionsChangedEvent,
} from './progress.ts'
import { claimedMissionCount, loadMissionRecord, type MissionRecord, saveMissionRecord } from './record.ts'
import {
  addRunToMissions,
  liveMissionProgress,
  missionProgressSnapshot,
  missionRunSummary,
} from './runProgress.ts'
import type { MissionRun } from './templates.ts'

// The goals on this date, with their targets. Daily: tough 3, climb 500, bare 350. Weekly: advPerfects 115, platforms
// 1140, cleanRuns 2, stars 6, gems 15.
const monday = Date.parse('2026-01-05T12:00Z')
const dayMs = 86_400_000
const { daily, weekly } = currentMissionBoards(monday)
/**
 * Relies on the order in which the daily board is drawn. If the draw or the templates change,
 * these names and the numbers below no longer fit.
 */
const [tough, climb, bare] = daily as [Mission, Mission, Mission]

const idle: MissionRun = {
  adventure: false,
  height: 0,
  perfects: 0,
  platforms: 0,
  carrots: 0,
  gems: 0,
  stars: 0,
  fever: 0,
  streak: 0,
  hits: 1,
  seconds: 1,
}
/**
 * Wears an accessory, so its height counts towards `climb` but not `bare`. Tests set `accessory`
 * to null to advance `bare`.
 */
const short = { ...idle, height: 200, accessory: 'cap', platforms: 100 }

const changed = vi.fn()
const paid = vi.fn()

beforeEach(() => {
  localStorage.clear()
  changed.mockClear()
  paid.mockClear()
  window.addEventListener(missionsChangedEvent, changed)
  onRewardSource(paid)
})
afterEach(() => {
  window.removeEventListener(missionsChangedEvent, changed)
  onRewardSource(() => {})
  vi.restoreAllMocks()
})

test('adds runs up, keeps the best one, and removes boards that are over', () => {
  addRunToMissions(short, monday)
  addRunToMissions({ ...short, height: 120 }, monday)
  // The heights add up to 200 + 120 = 320 for `climb`. Only the run of 200 counts for `tough`, and
  // `bare` stays at 0 because both runs wore the cap.
  expect(daily.map((mission) => missionProgress(mission))).toEqual([1, 320, 0])
  expect(loadMissionRecord()).toEqual({
    'daily|2026-1-5': { p: { tough: 1, climb: 320 }, c: [] },
    'weekly|w20458': { p: { platforms: 200 }, c: [] },
  })
  expect(changed).toHaveBeenCalledTimes(2)

  addRunToMissions(idle, monday + dayMs)
  // A day later, Monday's daily entry is gone, while the weekly entry stays because its week is
  // still running.
  expect(Object.keys(loadMissionRecord())).toEqual(['weekly|w20458', 'daily|2026-1-6'])

  const event = Date.parse('2026-06-01T12:00Z')
  const best = currentMissionBoards(event).season.find((mission) => mission.tpl.id === 'sprint')!
  addRunToMissions({ ...short, h90: 300 }, event)
  addRunToMissions({ ...short, h90: 250 }, event)
  // This goal keeps the best run, so the later 250 neither replaces the 300 nor adds to it.
  expect(missionProgress(best)).toBe(300)
})

test('pays the reward of a goal once, when it is reached', () => {
  addRunToMissions({ ...short, height: 499 }, monday)
  expect(claimMission(climb)).toBe(false)
  addRunToMissions({ ...short, height: 100 }, monday)
  // The runs add up to 599, but missionProgress caps the result at the target.
  expect(missionProgress(climb)).toBe(500)
  expect(missionSummary(monday)).toEqual({ ready: 1, done: 0, total: 8 })

  expect([claimMission(climb), claimMission(climb)]).toEqual([true, false])
  expect(getWardrobe().coins).toBe(55)
  expect(paid.mock.calls).toEqual([['missions', { coins: 55, star: 0 }]])
  expect(claimedMissionCount()).toBe(1)
  expect(missionSummary(monday)).toEqual({ ready: 0, done: 1, total: 8 })
  // Two runs and one successful claim. The refused claims, one before the target and one after
  // payment, dispatch nothing.
  expect(changed).toHaveBeenCalledTimes(3)
})

test('pays the bonus of a complete week once, before any claim', () => {
  // Every weekly goal has reached its target except `platforms`, which is one short of 1140. The
  // idle run adds none, so the next run, with one platform, completes the board.
  const almost = { advPerfects: 900, platforms: 1139, cleanRuns: 2, stars: 6, gems: 15 }
  saveMissionRecord({ 'weekly|w20458': { p: almost, c: [] } })
  expect(addRunToMissions(idle, monday)).toEqual([])
  const bonus = { coins: 1000, ruby: 3, emerald: 3, star: 2 }
  expect(addRunToMissions({ ...idle, platforms: 1 }, monday)).toEqual([{ board: 'weekly', bonus }])
  expect(addRunToMissions({ ...idle, platforms: 1 }, monday)).toEqual([])
  expect([getWardrobe().coins, loadGemWallet(), getStars()]).toMatchObject([1000, { ruby: 3, emerald: 3 }, 2])
  expect(paid.mock.calls).toEqual([['missions', bonus]])
  expect(isBoardBonusGiven(weekly[0]!)).toBe(true)
})

test('pays the bonus of an event and names the event', () => {
  const summer = Date.parse('2026-01-20T12:00Z')
  saveMissionRecord(complete(currentMissionBoards(summer).season))
  // The saved goals are already complete, so even an idle run triggers the bonus.
  expect(addRunToMissions(idle, summer)).toMatchObject([{ board: 'season', season: 'verao' }])
  expect(loadGemWallet().diamond).toBe(3)
})

test('keeps the run, and pays the bonus later, if storage refuses the bonus', () => {
  saveMissionRecord(complete(weekly))
  // Kept from before the spy is installed, so that the mock can pass on other writes without
  // calling itself.
  const write = Storage.prototype.setItem
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    // Fails only the write of the stars, which are one part of the weekly bonus. The coins must
    // then stay at 0 too, and the board must not be marked as paid, while the run's own progress
    // is kept.
    if (key === 'zorboclimb.stars.v1') throw new Error('quota')
    write.call(this, key, text)
  })
  expect(addRunToMissions(short, monday)).toEqual([])
  expect([getWardrobe().coins, isBoardBonusGiven(weekly[0]!), missionProgress(climb)]).toEqual([
    0,
    false,
    200,
  ])
  vi.restoreAllMocks()
  // The board is still complete and unpaid, so the next run pays the bonus once storage works
  // again.
  expect(addRunToMissions(idle, monday)).toHaveLength(1)
})

test('reports which goals a run reached and which it advanced furthest', () => {
  addRunToMissions({ ...short, height: 400 }, monday)
  const before = missionProgressSnapshot(monday)
  expect(missionRunSummary(before, monday)).toEqual({ done: [], near: [], show: false })

  addRunToMissions({ ...short, platforms: 110, accessory: null }, monday)
  const summary = missionRunSummary(before, monday)
  expect(summary.done).toEqual([{ m: climb, before: 400, after: 500 }])
  // The order fits the share of the target that the run added: 200 of 350, then 1 of 3, then 110
  // of 1140. `climb` is missing here because it was reached and is listed under `done`.
  expect(summary.near.map(({ m, before, after }) => [m.tpl.id, before, after])).toEqual([
    ['bare', 0, 200],
    ['tough', 1, 2],
    ['platforms', 100, 210],
  ])
  expect(summary.show).toBe(true)

  const later = missionProgressSnapshot(monday)
  addRunToMissions({ ...idle, platforms: 113 }, monday)
  // The gain of 113 out of 1140 is just under a tenth of the target. It is listed, but isn't
  // enough to show the summary.
  expect(missionRunSummary(later, monday)).toMatchObject({ near: [{ before: 210, after: 323 }], show: false })
})

test('reports how far the current run would advance the unclaimed goals', () => {
  addRunToMissions({ ...short, height: 500 }, monday)
  claimMission(climb)
  const live = liveMissionProgress({ ...short, height: 400, accessory: null }, monday)
  // `climb` would come between these two, but it is already claimed. The live value of `bare` is
  // capped: a height of 400 gives 350.
  expect(live.slice(0, 2)).toEqual([
    { m: tough, saved: 1, live: 2 },
    { m: bare, saved: 0, live: 350 },
  ])
  // The live values are only a forecast. Nothing was saved, so `bare` still has no progress to
  // claim.
  expect(isMissionClaimable(bare)).toBe(false)
})

/**
 * Builds a record in which each goal is exactly at its target, with nothing claimed and no bonus
 * paid. All goals of a board share one key, so the first one supplies it.
 */
function complete(board: readonly Mission[]): MissionRecord {
  const p = Object.fromEntries(board.map(({ tpl, target }) => [tpl.id, target]))
  return { [missionBoardKey(board[0]!)]: { p, c: [] } }
}
