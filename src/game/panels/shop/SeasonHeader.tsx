/*
 * Renders one of three headings for a group of shop pieces: a banner with the remaining time for a
 * running season, a plain heading with icon and name if no time is left, or the one for past
 * collections.
 */
import { HolidayIcon } from '#game/kit/icons/HolidayIcon.tsx'
import { useRerender } from '#game/kit/useRerender.ts'
import { eventById, eventTimeLeft } from '#game/model/calendar/events.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

const season = trilingual('Temporada', 'Season', 'Temporada')
const endsIn = trilingual('Termina em', 'Ends in', 'Termina en')
const past = trilingual('Coleções passadas', 'Past collections', 'Colecciones pasadas')

/** The heading of a season's pieces, with the time left to buy them. */
export function SeasonHeader({ id }: { id: string | null }) {
  const { tr, lang } = useI18n()
  // The time left is computed while rendering, so without this it would stand still on an open
  // page.
  useRerender(30_000)
  // An id without an event ends up under past collections, just like null.
  const event = id === null ? undefined : eventById(id)
  if (!event) return <h3>{tr(past)}</h3>
  const timeLeft = eventTimeLeft(event.id, lang)
  if (!timeLeft) {
    return (
      <h3>
        <HolidayIcon id={event.id} size={12} /> {tr(event.name)}
      </h3>
    )
  }
  return (
    <h3 className="zorbo-season-banner">
      <HolidayIcon id={event.id} size={14} />
      <span>
        <span className="zorbo-season-word">{tr(season)}</span> {tr(event.name)}
      </span>
      <small>
        {tr(endsIn)} {timeLeft}
      </small>
    </h3>
  )
}
