/*
 * Decides which dialogs appear unasked, over the lobby and after a run. The lobby pop-ups stay
 * mounted and are told through `visible` whether to show, while the dialogs after a run are chosen
 * one at a time from `state.results`. Closing is always reported to `game`, whose state then
 * determines the next render.
 */
import type { ReactNode } from 'react'
import { JourneyAchievementsDialog } from '#game/panels/achievements/JourneyAchievementsDialog.tsx'
import { DailyRewardsDialog } from '#game/panels/daily/DailyRewardsDialog.tsx'
import { GoalsPanel } from '#game/panels/goals/GoalsPanel.tsx'
import { RunGoalsDialog } from '#game/panels/goals/RunGoalsDialog.tsx'
import { NewPassPopup } from '#game/panels/pass/NewPassPopup.tsx'
import { RunPassResult } from '#game/panels/pass/RunPassResult.tsx'
import { NewSeasonPopup } from '#game/panels/seasons/NewSeasonPopup.tsx'
import { useGame } from '#game/screen/control/useGame.ts'

/** The pop-ups that open by themselves over the lobby, and the goals, which can also be opened during a pause. */
export function GamePopups() {
  const { game, shown } = useGame()
  const refresh = game.refreshProgress
  // In `onActiveChange`, `||` skips the call while the pop-up is active, so `close` runs only when
  // it reports that it is no longer active.
  return (
    <>
      <GoalsPanel visible={shown.goals} onReward={refresh} />
      <NewSeasonPopup
        visible={shown.newSeason}
        onShop={(season) => game.openPanel('shop', season)}
        onActiveChange={(isActive) => isActive || game.popups.close('season')}
      />
      <NewPassPopup
        visible={shown.newPass}
        onOpen={() => game.openPanel('pass')}
        onActiveChange={(isActive) => isActive || game.popups.close('pass')}
      />
      <DailyRewardsDialog
        visible={shown.dailyRewards}
        onReward={refresh}
        onClose={() => game.popups.close('daily')}
      />
    </>
  )
}

/** Returns the next dialog about the finished run: first the goals, then the achievements, then the season pass. */
export function useAfterRunDialog(): ReactNode {
  const { game, state, shown } = useGame()
  if (!state.results || !shown.afterRun) return null
  const { goals, journey, pass, run } = state.results
  // The order comes from which results are present, not from the value of `afterRun`. The next
  // dialog therefore shows only once `goals` is gone from the results.
  if (goals) {
    const { done, near, grand, look } = goals
    const close = () => game.closeAfterRunDialog('goals')
    return <RunGoalsDialog {...{ done, near, grand, look }} onReward={game.refreshProgress} onClose={close} />
  }
  // An empty list counts as nothing to show: with no goals and an empty `journey`, the pass result
  // comes up at once.
  if (journey?.length) {
    const close = () => game.closeAfterRunDialog('journey')
    return <JourneyAchievementsDialog list={journey} look={run.look} onClose={close} />
  }
  // Without a pass result this returns the empty value itself, which `Field` takes as no dialog.
  return pass && <RunPassResult run={pass} onClose={() => game.closeAfterRunDialog('pass')} />
}
