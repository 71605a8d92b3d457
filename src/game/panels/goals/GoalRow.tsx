import { useState } from 'react'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { ProgressBar } from '#game/kit/ProgressBar.tsx'
import { RewardAmounts } from '#game/kit/RewardAmounts.tsx'
import type { Mission } from '#game/model/missions/drawBoard.ts'
import { isMissionClaimable, isMissionClaimed, missionProgress } from '#game/model/missions/progress.ts'
import { useI18n } from '#shell/i18n.tsx'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { createMissionFormatters } from './createMissionFormatters.ts'
import { claimText } from './goalsTexts.ts'
import { MissionIcon } from './MissionIcon.tsx'

const texts = {
  best: trilingual('Melhor partida deste período', 'Best run this period', 'Mejor partida de este período'),
  total: trilingual('Acumulado neste período', 'Total this period', 'Acumulado en este período'),
  claimed: trilingual('Resgatada', 'Claimed', 'Reclamada'),
}

interface GoalRowProps {
  mission: Mission
  /** The name of the goal's event. */
  season?: LocalizedString
  onClaim: (mission: Mission) => void
}

/** A goal on a board, with the player's progress. */
export function GoalRow({ mission, season, onClaim }: GoalRowProps) {
  const { tr } = useI18n()
  const { tpl, target, reward } = mission
  const progress = missionProgress(mission)
  const isClaimed = isMissionClaimed(mission)
  const canClaim = isMissionClaimable(mission)
  const text = tr(tpl.text(target, season))
  return (
    <li data-done={isClaimed ? '1' : '0'} data-ready={canClaim || undefined} className="zorbo-row">
      <MissionIcon icon={tpl.icon} />
      <div className="zorbo-row-body">
        <p>{text}</p>
        <small>{tr(tpl.best ? texts.best : texts.total)}</small>
        <div className="zorbo-goal-progress">
          <ProgressBar label={text} value={progress} target={target} />
          {createMissionFormatters(mission).progress(progress)}
        </div>
        <div className="zorbo-goal-foot">
          <RewardAmounts amounts={reward} compact />
          <ClaimButton isClaimed={isClaimed} canClaim={canClaim} onClick={() => onClaim(mission)} />
        </div>
      </div>
    </li>
  )
}

/** The button that claims a goal's reward. A check mark replaces it afterwards. */
export function ClaimButton({
  isClaimed,
  canClaim = true,
  onClick,
}: {
  isClaimed: boolean
  canClaim?: boolean
  onClick: () => void
}) {
  const { tr } = useI18n()
  // Only a new claim is announced. Screen readers on phones also read a status that appears together with its text.
  const [wasClaimed] = useState(isClaimed)
  return (
    <>
      <span role={wasClaimed ? undefined : 'status'} className="contents">
        {isClaimed && (
          <span role="img" aria-label={tr(texts.claimed)} className="zorbo-claimed">
            <UiIcon kind="check" size={24} />
          </span>
        )}
      </span>
      {!isClaimed && (
        <button type="button" disabled={!canClaim} className="zorbo-claim" onClick={onClick}>
          {tr(claimText)}
        </button>
      )}
    </>
  )
}
