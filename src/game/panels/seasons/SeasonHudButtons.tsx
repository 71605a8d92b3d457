/*
 * Renders a lobby button for each collection on sale, up to a limit. A press plays a sound and
 * passes the collection's id to `onOpen`. Changes of the live configuration and a regular render
 * keep the buttons and their time left current.
 */
import { audioEngine } from '#game/audio/audioEngine.ts'
import { formatTimeLeft } from '#game/kit/formatTimeLeft.ts'
import { HolidayIcon } from '#game/kit/icons/HolidayIcon.tsx'
import { LobbyPill } from '#game/kit/LobbyPill.tsx'
import { useRerender } from '#game/kit/useRerender.ts'
import { dayMs } from '#game/model/calendar/brasilia.ts'
import { eventTimeLeft, eventWindowEnd } from '#game/model/calendar/events.ts'
import { seasonCollectionsOnSale } from '#game/model/calendar/seasonCollections.ts'
import { useLiveConfig } from '#game/model/live/useLiveConfig.ts'
import { useI18n } from '#shell/i18n.tsx'

const maxPills = 3

/** The lobby's buttons for limited-time collections. */
export function SeasonHudButtons({ onOpen }: { onOpen: (season: string) => void }) {
  const { tr, lang } = useI18n()
  useLiveConfig()
  useRerender(30_000)
  return seasonCollectionsOnSale()
    .slice(0, maxPills)
    .map(({ id, name }) => {
      // In milliseconds. With 5 hours and 20 minutes left, this is 19,200,000, which is within
      // `dayMs`, so the pill is marked as available.
      const left = Number(eventWindowEnd(id)) - Date.now()
      const badge = formatTimeLeft(left)
      return (
        <LobbyPill
          key={id}
          label={tr(name)}
          detail={eventTimeLeft(id, lang) ?? badge}
          badge={badge}
          available={left <= dayMs}
          onClick={() => {
            audioEngine.sfx('ui')
            onOpen(id)
          }}
        >
          <HolidayIcon id={id} size={20} />
        </LobbyPill>
      )
    })
}
