import { dayMs } from '#game/model/calendar/brasilia.ts'
import { EVENT_CALENDAR, eventWindow, eventWindowEnd, type SeasonEvent } from '#game/model/calendar/events.ts'
import { drawMissionBoard, type Mission, withoutRemoved } from './drawBoard.ts'
import { type MissionTemplate, templatesAt } from './templates.ts'

export interface SeasonBoardInfo {
  season: SeasonEvent
  /** When the event ends, as a Unix timestamp in milliseconds. */
  ends: number
  /** Identifies the board: the event's id and end time. */
  key: string
}

export interface SeasonBoard {
  info: SeasonBoardInfo
  list: Mission[]
}

/** When the first season boards began. */
const firstBoardsMs = Date.UTC(2026, 0, 1)

const drawnBoards = new Map<string, Mission[]>()

/** Clears the cached boards. Call it when the templates change. */
export function clearSeasonBoards(): void {
  drawnBoards.clear()
}

/** Returns the current events, sorted by end time. Ignores operators' overrides. */
export function activeMissionSeasons(now = Date.now()): SeasonBoardInfo[] {
  return EVENT_CALENDAR.flatMap((season) => {
    const ends = eventWindowEnd(season.id, new Date(now))?.getTime()
    return ends ? [{ season, ends, key: `s:${season.id}:${ends}` }] : []
  }).sort((a, b) => a.ends - b.ends)
}

/** Returns the primary event: the current event that ends last. */
export function primaryMissionSeason(now = Date.now()): SeasonBoardInfo | null {
  const active = activeMissionSeasons(now)
  const lastEnd = active.at(-1)?.ends
  return active.find((info) => info.ends === lastEnd) ?? null
}

/**
 * Returns the boards of all current events. Creates the primary event's board first. This also caches the boards of
 * earlier primary events, so that those still active keep their goals.
 */
export function seasonBoards(now: number): SeasonBoard[] {
  const primary = primaryMissionSeason(now)
  if (primary) seasonMissionBoard(now, primary.key)
  return activeMissionSeasons(now).map((info) => ({
    info,
    list: withoutRemoved(
      cached(info.key, () => drawMissionBoard('season', info.key, new Set(), goalsOf(info, now))),
    ),
  }))
}

/** Returns the board of a primary event, excluding goals from the previous primary event's board. */
export function seasonMissionBoard(now: number, key: string): Mission[] {
  return cached(key, () => {
    const previous = previousPrimary(now, key)
    const goals = previous ? seasonMissionBoard(previous.moment, previous.key) : []
    const info = activeMissionSeasons(now).find((active) => active.key === key)
    const before = new Set(goals.map((mission) => mission.tpl.id))
    return drawMissionBoard('season', key, before, info && goalsOf(info, now))
  })
}

/** Returns the goals that were in the game when the event began. */
function goalsOf({ season }: SeasonBoardInfo, now: number): MissionTemplate[] {
  return templatesAt(eventWindow(season.id, new Date(now))?.[0].getTime() ?? now)
}

function previousPrimary(now: number, key: string): { moment: number; key: string } | null {
  let moment = now - dayMs
  while (moment >= firstBoardsMs) {
    const primary = primaryMissionSeason(moment)
    if (primary && primary.key !== key) return { moment, key: primary.key }
    // Go back to the day before the event began, or by one day if there was no event.
    moment -= (primary ? dayOfEvent(primary, moment) : 1) * dayMs
  }
  return null
}

function dayOfEvent({ season }: SeasonBoardInfo, now: number): number {
  const [start] = eventWindow(season.id, new Date(now))!
  return Math.floor((now - start.getTime()) / dayMs) + 1
}

function cached(key: string, draw: () => Mission[]): Mission[] {
  const known = drawnBoards.get(key)
  if (known) return known
  const board = draw()
  drawnBoards.set(key, board)
  return board
}
