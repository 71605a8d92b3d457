import { dailyMissionBoard, weeklyMissionBoard } from './dailyAndWeeklyBoards.ts'
import type { Mission } from './drawBoard.ts'
import { dailyBoardEnd, weeklyBoardEnd } from './periodKeys.ts'
import { primaryMissionSeason, type SeasonBoard, type SeasonBoardInfo, seasonBoards } from './seasonBoards.ts'

export interface MissionBoards {
  daily: Mission[]
  weekly: Mission[]
  /** The board of the current event that ends last. Empty if there is no event. */
  season: Mission[]
  /** The boards of all current events, sorted by end time. */
  seasons: SeasonBoard[]
  seasonInfo: SeasonBoardInfo | null
  /** When each kind of board is replaced, as Unix timestamps in milliseconds. `season` is 0 if there is no event. */
  ends: { daily: number; weekly: number; season: number }
}

/** Returns the current goals. They are computed from the date, so every player gets the same ones. */
export function currentMissionBoards(now = Date.now()): MissionBoards {
  const seasonInfo = primaryMissionSeason(now)
  const seasons = seasonBoards(now)
  return {
    daily: dailyMissionBoard(now),
    weekly: weeklyMissionBoard(now),
    season: seasons.find(({ info }) => info.key === seasonInfo?.key)?.list ?? [],
    seasons,
    seasonInfo,
    ends: { daily: dailyBoardEnd(now), weekly: weeklyBoardEnd(now), season: seasonInfo?.ends ?? 0 },
  }
}
