/*
 * Checks what an ended run leaves in local storage and in the returned results, for Classic and
 * Roguelike runs. The tests build a world by hand instead of playing a climb, settle it, and read
 * the values back through the model's own getters. Storage carries over between the runs of one
 * test, so a second run is measured against the first one's records. Some tests replace or fill
 * the storage to see the order of writes and the behaviour when it refuses them.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { newRunCounters } from '#game/model/achievements/finishedRun.ts'
import { loadAchievements } from '#game/model/achievements/record.ts'
import { copyAppearance } from '#game/model/appearance.ts'
import { loadAdventureBest } from '#game/model/cards/adventureBest.ts'
import { seasonPassStatus } from '#game/model/pass/seasonPass.ts'
import {
  getBest,
  getBestHeight,
  getBestStreak,
  getStars,
  saveBestHeight,
} from '#game/model/progress/records.ts'
import { getWardrobe } from '#game/model/progress/wardrobe.ts'
import { loadGemWallet } from '#game/model/wallet/gemWallet.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import type { RunStats } from '#game/world/sim/types.ts'
import { fillStorage } from '#shell/fullStorage.fixture.ts'
import type { RunNotes } from './gameState.ts'
import { settleRun } from './settleRun.ts'

// Records left by an earlier test would decide whether a run counts as a best one.
beforeEach(() => localStorage.clear())

const defaultStats: RunStats = {
  height: 900,
  platforms: 120,
  carrots: 40,
  perfects: 12,
  mult: 1,
  score: 5000,
  time: 300,
  bestStreak: 4,
}

/**
 * The 45 collected carrots differ from the 40 in the stats, so the expected values show which
 * figure was used: 40 are paid as coins, 45 count towards the achievements.
 */
function endedRun(adventure: boolean, stats: Partial<RunStats> = {}): { world: GameWorld; run: RunNotes } {
  const world = new GameWorld()
  world.adventure = adventure
  world.reset()
  world.arm()
  world.over = true
  world.stats = { ...defaultStats, ...stats }
  world.orangeCollected = 45
  world.gems = { ruby: 2, emerald: 0, diamond: 1 }
  world.starsCollected = 3
  // The achievements are loaded here, so a run built after another one was settled starts from
  // that one's progress.
  const run = {
    look: copyAppearance(),
    counters: newRunCounters(),
    achievementsBefore: loadAchievements(),
    countedInRun: {},
    wipe: null,
    inputs: { real: 0, fake: 0 },
    ticket: null,
  }
  return { world, run }
}

/**
 * Builds a fresh world for every call, but keeps the storage.
 */
function settle(adventure: boolean, stats?: Partial<RunStats>) {
  const { world, run } = endedRun(adventure, stats)
  return settleRun(world, run)
}

// The stored height of 1000 exceeds the run's 900, which leaves it 100 metres short although its
// score is a record.
test('pays a Classic run and stores its records', () => {
  saveBestHeight(1000)
  const results = settle(false)
  expect(results).toMatchObject({
    earned: 40,
    isBestScore: true,
    isBestHeight: false,
    metresShort: 100,
    bestHeight: 1000,
    isBestStreak: true,
    cards: null,
  })
  expect(getWardrobe().coins).toBe(40)
  expect(loadGemWallet()).toMatchObject({ ruby: 2, emerald: 0, diamond: 1 })
  expect(getStars()).toBe(3)
  expect(getBest()).toMatchObject({ score: 5000, height: 900 })
  expect(getBestHeight()).toBe(1000)
  expect(getBestStreak()).toBe(4)
  expect(seasonPassStatus().xp).toBe(900)
  expect(loadAchievements().counters).toMatchObject({ classicRuns: 1, orange: 45, cleanHeight: 900 })
  expect(results.journey?.some(({ done }) => done)).toBe(true)

  // Score and height are judged separately: 1200 beats 1000, while 10 points don't beat 5000. A
  // streak that equals the stored 4 is no record.
  expect(settle(false, { height: 1200, score: 10, bestStreak: 4 })).toMatchObject({
    isBestScore: false,
    isBestHeight: true,
    metresShort: 0,
    bestHeight: 1200,
    isBestStreak: false,
  })
})

test('stores everything that a run earned as one change', () => {
  const written: string[] = []
  // Keeps the real method, because the spy replaces it on the prototype and still has to store the
  // values.
  const write = Storage.prototype.setItem
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    written.push(key)
    write.call(this, key, text)
  })
  settle(false)
  vi.restoreAllMocks()
  // The journal, which contains the whole change, is written before the individual values.
  expect(written[0]).toBe('zq:change')
  expect(written.filter((key) => key === 'zq:change')).toHaveLength(1)
  expect(written).toEqual(
    expect.arrayContaining(['zorboclimb.wardrobe.v1', 'zorboclimb.gems.v1', 'zorboclimb.stars.v1']),
  )
  // Without duplicates, the set is as large as the list, so no key was written twice.
  expect(new Set(written).size).toBe(written.length)
})

// Spending takes 25 of the 40 carrots, which leaves 15. The bonus of 100 brings the payment to
// 115, while the stored best run keeps the 15.
test('pays the carrots that a Roguelike run showed, and compares runs by height', () => {
  const { world, run } = endedRun(true)
  world.bonusCoins = 100
  world.spend(25)
  world.cards = { spring: 2 }
  const shown = world.runCoins()
  expect(shown).toBe(115)
  expect(settleRun(world, run)).toMatchObject({
    earned: 115,
    isBestHeight: true,
    metresShort: 0,
    cards: { spring: 2 },
  })
  expect(getWardrobe().coins).toBe(115)
  expect(loadAdventureBest()).toMatchObject({ h: 900, cards: { spring: 2 }, carrots: 15 })
  expect(getBest()).toBeNull()
  expect(settle(true, { height: 899 }).isBestHeight).toBe(false)
})

// Coins don't depend on the time, but the pass, the goals and the journey do.
test('pays a run that took no time, but counts it for nothing else', () => {
  const results = settle(false, { time: 0, height: 0, score: 0, bestStreak: 0 })
  expect(results).toMatchObject({ earned: 40, pass: null, goals: null, journey: null, isBestScore: false })
  expect(loadAchievements().counters.classicRuns).toBeUndefined()
})

// An unreadable height counts as 0, so the run can't fall short of it.
test('replaces records that cannot be read', () => {
  localStorage.setItem('zorboclimb.best.v2', '{"score":"much"}')
  localStorage.setItem('zorboclimb.besth.v2', 'high')
  localStorage.setItem('zorboclimb.advBest', '[1]')
  expect(settle(false)).toMatchObject({ isBestScore: true, isBestHeight: true, metresShort: 0 })
  expect(settle(true)).toMatchObject({ isBestHeight: true })
})

// The first run stores 40 coins, 3 stars and 900 XP, and the second doubles them. Coins and stars
// keep their number of digits, but 1800 is longer than 900. With no free characters, the XP
// therefore stays at 900 and no pass result is reported.
test.each([
  { free: 0, kept: { coins: 80, stars: 6, xp: 900 }, isRefused: true, reportsPass: false },
  { free: 50, kept: { coins: 80, stars: 6, xp: 1800 }, isRefused: false, reportsPass: true },
  { free: 5000, kept: { coins: 80, stars: 6, xp: 1800 }, isRefused: false, reportsPass: true },
])('stores what fits into $free free characters, and reports whether something is missing', (row) => {
  settle(false)
  fillStorage(row.free)
  const { isRefused, pass } = settle(false)
  expect([isRefused, pass !== null]).toEqual([row.isRefused, row.reportsPass])
  const kept = { coins: getWardrobe().coins, stars: getStars(), xp: seasonPassStatus().xp }
  expect(kept).toEqual(row.kept)
})

// Only the best height is refused. The coins are 40 and not 80, so the abandoned first attempt
// left nothing behind, and the 7 jumps show that the repeated attempt counted them again.
test('stores everything that the device accepts, including the counters of the climb', () => {
  const write = Storage.prototype.setItem
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    if (key === 'zorboclimb.besth.v2') throw new Error('quota')
    write.call(this, key, text)
  })
  const { world, run } = endedRun(false)
  world.ach = { jumps: 7 }
  expect(settleRun(world, run).isRefused).toBe(true)
  vi.restoreAllMocks()
  expect([getWardrobe().coins, getBest()?.score, getBestHeight()]).toEqual([40, 5000, 0])
  expect(loadAchievements().counters).toMatchObject({ jumps: 7, classicRuns: 1 })
})
