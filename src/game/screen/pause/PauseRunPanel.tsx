/*
 * Sums up a paused run in three sections: statistics, open goals and achievements. The world, the
 * run's counters and the look are turned into a mission run, whose live progress is sorted and cut
 * to as many goals as fit. Achievements come from comparing the record before the run with the
 * stored one. The order of the three sections matters, because `useFittingRows` takes the panel's
 * children by position and gives the goals the height that the rest leaves free.
 */
import { type ReactNode, useRef } from 'react'
import { BadgeCanvas } from '#game/kit/badges/BadgeCanvas.tsx'
import { formatCount } from '#game/kit/formatCount.ts'
import { ProgressBar } from '#game/kit/ProgressBar.tsx'
import type { RunCounters } from '#game/model/achievements/finishedRun.ts'
import { type AchievementProgress, achievementProgressDiff } from '#game/model/achievements/progressDiff.ts'
import { type AchievementRecord, loadAchievements } from '#game/model/achievements/record.ts'
import type { Appearance } from '#game/model/appearance.ts'
import { type LiveMission, liveMissionProgress } from '#game/model/missions/runProgress.ts'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { createMissionFormatters } from '#game/panels/goals/createMissionFormatters.ts'
import { MissionIcon } from '#game/panels/goals/MissionIcon.tsx'
import { toMissionRun } from '#game/screen/control/settleRun.ts'
import type { GameWorld } from '#game/world/gameWorld.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { closestGoals } from './closestGoals.ts'
import { RunStatsList } from './RunStatsList.tsx'
import { useFittingRows } from './useFittingRows.ts'

export const PAUSE_PANEL_TEXTS = {
  run: trilingual('Partida até aqui', 'Run so far', 'Partida hasta aquí'),
  goals: trilingual('Metas', 'Goals', 'Metas'),
  daily: trilingual('Diária', 'Daily', 'Diaria'),
  weekly: trilingual('Semanal', 'Weekly', 'Semanal'),
  done: trilingual('Concluída', 'Done', 'Lista'),
  allGoals: trilingual('Ver todas as metas', 'See all goals', 'Ver todas las metas'),
  ach: trilingual('Conquistas', 'Achievements', 'Logros'),
  allAch: trilingual('Ver conquistas', 'See achievements', 'Ver logros'),
  none: trilingual(
    'Todas as metas disponíveis foram cumpridas.',
    'All available goals are complete.',
    'Todas las metas disponibles están completas.',
  ),
}

/** Shows the paused run's statistics, and the goals and achievements that are within reach. */
export function PauseRunPanel({
  engine,
  evidence,
  look,
  start,
  onGoals,
  onAchievements,
}: {
  engine: GameWorld
  evidence: RunCounters
  look: Appearance
  /** The achievements before the run. */
  start: AchievementRecord | null
  /**
   * Without this callback, the panel has no button for the goals. Without `onAchievements`, it has none for the
   * achievements.
   */
  onGoals?: () => void
  onAchievements?: () => void
}) {
  const { tr } = useI18n()
  const panel = useRef<HTMLDivElement>(null)
  // Starts at 4 rows and is corrected in a layout effect, so the player doesn't see the first
  // guess. The ref has to sit on the panel's outermost element, whose parent and siblings are
  // measured too.
  const rows = useFittingRows(panel)
  // The list below shows `orangeCollected` in place of the `carrots` in `stats`, so the two can
  // differ.
  const { stats, gems, starsCollected, orangeCollected } = engine
  // Goals already met by saved and live progress together drop out here. If none is left, the
  // section shows a sentence instead of rows.
  const goals = closestGoals(liveMissionProgress(toMissionRun(engine, { counters: evidence, look })), rows)
  // Read anew on every render, so achievements recorded during the run are included.
  const current = loadAchievements()
  // Without a record from before the run, the current one is compared with itself, so nothing
  // counts as gained in this run. At most two entries are shown; their section's height is taken
  // from the room for goals.
  const achievements = achievementProgressDiff(start ?? current, current, 2)
  return (
    <div ref={panel} className="zorbo-pause-panel">
      <section>
        <Heading title={tr(PAUSE_PANEL_TEXTS.run)}>
          <span className="font-display text-sm tabular-nums">
            {formatCount(Math.floor(stats.height))} m · {formatCount(stats.score)} pts
          </span>
        </Heading>
        <RunStatsList
          stats={{ ...stats, carrots: orangeCollected }}
          gems={gems}
          stars={starsCollected}
          earned={0}
          streakRecord={false}
        />
      </section>
      <section className="zorbo-pause-goals">
        <Heading title={tr(PAUSE_PANEL_TEXTS.goals)}>
          <HeadingButton onClick={onGoals}>{tr(PAUSE_PANEL_TEXTS.allGoals)}</HeadingButton>
        </Heading>
        {goals.length === 0 && <p className="text-sm">{tr(PAUSE_PANEL_TEXTS.none)}</p>}
        {goals.map((goal) => (
          <GoalRow key={`${goal.m.board}|${goal.m.key}|${goal.m.tpl.id}`} goal={goal} />
        ))}
      </section>
      <section className="zorbo-pause-ach">
        <Heading title={tr(PAUSE_PANEL_TEXTS.ach)}>
          <HeadingButton onClick={onAchievements}>{tr(PAUSE_PANEL_TEXTS.allAch)}</HeadingButton>
        </Heading>
        {achievements.map((entry) => (
          <AchievementRow key={entry.a.id} entry={entry} />
        ))}
      </section>
    </div>
  )
}

/**
 * The minimum height keeps the row from shrinking to its title when there is nothing beside it.
 */
function Heading({ title, children }: { title: string; children: ReactNode }) {
  return (
    <div className="flex min-h-7 items-center justify-between gap-2">
      <h2>{title}</h2>
      {children}
    </div>
  )
}

/**
 * Renders nothing without a callback, so the panel can pass on its optional callbacks unchecked.
 */
function HeadingButton({ onClick, children }: { onClick?: () => void; children: ReactNode }) {
  return (
    onClick && (
      <button type="button" className="zorbo-link" onClick={onClick}>
        {children}
      </button>
    )
  )
}

/**
 * `live` includes what was saved before the run, so the run's own share is `live - saved`. That
 * share is written out only when it is above zero, and the bar gets `saved` as its earlier value.
 */
function GoalRow({ goal: { m, season, saved, live } }: { goal: LiveMission }) {
  const { tr } = useI18n()
  const { tpl, target } = m
  // The formatters belong to the mission because units differ: a goal about time is written in
  // minutes, while the bar goes on working in seconds.
  const { progress, gain } = createMissionFormatters(m)
  // Also names the progress bar for screen readers. Above it, a seasonal goal carries the name of
  // its season; of the others, each one that isn't daily is labelled weekly.
  const text = tr(tpl.text(target, season))
  return (
    <div className="zorbo-pause-row">
      <MissionIcon icon={tpl.icon} size={16} />
      <p className="zorbo-pause-text">
        <small>{season ? tr(season) : tr(PAUSE_PANEL_TEXTS[m.board === 'daily' ? 'daily' : 'weekly'])}</small>
        {text}
      </p>
      <ProgressBar label={text} value={live} target={target} before={saved} />
      <span className="zorbo-pause-count">
        {progress(live)}
        {live > saved && <b>{gain(live - saved)}</b>}
      </span>
    </div>
  )
}

/**
 * A finished achievement shows a word instead of its numbers. `data-done` becomes `undefined`
 * rather than `false`, because React would write `false` into the page as text, and a style that
 * only asks for the attribute would then match unfinished rows as well.
 */
function AchievementRow({ entry: { a, before, after, done } }: { entry: AchievementProgress }) {
  const { tr } = useI18n()
  const pixel = usePixelArtMode()
  return (
    <div className="zorbo-pause-row" data-done={done || undefined}>
      <BadgeCanvas art={a.art} size={26} unlocked={done} pixel={pixel} />
      <p className="zorbo-pause-text">{tr(a.name)}</p>
      <ProgressBar label={tr(a.name)} value={after} target={a.target} before={before} />
      <span className="zorbo-pause-count">
        {done ? tr(PAUSE_PANEL_TEXTS.done) : `${formatCount(after)}/${formatCount(a.target)}`}
      </span>
    </div>
  )
}
