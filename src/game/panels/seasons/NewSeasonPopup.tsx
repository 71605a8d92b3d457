/*
 * Shows a pop-up in the lobby for one unseen collection at a time. The collection is chosen during
 * rendering, when the pop-up becomes visible, the live configuration changes or the shown
 * collection is over. Putting it off or opening it marks it as seen and starts a fade-out, and a
 * timer then moves on to the next collection, closes the pop-up or leads to the shop.
 */
import { useEffect, useRef, useState } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { Announcement } from '#game/kit/Announcement.tsx'
import { HolidayIcon } from '#game/kit/icons/HolidayIcon.tsx'
import { useLobbyPopup } from '#game/kit/useLobbyPopup.ts'
import { useRerender } from '#game/kit/useRerender.ts'
import { eventTimeLeft, type SeasonEvent } from '#game/model/calendar/events.ts'
import {
  liveSeasonCollections,
  markSeasonSeen,
  nextUnseenSeason,
} from '#game/model/calendar/seasonCollections.ts'
import { useLiveConfig } from '#game/model/live/useLiveConfig.ts'
import { useI18n } from '#shell/i18n.tsx'
import { SeasonLineup, setsOfSeason } from './SeasonLineup.tsx'
import { seasonTexts } from './seasonTexts.data.ts'

/**
 * How long the card or the whole pop-up stays while fading out, in milliseconds. Slightly longer than the animation.
 */
const leavingMs = { card: 260, all: 320 }

interface NewSeasonPopupProps {
  visible: boolean
  onShop: (season: string) => void
  onActiveChange?: (isActive: boolean) => void
}

/** Announces each limited-time collection once. */
export function NewSeasonPopup({ visible, onShop, onActiveChange }: NewSeasonPopupProps) {
  const { tr, lang } = useI18n()
  const [season, setSeason] = useState<SeasonEvent | null>(null)
  const [leaving, setLeaving] = useState<'card' | 'all' | null>(null)
  const config = useLiveConfig()
  // Renders regularly, so that the time left stays current and the end of a collection is noticed.
  useRerender(30_000)
  const [checked, setChecked] = useState({ visible: false, config })
  // Whether the collection has ended, or operators have closed it.
  const isOver = season !== null && !liveSeasonCollections().includes(season)
  // Sets state while rendering, so React repeats the render before the old collection reaches the
  // page. `checked` keeps this from looping. During a fade-out, an ended collection is left to the
  // timer.
  if (visible !== checked.visible || config !== checked.config || (visible && isOver && !leaving)) {
    setChecked({ visible, config })
    if (visible && (isOver || !season)) setSeason(nextUnseenSeason())
  }

  const isActive = useLobbyPopup(visible, season !== null, onActiveChange)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Stops a pending fade-out on unmounting, so `onShop` isn't called afterwards.
  useEffect(() => () => clearTimeout(timer.current), [])
  if (!isActive || !season) return null

  function leave(isOpened: boolean) {
    // A second press during the fade-out would otherwise start another timer.
    if (leaving) return
    // Must come before `next()`, which would otherwise return this same collection.
    markSeasonSeen(season!)
    audioEngine.sfx('ui')
    const next = () => (isOpened ? null : nextUnseenSeason())
    const way = next() ? 'card' : 'all'
    setLeaving(way)
    timer.current = setTimeout(() => {
      setLeaving(null)
      // Looks it up again, because the configuration may have changed during the fade-out.
      setSeason(next())
      if (isOpened) onShop(season!.id)
    }, leavingMs[way])
  }

  return (
    <Announcement
      key={season.id}
      kicker={tr(seasonTexts.kicker)}
      icon={<HolidayIcon id={season.id} size={26} />}
      title={tr(season.name)}
      picture={<SeasonLineup season={season.id} size={78} />}
      openText={tr(seasonTexts.open)}
      leaving={leaving}
      onPutOff={() => leave(false)}
      onOpen={() => leave(true)}
    >
      <p>
        {setsOfSeason(season.id).length} {tr(seasonTexts.sets)}
      </p>
      <p className="text-muted">
        {tr(seasonTexts.ends)} {eventTimeLeft(season.id, lang)}
      </p>
    </Announcement>
  )
}
