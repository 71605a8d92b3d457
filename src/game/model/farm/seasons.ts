import { EVENT_CALENDAR, isEventDecorActive } from '#game/model/calendar/events.ts'

const maxSeasons = 3

/** The events for which the farm is decorated. */
export let decorSeasons: readonly string[] = EVENT_CALENDAR.map((event) => event.id)
  .filter((id) => isEventDecorActive(id))
  .slice(0, maxSeasons)

export function setFarmSeasons(ids: readonly string[]): void {
  decorSeasons = ids.slice(0, maxSeasons)
}
