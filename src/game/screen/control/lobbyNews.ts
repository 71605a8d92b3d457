import { saoPauloDate } from '#game/model/calendar/brasilia.ts'
import { nextUnseenSeason } from '#game/model/calendar/seasonCollections.ts'
import { dailyRewardStatus } from '#game/model/daily/dailyRewards.ts'
import { isSeasonPassSeen } from '#game/model/pass/seasonPass.ts'
import type { LobbyPopup } from './lobbyPopups.ts'

const news: Readonly<Record<LobbyPopup, () => boolean>> = {
  season: () => nextUnseenSeason() !== null,
  pass: () => !isSeasonPassSeen(),
  daily: () => dailyRewardStatus().available && saoPauloDate(new Date()) !== dayPutOff,
}

/** Also for whoever leaves the game and comes back to it. */
let dayPutOff = ''

/** Whether the pop-up has something to tell that the player has not put off. */
export function isDue(popup: LobbyPopup): boolean {
  return news[popup]()
}

/** The player closed the rewards of the week, whether he has claimed the day's or not. */
export function putOffDailyReward(): void {
  dayPutOff = saoPauloDate(new Date())
}
