/*
 * Renders a button that shows the first live collection with its name and remaining time, and
 * passes its id to `onShop` when pressed. The collection is looked up on each render, and renders
 * follow from changes of the live configuration and from a regular timer, so the link can change
 * or vanish while the results are open.
 */
import { audioEngine } from '#game/audio/audioEngine.ts'
import { HolidayIcon } from '#game/kit/icons/HolidayIcon.tsx'
import { useRerender } from '#game/kit/useRerender.ts'
import { eventTimeLeft } from '#game/model/calendar/events.ts'
import { liveSeasonCollections } from '#game/model/calendar/seasonCollections.ts'
import { useLiveConfig } from '#game/model/live/useLiveConfig.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { setsOfSeason } from './SeasonLineup.tsx'
import { seasonTexts } from './seasonTexts.data.ts'
import './seasons.css'

/** A link from a run's results to the collection that ends first. */
export function SeasonResultLink({ onShop }: { onShop: (season: string) => void }) {
  const { tr, lang } = useI18n()
  useLiveConfig()
  useRerender(30_000)
  const season = liveSeasonCollections()[0]
  if (!season) return null
  // Takes the last set of the collection for the avatar. A collection without sets gives
  // undefined, and the holiday icon is shown instead.
  const pieces = setsOfSeason(season.id).at(-1)?.pieces
  return (
    <button
      type="button"
      className="zorbo-season-link"
      onClick={() => {
        audioEngine.sfx('ui')
        onShop(season.id)
      }}
    >
      {pieces ? (
        <ZorboAvatar size={40} skin={pieces.skin} accessory={pieces.acc} fur={pieces.color} />
      ) : (
        <HolidayIcon id={season.id} size={28} />
      )}
      <span>
        <b>
          <HolidayIcon id={season.id} size={14} />
          {tr(season.name)}
        </b>
        {tr(seasonTexts.ends)} {eventTimeLeft(season.id, lang)}
      </span>
      <span className="zorbo-season-open">{tr(seasonTexts.open)}</span>
    </button>
  )
}
