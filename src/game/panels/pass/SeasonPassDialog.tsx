import { useRef, useState } from 'react'
import { afterCloudCheck } from '#game/account/cloud/afterCloudCheck.ts'
import { celebrate } from '#game/kit/celebrate.ts'
import { DottedText } from '#game/kit/DottedText.tsx'
import { GameDialog } from '#game/kit/GameDialog.tsx'
import { haptic } from '#game/kit/haptics.ts'
import { NotSavedNote } from '#game/kit/NotSavedNote.tsx'
import { useFocusRecovery } from '#game/kit/useFocusRecovery.ts'
import { claimSeasonPassLevel, type SeasonPassStatus, seasonPassStatus } from '#game/model/pass/seasonPass.ts'
import { useI18n } from '#shell/i18n.tsx'
import { PassHero } from './PassHero.tsx'
import { PassLevelDetail } from './PassLevelDetail.tsx'
import { PassLevelTrack, type PassTrackHandle } from './PassLevelTrack.tsx'
import { PassThemeIcon } from './PassThemeIcon.tsx'
import { PassXpBar } from './PassXpBar.tsx'
import { passTexts } from './passTexts.data.ts'
import { passDaysLeft, usePassStatus } from './usePassStatus.ts'
import './pass.css'

/** The season pass: the current theme, the rewards of its levels, and those that can be claimed. */
export function SeasonPassDialog({ onClose }: { onClose: () => void }) {
  const { tr } = useI18n()
  const { status, now } = usePassStatus()
  const { theme } = status
  const [selected, setSelected] = useState(() => initialLevel(status))
  // Set to a new object after every claim, to render the component again with the current status.
  const [{ isRefused }, setOutcome] = useState({ isRefused: false })
  const track = useRef<PassTrackHandle>(null)
  useFocusRecovery()

  function claim(levels: number[]) {
    const paid = levels.filter((level) => claimSeasonPassLevel(level))
    // Don't report a failure for rewards that are no longer claimable, because another tab claimed them first or the
    // season has ended.
    setOutcome({ isRefused: seasonPassStatus().claimable.some(({ level }) => levels.includes(level)) })
    if (paid.length === 0) return
    setSelected(paid.at(-1)!)
    track.current?.scrollToLevel(paid.at(-1)!)
    haptic('reward')
    celebrate('claim')
  }

  return (
    <GameDialog
      title={tr(passTexts.title)}
      icon={<PassThemeIcon theme={theme.id} size={44} />}
      className="zorbo-pass"
      footer={<NotSavedNote isRefused={isRefused} />}
      onClose={onClose}
    >
      <section>
        <p>
          {tr(theme.name)} · {tr(theme.tagline)}{' '}
          <span className="zorbo-pass-days">
            {passDaysLeft(now, status)} {tr(passTexts.daysLeft)}
          </span>
        </p>
        <div className="zorbo-pass-showcase">
          <PassHero theme={theme} size={112} />
          <div>
            <p className="zorbo-settings-title">{tr(passTexts.collection)}</p>
            <h3>{tr(theme.pieceNames.outfit)}</h3>
            <p className="text-muted">
              <DottedText>{tr(passTexts.milestones)}</DottedText>
            </p>
            <PassXpBar status={status} />
          </div>
        </div>
      </section>
      <section>
        <PassLevelTrack ref={track} status={status} selected={selected} onSelect={setSelected} />
        <PassLevelDetail
          status={status}
          selected={selected}
          onClaim={(levels) => afterCloudCheck(`levels ${levels}`, () => claim(levels))}
        />
      </section>
      <p className="zorbo-pass-rules">
        {tr(passTexts.rule)} {tr(passTexts.saving)}
      </p>
    </GameDialog>
  )
}

/** Returns the first level with a reward to claim, or else the current level. */
function initialLevel({ claimable, level }: SeasonPassStatus): number {
  return claimable[0]?.level ?? Math.max(1, level)
}
