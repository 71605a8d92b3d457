import { type ReactNode, useEffect, useState } from 'react'
import { afterCloudCheck } from '#game/account/cloud/afterCloudCheck.ts'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { GameDialog } from '#game/kit/GameDialog.tsx'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { HolidayIcon } from '#game/kit/icons/HolidayIcon.tsx'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { NotSavedNote } from '#game/kit/NotSavedNote.tsx'
import { RewardAmounts } from '#game/kit/RewardAmounts.tsx'
import { TabList, tabPanelProps } from '#game/kit/TabList.tsx'
import { fadeClass, useDelayedSwitch } from '#game/kit/useDelayedSwitch.ts'
import { countdownLabel } from '#game/model/calendar/events.ts'
import type { Mission } from '#game/model/missions/drawBoard.ts'
import { boardBonus, isBoardBonusGiven, missionKey } from '#game/model/missions/progress.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { GoalRow } from './GoalRow.tsx'
import { GoalsIcon } from './GoalsIcon.tsx'
import './goals.css'
import { type BoardChoice, chosenBoard, type GoalBoard, goalBoards } from './goalBoards.ts'
import { goalsTitle } from './goalsTexts.ts'
import { useGoalClaims } from './useGoalClaims.ts'
import { useMissionsTick } from './useMissionsTick.ts'

const texts = {
  daily: trilingual('Diárias', 'Daily', 'Diarias'),
  weekly: trilingual('Semanais', 'Weekly', 'Semanales'),
  season: trilingual('Temporada', 'Season', 'Temporada'),
  seasons: trilingual('Temporadas', 'Seasons', 'Temporadas'),
  everyDay: trilingual('Novas metas todo dia', 'New goals every day', 'Nuevas metas cada día'),
  everyMonday: trilingual('Novas metas toda segunda', 'New goals every Monday', 'Nuevas metas cada lunes'),
  complete: trilingual('Complete todas e ganhe:', 'Complete every goal and earn:', 'Completa todas y gana:'),
  completed: trilingual(
    'Bônus por completar tudo resgatado!',
    'Full-completion bonus claimed!',
    '¡Bono por completar todo recibido!',
  ),
}

/** The goals of the day, the week and the season. Opens over the lobby or a paused climb. */
export function GoalsPanel({ visible, onReward }: { visible: boolean; onReward: () => void }) {
  const [isOpen, setIsOpen] = useState(false)
  const [choice, setChoice] = useState<BoardChoice>({ tab: 'daily', season: null })
  useEffect(() => {
    const open = () => setIsOpen(true)
    const close = () => setIsOpen(false)
    window.addEventListener('zorbo:missions-open', open)
    window.addEventListener('zorbo:close-panels', close)
    return () => {
      window.removeEventListener('zorbo:missions-open', open)
      window.removeEventListener('zorbo:close-panels', close)
    }
  }, [])
  if (!visible || !isOpen) return null
  return (
    <GoalsDialog choice={choice} onChoose={setChoice} onReward={onReward} onClose={() => setIsOpen(false)} />
  )
}

interface GoalsDialogProps {
  choice: BoardChoice
  onChoose: (choice: BoardChoice) => void
  onReward: () => void
  onClose: () => void
}

function GoalsDialog({ choice, onChoose, onReward, onClose }: GoalsDialogProps) {
  const { tr } = useI18n()
  useMissionsTick()
  const { claim, isRefused } = useGoalClaims(onReward)
  const boards = goalBoards()
  const chosen = chosenBoard(boards, choice)
  const [shownId, isSwitching] = useDelayedSwitch(chosen.id)
  const shown = boards.find(({ id }) => id === shownId) ?? chosen
  const seasons = boards.filter(({ kind }) => kind === 'season')
  const season = chosenBoard(boards, { ...choice, tab: 'season' })

  function choose(next: BoardChoice) {
    audioEngine.sfx('ui')
    onChoose(next)
  }
  const tabs = [
    ...boards.slice(0, 2).map(({ kind, ready }) => ({
      id: kind,
      label: <TabLabel ready={ready}>{tr(texts[kind])}</TabLabel>,
    })),
    ...(season.season
      ? [
          {
            id: 'season' as const,
            label: (
              <TabLabel ready={seasons.reduce((sum, { ready }) => sum + ready, 0)}>
                <HolidayIcon id={season.id} size={12} />
                {tr(texts.season)}
              </TabLabel>
            ),
          },
        ]
      : []),
  ]
  return (
    <GameDialog
      title={tr(goalsTitle)}
      icon={<GoalsIcon size={22} />}
      className="zorbo-goals-dialog"
      footer={<NotSavedNote isRefused={isRefused} />}
      onClose={onClose}
      top={
        <TabList
          label={tr(goalsTitle)}
          tabs={tabs}
          selected={chosen.kind}
          controls="zorbo-goals"
          onSelect={(tab) => choose({ ...choice, tab })}
        />
      }
    >
      <div {...tabPanelProps('zorbo-goals', chosen.kind)}>
        {shown.kind === 'season' && seasons.length > 1 && (
          <TabList
            label={tr(texts.seasons)}
            tabs={seasons.map(({ id, season, ready }) => ({
              id,
              name: season && tr(season.name),
              label: (
                <TabLabel ready={ready}>
                  <HolidayIcon id={id} size={18} />
                </TabLabel>
              ),
            }))}
            selected={season.id}
            controls="zorbo-goals"
            onSelect={(id) => choose({ tab: 'season', season: id })}
          />
        )}
        <div className={fadeClass(isSwitching)}>
          <Board
            key={`${shown.id} ${shown.ends}`}
            board={shown}
            onClaim={(mission) => afterCloudCheck(missionKey(mission), () => claim([mission]))}
          />
        </div>
      </div>
    </GameDialog>
  )
}

function TabLabel({ ready, children }: { ready: number; children: ReactNode }) {
  return (
    <span className="inline-flex items-center gap-1">
      {children}
      {ready > 0 && <b className="zorbo-count">{ready}</b>}
    </span>
  )
}

function Board({ board, onClaim }: { board: GoalBoard; onClaim: (mission: Mission) => void }) {
  const { lang, tr } = useI18n()
  const { kind, season, ends, list } = board
  return (
    <>
      <p className="zorbo-goals-line">
        <span>{season ? tr(season.name) : tr(kind === 'weekly' ? texts.everyMonday : texts.everyDay)}</span>
        <span className="zorbo-goals-clock">
          <GoalIcon kind="clock" size={16} />
          {countdownLabel(ends, lang)}
        </span>
      </p>
      <ul className="zorbo-goals-list">
        {list.map((mission) => (
          <GoalRow key={mission.tpl.id} mission={mission} season={season?.name} onClaim={onClaim} />
        ))}
      </ul>
      <Bonus board={board} />
    </>
  )
}

function Bonus({ board: { kind, list } }: { board: GoalBoard }) {
  const { tr } = useI18n()
  const bonus = boardBonus(kind)
  const [first] = list
  if (!bonus || !first) return null
  const isGiven = isBoardBonusGiven(first)
  return (
    <p data-bonus={isGiven ? 'claimed' : 'pending'} className="zorbo-goals-bonus">
      {isGiven && <UiIcon kind="check" size={16} />}
      {tr(isGiven ? texts.completed : texts.complete)}
      <RewardAmounts amounts={bonus} compact />
    </p>
  )
}
