import { dayMs } from '#game/model/calendar/brasilia.ts'
import { EVENT_CALENDAR, eventWindow, eventWindowEnd, type SeasonEvent } from '#game/model/calendar/events.ts'
import { drawMissionBoard, type Mission, withoutGone } from './drawBoard.ts'
import { type MissionTemplate, templatesAt } from './templates.ts'

export interface SeasonBoardInfo {
  season: SeasonEvent
  /** When the event's window closes. */
  ends: number
  /** The board's period: the event and the end of its window. */
  key: string
}

export interface SeasonBoard {
  info: SeasonBoardInfo
  list: Mission[]
}

/** Before this moment there were no season boards. */
const firstBoardsMs = Date.UTC(2026, 0, 1)

const drawnBoards = new Map<string, Mission[]>()

/** Forgets the boards drawn so far, since other templates give other boards. */
export function clearSeasonBoards(): void {
  drawnBoards.clear()
}

/** The events that are on, the one that ends first at the front. Operators' choices don't move the boards. */
export function activeMissionSeasons(now = Date.now()): SeasonBoardInfo[] {
  return EVENT_CALENDAR.flatMap((season) => {
    const ends = eventWindowEnd(season.id, new Date(now))?.getTime()
    return ends ? [{ season, ends, key: `s:${season.id}:${ends}` }] : []
  }).sort((a, b) => a.ends - b.ends)
}

/** Of the events that are on, the one that ends last. */
export function primaryMissionSeason(now = Date.now()): SeasonBoardInfo | null {
  const active = activeMissionSeasons(now)
  const lastEnd = active.at(-1)?.ends
  return active.find((info) => info.ends === lastEnd) ?? null
}

/**
 * The board of every event that is on. The primary one comes first: it draws the boards of the primary events before
 * it, some of which are still on and must keep the goals they had then.
 */
export function seasonBoards(now: number): SeasonBoard[] {
  const primary = primaryMissionSeason(now)
  if (primary) seasonMissionBoard(now, primary.key)
  return activeMissionSeasons(now).map((info) => ({
    info,
    list: withoutGone(
      remembered(info.key, () => drawMissionBoard('season', info.key, new Set(), goalsOf(info, now))),
    ),
  }))
}

/** The board of a primary event: no goal of the primary event before it returns. */
export function seasonMissionBoard(now: number, key: string): Mission[] {
  return remembered(key, () => {
    const previous = previousPrimary(now, key)
    const goals = previous ? seasonMissionBoard(previous.moment, previous.key) : []
    const info = activeMissionSeasons(now).find((active) => active.key === key)
    const before = new Set(goals.map((mission) => mission.tpl.id))
    return drawMissionBoard('season', key, before, info && goalsOf(info, now))
  })
}

/** The goals that the game had when the event began. */
function goalsOf({ season }: SeasonBoardInfo, now: number): MissionTemplate[] {
  return templatesAt(eventWindow(season.id, new Date(now))?.[0].getTime() ?? now)
}

function previousPrimary(now: number, key: string): { moment: number; key: string } | null {
  let moment = now - dayMs
  while (moment >= firstBoardsMs) {
    const primary = primaryMissionSeason(moment)
    if (primary && primary.key !== key) return { moment, key: primary.key }
    // What ends last of all has done so since it began, so the days of its window need no look.
    moment -= (primary ? daysOpen(primary, moment) : 1) * dayMs
  }
  return null
}

function daysOpen({ season }: SeasonBoardInfo, now: number): number {
  const [start] = eventWindow(season.id, new Date(now))!
  return Math.floor((now - start.getTime()) / dayMs) + 1
}

function remembered(key: string, draw: () => Mission[]): Mission[] {
  const known = drawnBoards.get(key)
  if (known) return known
  const board = draw()
  drawnBoards.set(key, board)
  return board
}
