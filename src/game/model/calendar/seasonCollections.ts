import { isSeasonalCollectionLive } from '#game/model/live/state.ts'
import { asList } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'
import { EVENT_CALENDAR, eventWindowEnd, type SeasonEvent } from './events.ts'

const seenKey = 'zorboclimb.seasonSeen.v1'
const maxSeen = 40

/** The events whose pieces are sold now and for a limited time, in the calendar's order. */
export function openSeasonCollections(): SeasonEvent[] {
  return EVENT_CALENDAR.filter((season) => isSeasonalCollectionLive(season.id) && endOf(season) > 0)
}

/** The three of them that end first. */
export function liveSeasonCollections(): SeasonEvent[] {
  return openSeasonCollections()
    .sort((a, b) => endOf(a) - endOf(b))
    .slice(0, 3)
}

/** The next collection that the player has not been told of. */
export function nextUnseenSeason(): SeasonEvent | null {
  const seen = [...loadSeen(), ...refused]
  return liveSeasonCollections().find((season) => !seen.includes(seenId(season))) ?? null
}

export function markSeasonSeen(season: SeasonEvent): void {
  const id = seenId(season)
  const seen = [...loadSeen().filter((other) => other !== id), id]
  if (!localStore.writeJson(seenKey, seen.slice(-maxSeen))) refused.add(id)
}

/** What a full storage didn't keep. Without it the same collection would be told for ever. */
const refused = new Set<unknown>()

function loadSeen(): readonly unknown[] {
  return asList(localStore.readJson(seenKey))
}

/** Another one every year. */
function seenId(season: SeasonEvent): string {
  return `${season.id}:${endOf(season)}`
}

function endOf({ id }: SeasonEvent): number {
  return eventWindowEnd(id)?.getTime() ?? 0
}
