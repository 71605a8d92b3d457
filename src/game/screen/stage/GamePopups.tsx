import type { ReactNode } from 'react'
import { currentSeason } from '#game/model/pass/seasons.ts'
import { useGame } from '#game/screen/control/gameParts.ts'
import { panelSlots } from './panelSlots.tsx'

/** What opens itself over the lobby, one at a time, and the goals, which the pause can open too. */
export function GamePopups() {
  const { game, shown } = useGame()
  const { GoalsPanel, NewSeasonPopup, NewPassPopup, DailyRewardsDialog } = panelSlots
  const refresh = game.refreshProgress
  return (
    <>
      {GoalsPanel && <GoalsPanel visible={shown.goals} onReward={refresh} />}
      {NewSeasonPopup && (
        <NewSeasonPopup
          visible={shown.newSeason}
          onShop={(season) => game.openPanel('shop', season)}
          onActiveChange={(isActive) => isActive || game.popups.close('season')}
        />
      )}
      {NewPassPopup && (
        <NewPassPopup
          visible={shown.newPass}
          onOpen={() => game.openPanel('pass')}
          onActiveChange={(isActive) => isActive || game.popups.close('pass')}
        />
      )}
      {DailyRewardsDialog && (
        <DailyRewardsDialog
          visible={shown.dailyRewards}
          onReward={refresh}
          onClose={() => game.popups.close('daily')}
        />
      )}
    </>
  )
}

/** What is told first of a run that has ended: its goals, then the achievements, then the season pass. */
export function useNewsOfRun(): ReactNode {
  const { game, state, shown } = useGame()
  const { RunGoalsDialog, JourneyAchievementsDialog, RunPassResult } = panelSlots
  if (!state.results || !shown.afterRun) return null
  const { goals, journey, pass, run } = state.results
  if (goals && RunGoalsDialog) {
    const { done, near, grand, look } = goals
    const close = () => game.closeNews('goals')
    return <RunGoalsDialog {...{ done, near, grand, look }} onReward={game.refreshProgress} onClose={close} />
  }
  if (journey?.length && JourneyAchievementsDialog) {
    const close = () => game.closeNews('journey')
    return <JourneyAchievementsDialog list={journey} look={run.look} onClose={close} />
  }
  // At midnight a season may have ended, and what could be claimed of it.
  if (!pass || pass.seasonId !== currentSeason().id || !RunPassResult) return null
  return <RunPassResult run={pass} onClose={() => game.closeNews('pass')} />
}
