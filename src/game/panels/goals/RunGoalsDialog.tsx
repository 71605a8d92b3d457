import { useEffect, useEffectEvent, useState } from 'react'
import { afterCloudCheck } from '#game/account/cloud/afterCloudCheck.ts'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { AfterRunDialog, arrival } from '#game/kit/AfterRunDialog.tsx'
import { HolidayIcon } from '#game/kit/icons/HolidayIcon.tsx'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { ProgressBar } from '#game/kit/ProgressBar.tsx'
import { RunHero } from '#game/kit/previews/RunHero.tsx'
import { RewardAmounts } from '#game/kit/RewardAmounts.tsx'
import { eventById, eventTimeLeft } from '#game/model/calendar/events.ts'
import type { Mission } from '#game/model/missions/drawBoard.ts'
import { isMissionClaimable, isMissionClaimed, missionKey } from '#game/model/missions/progress.ts'
import { type BoardBonusGiven, type GoalRunEntry, missionEventId } from '#game/model/missions/runProgress.ts'
import type { RunGoalsResult } from '#game/model/runOutcome.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { ClaimButton } from './GoalRow.tsx'
import { GoalsIcon } from './GoalsIcon.tsx'
import { ProgressGain } from './ProgressGain.tsx'
import './goals.css'
import { createMissionFormatters } from './createMissionFormatters.ts'
import { claimText } from './goalsTexts.ts'
import { MissionIcon } from './MissionIcon.tsx'
import { celebrateClaim, useGoalClaims } from './useGoalClaims.ts'
import { useMissionsTick } from './useMissionsTick.ts'

/** How long the claimed rewards stay visible before the dialog closes. */
const closeAfterClaimMs = 650
const leaveMs = 240

export const RUN_GOALS_TEXTS = {
  title: trilingual('Metas concluídas!', 'Goals complete!', '¡Metas cumplidas!'),
  progress: trilingual('Progresso da corrida', 'Run progress', 'Progreso de la partida'),
  claim: claimText,
  all: trilingual('Resgatar tudo', 'Claim all', 'Tomar todo'),
  next: trilingual('Continuar', 'Continue', 'Continuar'),
  near: trilingual('Avançou nesta partida', 'Progress this run', 'Avanzó en esta partida'),
  daily: trilingual('Diária', 'Daily', 'Diaria'),
  weekly: trilingual('Semanal', 'Weekly', 'Semanal'),
  ends: trilingual('termina em', 'ends in', 'termina en'),
  grand: trilingual('GRANDE PRÊMIO', 'GRAND PRIZE', 'GRAN PREMIO'),
  grandW: trilingual(
    'Todas as metas semanais concluídas!',
    'Every weekly goal complete!',
    '¡Todas las metas semanales cumplidas!',
  ),
  grandS: trilingual(
    'Todas as metas da temporada concluídas!',
    'Every season goal complete!',
    '¡Todas las metas de la temporada cumplidas!',
  ),
  collect: trilingual('Coletar grande prêmio', 'Collect grand prize', 'Recoger gran premio'),
  collected: trilingual('Grande prêmio coletado!', 'Grand prize collected!', '¡Gran premio recogido!'),
}
const texts = RUN_GOALS_TEXTS

interface RunGoalsDialogProps extends Omit<RunGoalsResult, 'show' | 'grand'> {
  grand?: RunGoalsResult['grand']
  onReward: () => void
  onClose: () => void
}

/** Shows the goals that a run completed, with buttons to claim their rewards, and the goals that it advanced. */
export function RunGoalsDialog({ done, near, grand = [], look, onReward, onClose }: RunGoalsDialogProps) {
  const { tr } = useI18n()
  useMissionsTick()
  const { claim, isRefused } = useGoalClaims(onReward)
  const [isCollected, setIsCollected] = useState(grand.length === 0)
  const [isFast, setIsFast] = useState(false)
  const { isLeaving, leave } = useLeaving(onClose)
  const hasDone = done.length > 0
  useEffect(() => {
    if (hasDone) celebrateClaim()
  }, [hasDone])

  const [taken, setTaken] = useState<readonly string[]>([])
  const isTaken = (mission: Mission) => isMissionClaimed(mission) || taken.includes(missionKey(mission))
  // Empty if a reward couldn't be stored, so that the player can close the dialog without claiming the rest.
  const toClaim = isRefused ? [] : done.map(({ m }) => m).filter((mission) => !isTaken(mission))

  /** Like `claim`, but also marks goals as taken if they can no longer be claimed. */
  function take(missions: readonly Mission[]): boolean {
    const gone = missions.filter((mission) => !isMissionClaimable(mission))
    setTaken((before) => [...before, ...gone.map(missionKey)])
    const isComplete = claim(missions)
    if (gone.length === missions.length) onReward()
    return isComplete
  }

  function collect() {
    setIsCollected(true)
    audioEngine.sfx('reward')
    celebrateClaim()
    onReward()
  }

  function handleAction() {
    audioEngine.sfx('ui')
    if (!isCollected) collect()
    if (toClaim.length === 0) leave()
    else afterCloudCheck('all goals', () => take(toClaim) && setTimeout(leave, closeAfterClaimMs))
  }

  return (
    <AfterRunDialog
      title={tr(hasDone ? texts.title : texts.progress)}
      icon={<GoalsIcon size={22} />}
      hero={<RunHero look={look} size={190} />}
      action={tr(toClaim.length > 0 || !isCollected ? texts.all : texts.next)}
      isRefused={isRefused}
      onAction={handleAction}
      onClose={leave}
      className="zorbo-rungoals"
      data-fast={isFast ? '1' : undefined}
      data-leaving={isLeaving || undefined}
      onPointerDown={() => setIsFast(true)}
    >
      {grand.map((prize, index) => (
        <GrandPrizeRow
          key={`${prize.board} ${prize.season}`}
          prize={prize}
          isCollected={isCollected}
          onCollect={index === grand.length - 1 ? collect : undefined}
        />
      ))}
      {done.map((entry, index) => (
        <DoneRow
          key={missionKey(entry.m)}
          entry={entry}
          step={index}
          isTaken={isTaken(entry.m)}
          onClaim={() => afterCloudCheck(missionKey(entry.m), () => take([entry.m]))}
        />
      ))}
      {near.length > 0 && <h3>{tr(texts.near)}</h3>}
      {near.map((entry, index) => (
        <NearRow key={missionKey(entry.m)} entry={entry} step={done.length + index} />
      ))}
    </AfterRunDialog>
  )
}

/** Lets the dialog fade out before calling `onClose`. */
function useLeaving(onClose: () => void) {
  const [isLeaving, setIsLeaving] = useState(false)
  const close = useEffectEvent(onClose)
  useEffect(() => {
    if (!isLeaving) return
    const timer = setTimeout(() => close(), leaveMs)
    return () => clearTimeout(timer)
  }, [isLeaving])
  return { isLeaving, leave: () => setIsLeaving(true) }
}

function GrandPrizeRow({
  prize: { board, season, bonus },
  isCollected,
  onCollect,
}: {
  prize: BoardBonusGiven
  isCollected: boolean
  /** Set only for the last prize, whose button collects all prizes. */
  onCollect?: () => void
}) {
  const { tr } = useI18n()
  const event = eventById(season ?? '')
  return (
    <section data-got={isCollected ? '1' : undefined} className="zorbo-grand-prize" style={arrival(0)}>
      <b>★ {tr(texts.grand)} ★</b>
      <p>
        {season && <HolidayIcon id={season} size={13} />}{' '}
        {tr(board === 'weekly' ? texts.grandW : texts.grandS)}
        {event && ` · ${tr(event.name)}`}
      </p>
      <RewardAmounts amounts={bonus} size={20} text="text-base" />
      {onCollect && (
        <div role="status" className="contents">
          {isCollected && (
            <p className="zorbo-collected">
              <UiIcon kind="check" size={18} />
              {tr(texts.collected)}
            </p>
          )}
        </div>
      )}
      {onCollect && !isCollected && (
        <button type="button" className="zorbo-claim" onClick={onCollect}>
          {tr(texts.collect)}
        </button>
      )}
    </section>
  )
}

interface EntryRowProps {
  entry: GoalRunEntry
  /** The row's position in the list, which delays its appearance. */
  step: number
}

interface DoneRowProps extends EntryRowProps {
  isTaken: boolean
  onClaim: () => void
}

function DoneRow({ entry, step, isTaken, onClaim }: DoneRowProps) {
  const { tr } = useI18n()
  const { m, season } = entry
  const text = tr(m.tpl.text(m.target, season))
  return (
    <section
      data-got={isTaken ? '1' : undefined}
      data-season={m.board === 'season' ? '1' : undefined}
      className="zorbo-row"
      style={arrival(step)}
    >
      <MissionIcon icon={m.tpl.icon} />
      <div className="zorbo-row-body">
        <small>
          <BoardLabel entry={entry} />
        </small>
        <p>{text}</p>
        <ProgressBar label={text} value={m.target} target={m.target} />
        <RewardAmounts amounts={m.reward} compact />
      </div>
      <ClaimButton isClaimed={isTaken} onClick={onClaim} />
    </section>
  )
}

function NearRow({ entry, step }: EntryRowProps) {
  const { tr } = useI18n()
  const { m, season, before, after } = entry
  const text = tr(m.tpl.text(m.target, season))
  const { progress, gain } = createMissionFormatters(m)
  return (
    <section data-season={m.board === 'season' ? '1' : undefined} className="zorbo-row" style={arrival(step)}>
      <MissionIcon icon={m.tpl.icon} size={16} />
      <div className="zorbo-row-body">
        {m.board === 'season' && (
          <small>
            <BoardLabel entry={entry} />
          </small>
        )}
        <p>{text}</p>
        <ProgressBar label={text} value={after} target={m.target} before={before} />
      </div>
      <ProgressGain progress={progress(after)} gain={gain(after - before)} />
    </section>
  )
}

/** Shows which board a goal belongs to, and how much time is left in its event. */
function BoardLabel({ entry: { m, season } }: { entry: GoalRunEntry }) {
  const { lang, tr } = useI18n()
  if (!season) return tr(m.board === 'weekly' ? texts.weekly : texts.daily)
  const event = missionEventId(m)
  const left = event && eventTimeLeft(event, lang)
  return (
    <>
      <HolidayIcon id={event} size={11} /> {tr(season)}
      {left && ` · ${tr(texts.ends)} ${left}`}
    </>
  )
}
