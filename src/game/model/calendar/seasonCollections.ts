import { isSeasonalCollectionLive } from '#game/model/live/state.ts'
import { asList } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'
import { EVENT_CALENDAR, eventWindowEnd, type SeasonEvent } from './events.ts'

const seenKey = 'zorboclimb.seasonSeen.v1'
const maxSeen = 40

/** Returns the events whose limited-time pieces are on sale, in calendar order. */
export function seasonCollectionsOnSale(): SeasonEvent[] {
  return EVENT_CALENDAR.filter((season) => isSeasonalCollectionLive(season.id) && endOf(season) > 0)
}

/** Returns the three open collections that end first. */
export function liveSeasonCollections(): SeasonEvent[] {
  return seasonCollectionsOnSale()
    .sort((a, b) => endOf(a) - endOf(b))
    .slice(0, 3)
}

/** Returns the next collection that hasn't been announced to the player. */
export function nextUnseenSeason(): SeasonEvent | null {
  const seen = [...loadSeen(), ...refused]
  return liveSeasonCollections().find((season) => !seen.includes(seenId(season))) ?? null
}

export function markSeasonSeen(season: SeasonEvent): void {
  const id = seenId(season)
  const seen = [...loadSeen().filter((other) => other !== id), id]
  if (!localStore.writeJson(seenKey, seen.slice(-maxSeen))) refused.add(id)
}

/** Announced collections that couldn't be stored as seen. Without this list, they would be announced repeatedly. */
const refused = new Set<unknown>()

function loadSeen(): readonly unknown[] {
  return asList(localStore.readJson(seenKey))
}

/** Returns an id that includes the event's end time, so that next year's event counts as unseen. */
function seenId(season: SeasonEvent): string {
  return `${season.id}:${endOf(season)}`
}

function endOf({ id }: SeasonEvent): number {
  return eventWindowEnd(id)?.getTime() ?? 0
}
