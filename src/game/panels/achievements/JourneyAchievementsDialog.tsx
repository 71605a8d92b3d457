/*
 * Presents the badge progress of a finished run, with earned badges first and unfinished ones
 * below a heading. The given list is split by `done`, and both halves go through the same row
 * component, which leaves out the progress bar and the gain for earned badges. If at least one
 * badge was earned, a celebration is started when the dialog appears.
 */
import { useEffect } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { AfterRunDialog, arrival } from '#game/kit/AfterRunDialog.tsx'
import { BadgeCanvas } from '#game/kit/badges/BadgeCanvas.tsx'
import { formatCount } from '#game/kit/formatCount.ts'
import { ProgressBar } from '#game/kit/ProgressBar.tsx'
import { RunHero } from '#game/kit/previews/RunHero.tsx'
import type { AchievementProgress } from '#game/model/achievements/progressDiff.ts'
import type { Appearance } from '#game/model/appearance.ts'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { ProgressGain } from '#game/panels/goals/ProgressGain.tsx'
import { celebrateClaim } from '#game/panels/goals/useGoalClaims.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

export const JOURNEY_TEXTS = {
  title: trilingual('Conquistas da Jornada', 'Journey Achievements', 'Logros de la Jornada'),
  near: trilingual('Mais perto de concluir', 'Closest to completion', 'Más cerca de completar'),
  next: trilingual('Continuar', 'Continue', 'Continuar'),
}

interface JourneyAchievementsDialogProps {
  list: readonly AchievementProgress[]
  /**
   * Without an appearance, the dialog has no hero picture.
   */
  look?: Appearance
  onClose: () => void
}

/** Shows the badges that a run earned, and those that are closest to being earned. */
export function JourneyAchievementsDialog({ list, look, onClose }: JourneyAchievementsDialogProps) {
  const { tr } = useI18n()
  // Both filters keep the order of `list`, so any ranking by closeness must be done by the caller.
  const earned = list.filter(({ done }) => done)
  const near = list.filter(({ done }) => !done)
  const hasEarned = earned.length > 0
  // Depends on the boolean, not on the array, so a new `list` that still contains earned badges
  // doesn't celebrate again.
  useEffect(() => {
    if (hasEarned) celebrateClaim()
  }, [hasEarned])
  return (
    <AfterRunDialog
      title={tr(JOURNEY_TEXTS.title)}
      hero={look && <RunHero look={look} size={190} />}
      action={tr(JOURNEY_TEXTS.next)}
      onAction={() => {
        // Belongs to the action button only: the dialog's own `onClose` is passed through without
        // this sound.
        audioEngine.sfx('ui')
        onClose()
      }}
      onClose={onClose}
    >
      {earned.map((entry, index) => (
        <AchievementRow key={entry.a.id} entry={entry} step={index} />
      ))}
      {near.length > 0 && <h3>{tr(JOURNEY_TEXTS.near)}</h3>}
      {near.map((entry, index) => (
        <AchievementRow key={entry.a.id} entry={entry} step={earned.length + index} />
      ))}
    </AfterRunDialog>
  )
}

/**
 * `step` sets the row's place in the arrival animation. Numbering continues across both groups:
 * after two earned badges, the first unfinished one gets step 2.
 */
function AchievementRow({ entry, step }: { entry: AchievementProgress; step: number }) {
  const { tr } = useI18n()
  const pixel = usePixelArtMode()
  // `before` and `after` are the counter's values around the run. Going from 10 to 25 shows a gain
  // of +15, and an unchanged counter shows no gain at all.
  const { a, done, before, after } = entry
  return (
    <section data-got={done ? '1' : undefined} className="zorbo-row" style={arrival(step)}>
      <BadgeCanvas art={a.art} pixel={pixel} unlocked={done} size={done ? 42 : 34} />
      <div className="zorbo-row-body">
        <p>{tr(a.name)}</p>
        <small>{tr(a.rule)}</small>
        {!done && <ProgressBar label={tr(a.name)} value={after} target={a.target} before={before} />}
      </div>
      {!done && (
        <ProgressGain
          progress={`${formatCount(after)}/${formatCount(a.target)}`}
          gain={after > before ? `+${formatCount(after - before)}` : undefined}
        />
      )}
    </section>
  )
}
