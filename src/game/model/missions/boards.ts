import type { Mission } from './drawBoard.ts'
import { dailyBoardEnd, weeklyBoardEnd } from './periodKeys.ts'
import { dailyMissionBoard, weeklyMissionBoard } from './rotation.ts'
import { primaryMissionSeason, type SeasonBoard, type SeasonBoardInfo, seasonBoards } from './seasonBoards.ts'

export interface MissionBoards {
  daily: Mission[]
  weekly: Mission[]
  /** The board of the event that ends last. Empty if no event is on. */
  season: Mission[]
  /** A board for every current event, sorted by when they end. */
  seasons: SeasonBoard[]
  seasonInfo: SeasonBoardInfo | null
  /** When the boards change. `season` is 0 if no event is on. */
  ends: { daily: number; weekly: number; season: number }
}

/** Returns the current goals. They are computed, not stored, and the same for every player. */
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
