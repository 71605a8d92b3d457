/*
 * Runs the season pass against real local storage, from earning XP to claiming rewards and marking
 * a season as seen. Two mocks observe the side effects: one counts the window events, the other
 * receives the payments. Times are passed in explicitly, so the results don't depend on the clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getStars } from '#game/model/progress/records.ts'
import { getWardrobe, STARTER_ITEMS } from '#game/model/progress/wardrobe.ts'
import { onRewardSource } from '#game/model/rewardSource.ts'
import { loadGemWallet } from '#game/model/wallet/gemWallet.ts'
import { PASS_MAX_XP } from './levels.ts'
import {
  addSeasonPassXp,
  claimSeasonPassLevel,
  isSeasonPassSeen,
  markSeasonPassSeen,
  seasonPassEvent,
  seasonPassStatus,
} from './seasonPass.ts'

const announced = vi.fn()
const paid = vi.fn()
const now = new Date('2027-06-01T12:00Z')
/**
 * The exact moment at which the season containing `now` ends and the following one begins.
 */
const nextSeason = new Date('2027-08-14T03:00Z')

beforeEach(() => {
  localStorage.clear()
  vi.resetAllMocks()
  onRewardSource(paid)
  window.addEventListener(seasonPassEvent, announced)
})
afterEach(() => {
  vi.restoreAllMocks()
  window.removeEventListener(seasonPassEvent, announced)
})

test('turns XP into levels until the season is full', () => {
  // Rounds down to 0 XP, which must neither store nor announce anything.
  expect(addSeasonPassXp(0.9, now)).toBeNull()
  expect([announced.mock.calls.length, localStorage.length]).toEqual([0, 0])

  expect(addSeasonPassXp(500.7, now)).toEqual({
    seasonId: 'dino-2027-05',
    beforeXp: 0,
    afterXp: 500,
    beforeLevel: 0,
    afterLevel: 3,
    gained: 500,
    unlocked: [1, 2, 3],
  })
  const status = seasonPassStatus(now)
  expect(status).toMatchObject({ xp: 500, level: 3, floor: 435, next: 608, intoLevel: 65, needed: 173 })
  expect(status.claimable.map((reward) => reward.level)).toEqual([1, 2, 3])

  addSeasonPassXp(209_900, now)
  // The total was 210,400, so only 90 of the 300 XP fit below the maximum of 210,490.
  expect(addSeasonPassXp(300, now)).toMatchObject({ afterXp: PASS_MAX_XP, gained: 90, unlocked: [50] })
  expect(addSeasonPassXp(300, now)).toMatchObject({ gained: 0, unlocked: [] })
  expect(seasonPassStatus(now)).toMatchObject({ level: 50, next: null, intoLevel: 0, needed: 0 })
  expect(seasonPassStatus(nextSeason)).toMatchObject({ xp: 0, level: 0, floor: 0, next: 140, claimable: [] })
  // The four calls that added at least 1 XP, including the last one, which gained nothing because
  // the pass was full.
  expect(announced).toHaveBeenCalledTimes(4)
})

test('pays each level once, and only in its season', () => {
  addSeasonPassXp(PASS_MAX_XP, now)
  // Runs during the payment: the claim must already be stored by then.
  paid.mockImplementation(() => expect(seasonPassStatus(now).claimed).toContain(7))
  expect(claimSeasonPassLevel(7, now)?.amounts).toEqual({ coins: 185, star: 1 })
  expect(paid).toHaveBeenCalledExactlyOnceWith('pass', { coins: 185, star: 1 })
  for (const level of [7, 0, 51, 2.5]) expect(claimSeasonPassLevel(level, now)).toBeNull()
  expect(claimSeasonPassLevel(1, nextSeason)).toBeNull()

  expect(claimSeasonPassLevel(15, now)).toMatchObject({ item: 'fur_pass_dino', amounts: {} })
  expect(claimSeasonPassLevel(50, now)).toMatchObject({ skin: 'pass_dino', amounts: {} })
  // Winning a fur or an outfit adds it to the player's collection without putting it on, so
  // `color` and `skin` stay null.
  expect(getWardrobe()).toMatchObject({ coins: 185, owned: [...STARTER_ITEMS, 'fur_pass_dino'], color: null })
  expect([loadGemWallet().skins, loadGemWallet().skin, getStars()]).toEqual([['pass_dino'], null, 1])
  expect(seasonPassStatus(now).claimed).toEqual([7, 15, 50])
  // One for the XP and three for the successful claims. Refused claims announce nothing.
  expect(announced).toHaveBeenCalledTimes(4)
})

test('introduces every season once', () => {
  markSeasonPassSeen(now)
  expect([isSeasonPassSeen(now), isSeasonPassSeen(nextSeason)]).toEqual([true, false])
})
