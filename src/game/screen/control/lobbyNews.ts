import { saoPauloDate } from '#game/model/calendar/brasilia.ts'
import { nextUnseenSeason } from '#game/model/calendar/seasonCollections.ts'
import { dailyRewardStatus } from '#game/model/daily/dailyRewards.ts'
import { isSeasonPassSeen } from '#game/model/pass/seasonPass.ts'
import type { LobbyPopup } from './lobbyPopups.ts'

const newsChecks: Readonly<Record<LobbyPopup, () => boolean>> = {
  season: () => nextUnseenSeason() !== null,
  pass: () => !isSeasonPassSeen(),
  daily: () => dailyRewardStatus().available && saoPauloDate(new Date()) !== dismissedDay,
}

/**
 * The day on which the player dismissed the daily rewards. Remembered even if the player leaves the game and returns to
 * it.
 */
let dismissedDay = ''

/** Returns whether the pop-up has something new that the player hasn't dismissed yet. */
export function isDue(popup: LobbyPopup): boolean {
  return newsChecks[popup]()
}

/** Keeps the daily rewards from opening by themselves again today. Called when they close, claimed or not. */
export function dismissDailyReward(): void {
  dismissedDay = saoPauloDate(new Date())
}
