import type { SeasonEvent } from '#game/model/calendar/events.ts'
import { currentMissionBoards } from '#game/model/missions/boards.ts'
import type { Mission, MissionBoardKind } from '#game/model/missions/drawBoard.ts'
import { isMissionClaimable } from '#game/model/missions/progress.ts'
import { loadMissionRecord } from '#game/model/missions/record.ts'

/** A board as the panel shows it. */
export interface GoalBoard {
  /** `daily`, `weekly` or the event's id. */
  id: string
  kind: MissionBoardKind
  list: readonly Mission[]
  /** When the next board replaces this one, as a Unix timestamp in milliseconds. */
  ends: number
  season?: SeasonEvent
  /** The number of goals whose reward can be claimed. */
  ready: number
}

/** Returns the current boards: daily, weekly, then one per current event. */
export function goalBoards(): GoalBoard[] {
  const { daily, weekly, seasons, ends } = currentMissionBoards()
  const record = loadMissionRecord()
  const boards: Omit<GoalBoard, 'ready'>[] = [
    { id: 'daily', kind: 'daily', list: daily, ends: ends.daily },
    { id: 'weekly', kind: 'weekly', list: weekly, ends: ends.weekly },
    ...seasons.map(({ info: { season, ends }, list }) => ({
      id: season.id,
      kind: 'season' as const,
      list,
      ends,
      season,
    })),
  ]
  return boards.map((board) => ({
    ...board,
    ready: board.list.filter((mission) => isMissionClaimable(mission, record)).length,
  }))
}

/** What the player has selected in the panel. It may refer to a board that has ended. */
export interface BoardChoice {
  tab: MissionBoardKind
  /** The event's id, or null for the one that ends first. */
  season: string | null
}

/** Returns the selected board, or the daily board if events were selected and none is active any more. */
export function chosenBoard(boards: readonly GoalBoard[], { tab, season }: BoardChoice): GoalBoard {
  const ofTab = boards.filter(({ kind }) => kind === tab)
  return ofTab.find(({ id }) => id === season) ?? ofTab[0] ?? boards[0]!
}
