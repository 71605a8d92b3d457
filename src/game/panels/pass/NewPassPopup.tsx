/*
 * Shows a popup in the lobby when the current season hasn't been marked as seen. The season's id
 * is kept in state while its popup is due, and `useLobbyPopup` decides when it may appear. Both
 * ways out of the popup go through `leave`, which marks the season as seen.
 */
import { useState } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { Announcement } from '#game/kit/Announcement.tsx'
import { DottedText } from '#game/kit/DottedText.tsx'
import { useLobbyPopup } from '#game/kit/useLobbyPopup.ts'
import { isSeasonPassSeen, markSeasonPassSeen } from '#game/model/pass/seasonPass.ts'
import { useI18n } from '#shell/i18n.tsx'
import { PassHero } from './PassHero.tsx'
import { PassThemeIcon } from './PassThemeIcon.tsx'
import { passTexts } from './passTexts.data.ts'
import { passDaysLeft, usePassStatus } from './usePassStatus.ts'

interface NewPassPopupProps {
  visible: boolean
  onOpen: () => void
  onActiveChange?: (isActive: boolean) => void
}

/** Announces each new season of the season pass once. */
export function NewPassPopup({ visible, onOpen, onActiveChange }: NewPassPopupProps) {
  const { tr } = useI18n()
  const { status, now } = usePassStatus()
  const { id, theme } = status
  const [announcedId, setAnnouncedId] = useState('')
  // Sets state while rendering, so the comparison with `id` is needed to stop the component from
  // rendering endlessly.
  if (visible && announcedId !== id && !isSeasonPassSeen(now)) setAnnouncedId(id)

  const isActive = useLobbyPopup(visible, announcedId !== '', onActiveChange)
  if (!isActive) return null

  // The season must be marked as seen before the id is cleared. Otherwise, the next render would
  // find it unseen and announce it again.
  function leave() {
    markSeasonPassSeen(now)
    setAnnouncedId('')
    audioEngine.sfx('ui')
  }

  return (
    <Announcement
      kicker={tr(passTexts.newPass)}
      icon={<PassThemeIcon theme={theme.id} size={28} />}
      title={tr(theme.name)}
      picture={<PassHero theme={theme} size={150} />}
      openText={tr(passTexts.view)}
      onPutOff={leave}
      onOpen={() => {
        leave()
        onOpen()
      }}
    >
      <p>{tr(theme.tagline)}</p>
      <p className="font-bold">{tr(passTexts.levels)}</p>
      <p className="text-muted">
        <DottedText>{tr(passTexts.popupMilestones)}</DottedText>
      </p>
      <p className="text-muted">
        {passDaysLeft(now, status)} {tr(passTexts.daysLeft)}
      </p>
    </Announcement>
  )
}
