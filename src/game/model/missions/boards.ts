import type { Mission } from './drawBoard.ts'
import { dailyBoardEnd, weeklyBoardEnd } from './periodKeys.ts'
import { dailyMissionBoard, weeklyMissionBoard } from './rotation.ts'
import { primaryMissionSeason, type SeasonBoard, type SeasonBoardInfo, seasonBoards } from './seasonBoards.ts'

export interface MissionBoards {
  daily: Mission[]
  weekly: Mission[]
  /** The board of the event that ends last; empty while none is on. */
  season: Mission[]
  /** A board for every event that is on, the one that ends first at the front. */
  seasons: SeasonBoard[]
  seasonInfo: SeasonBoardInfo | null
  /** When the boards change; 0 for the season without an event. */
  ends: { daily: number; weekly: number; season: number }
}

/** The goals of the moment, the same for every player. Nothing of them is stored. */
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
