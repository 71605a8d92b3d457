/*
 * Exercises daily claims together with the stored record, wallet and wardrobe they change, while
 * `paid`, `announced` and the spied `crmEvent` capture what a claim reports. Claims within a test
 * build on one another: each stores the count from which the next derives its place in the cycle.
 * Dates are passed in, so results don't depend on when the tests run.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setCurrentLiveConfig } from '#game/model/live/state.ts'
import { getStars } from '#game/model/progress/records.ts'
import { getWardrobe, STARTER_ITEMS } from '#game/model/progress/wardrobe.ts'
import { onRewardSource } from '#game/model/rewardSource.ts'
import { loadGemWallet } from '#game/model/wallet/gemWallet.ts'
import { crmEvent } from '#shell/reporting/crm.ts'
import { DEFAULT_DAILY_DAYS, dailyRewardConfig } from './dailyConfig.ts'
import {
  claimDailyReward,
  dailyGrandPrize,
  dailyRewardEvent,
  dailyRewardStatus,
  mergeDailyRecords,
  normalizeDailyRecord,
  ownedDailyPrizeCount,
} from './dailyRewards.ts'

vi.mock('#shell/reporting/crm.ts', { spy: true })

const announced = vi.fn()
const paid = vi.fn()

/**
 * 15:00 UTC is noon in São Paulo, so the date is the same in both zones. Month 7 is August,
 * because months count from 0.
 */
const noonOfAugust = (day: number) => new Date(Date.UTC(2026, 7, day, 15))

beforeEach(() => {
  localStorage.clear()
  vi.resetAllMocks()
  onRewardSource(paid)
  window.addEventListener(dailyRewardEvent, announced)
})
afterEach(() => {
  setCurrentLiveConfig({})
  window.removeEventListener(dailyRewardEvent, announced)
})

test('pays once per day in São Paulo, continuing the cycle of seven rewards after missed days', () => {
  // In São Paulo, these are 23:59 on August 1 and 00:01 on August 2. In UTC both fall on August 2,
  // so counting UTC days would refuse the second claim.
  const lateEvening = new Date('2026-08-02T02:59Z')
  const afterMidnight = new Date('2026-08-02T03:01Z')
  expect(claimDailyReward(lateEvening)).toEqual({ amounts: { coins: 120 }, prize: null, duplicate: false })
  expect(claimDailyReward(lateEvening)).toBeNull()
  expect(claimDailyReward(afterMidnight)?.amounts).toEqual({ coins: 160, ruby: 2 })
  expect(paid).toHaveBeenLastCalledWith('daily', { coins: 160, ruby: 2 })
  expect(crmEvent).toHaveBeenLastCalledWith('daily_claim', { coins: 160, ruby: 2, day: 2, claims: 2 })
  expect(announced).toHaveBeenCalledTimes(2)

  // Claims three to six, with gaps between them. Together with the first two they pay 120 + 160 +
  // 200 + 250 + 300 + 350 = 1380 coins, 1 + 2 diamonds and 1 + 2 stars.
  for (const day of [5, 9, 13, 14]) claimDailyReward(noonOfAugust(day))
  expect(getWardrobe()).toMatchObject({ coins: 1380, owned: STARTER_ITEMS })
  expect(loadGemWallet()).toMatchObject({ ruby: 2, emerald: 2, diamond: 3, skins: [] })
  expect(getStars()).toBe(3)

  const seventh = noonOfAugust(20)
  expect(dailyRewardStatus(seventh)).toEqual({
    claims: 6,
    lastDay: '2026-08-14',
    day: 6,
    cycle: 0,
    available: true,
  })
  expect(claimDailyReward(seventh)).toEqual({ amounts: {}, prize: 'fur_z_leo', duplicate: false })
  expect(getWardrobe()).toMatchObject({ owned: [...STARTER_ITEMS, 'fur_z_leo'], color: null })
  // Seven claims give 7 % 7 = 0 and one completed cycle.
  expect(dailyRewardStatus(noonOfAugust(21))).toMatchObject({ day: 0, cycle: 1, available: true })
})

test('gives the pieces of the month one after another, then pays instead of giving the outfit again', () => {
  const now = noonOfAugust(20)
  const won = Array.from({ length: 5 }, () => {
    // Puts the player back before a seventh claim. Without `lastDay` the record reads as never
    // claimed, so the same `now` works in every round, while the pieces already won stay owned.
    localStorage.setItem('zorboclimb.daily.v1', '{"claims":6}')
    return [ownedDailyPrizeCount(now), dailyGrandPrize(0, now), claimDailyReward(now)?.prize]
  })
  expect(won).toEqual([
    [0, 'fur_z_leo', 'fur_z_leo'],
    [1, 'trail_z_leo', 'trail_z_leo'],
    [2, 'z_leo', 'z_leo'],
    [3, 'zr_leo', 'zr_leo'],
    [4, 'zr_leo', null],
  ])
  // The outfit is kept among the wallet's skins and the other three pieces in the wardrobe, which
  // is why ownership is looked up in both. Winning it doesn't put it on.
  expect(loadGemWallet()).toMatchObject({ diamond: 2, skins: ['zr_leo'], skin: null })
  expect(getStars()).toBe(5)
  expect(paid).toHaveBeenLastCalledWith('daily', { star: 5, diamond: 2 })
})

test('applies valid settings of the operators', () => {
  const now = noonOfAugust(20)
  // An object replaces its day even if it's empty, so `{}` pays nothing. Within it, unknown
  // currencies and amounts below 1 are dropped and fractions are cut. Days that are missing or
  // aren't objects keep their built-in reward.
  expect(
    dailyRewardConfig({ days: [{ coins: '7', ruby: -1, gold: 3 }, {}, null, 9, { star: 1.5 }] }).days,
  ).toEqual([
    { coins: 7 },
    {},
    DEFAULT_DAILY_DAYS[2],
    DEFAULT_DAILY_DAYS[3],
    { star: 1 },
    DEFAULT_DAILY_DAYS[5],
    {},
  ])
  const rotation = ['r_cyber', 'jetpack', 'pirate', 3]
  expect(dailyRewardConfig({ rotation, duplicate: { star: 1 } })).toMatchObject({
    on: true,
    rotation: ['r_cyber', 'jetpack'],
    duplicate: { star: 1 },
  })
  setCurrentLiveConfig({ daily: { on: false } })
  // The refused claim stores nothing, so the same day can still be claimed below.
  expect([dailyRewardStatus(now).available, claimDailyReward(now)]).toEqual([false, null])
  setCurrentLiveConfig({ daily: { days: [{}] } })
  expect(claimDailyReward(now)).toEqual({ amounts: {}, prize: null, duplicate: false })
})

test('reads any stored record, and waits until after a day that was claimed with a wrong clock', () => {
  expect(normalizeDailyRecord(null)).toEqual({ claims: 0, lastDay: '' })
  expect(normalizeDailyRecord({ claims: '3.7', lastDay: 20260801 })).toEqual({ claims: 3, lastDay: '' })
  // Dates are compared as text, which works because the year comes first and the parts have fixed
  // widths.
  localStorage.setItem('zorboclimb.daily.v1', '{"claims":1,"lastDay":"2026-08-21"}')
  expect(claimDailyReward(noonOfAugust(21))).toBeNull()
  expect(claimDailyReward(noonOfAugust(22))).not.toBeNull()
})

test('keeps the record of the device that claimed more', () => {
  const [fewer, more] = [
    { claims: 10, lastDay: '2026-12-01' },
    { claims: 12, lastDay: '2026-11-30' },
  ]
  expect([mergeDailyRecords(fewer, more), mergeDailyRecords(more, fewer)]).toEqual([more, more])
  // With equal counts the later date wins, whichever side it's on.
  expect(mergeDailyRecords({ ...more, claims: 10 }, fewer)).toEqual(fewer)
  expect(mergeDailyRecords(fewer, { ...more, claims: 10 })).toEqual(fewer)
})
