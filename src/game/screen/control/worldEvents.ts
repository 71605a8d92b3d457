/*
 * Connects the simulated world to the rest of the game by assigning its callbacks. An event first
 * updates the counters of the current run, then leads to a sound or the end of the run, and last
 * to a vibration. Spent and gained amounts go into the screen state instead, where named timers
 * clear them again.
 */
import { formatCount } from '#game/kit/formatCount.ts'
import type { HudTexts } from '#game/screen/hud/hudTexts.ts'
import type { RunReward, WorldEvent } from '#game/world/sim/types.ts'
import { crmEvent } from '#shell/reporting/crm.ts'
import { type GameCore, nextId } from './gameCore.ts'
import type { RunNotes } from './gameState.ts'

const gameOverSoundDelayMs = 380
const spendBadgeMs = 2000
const gainedBadgeMs = 2400

/**
 * Counts the world's events during a run, and turns them into sound, vibration and badges. Calls `end` when the run
 * is over.
 */
export function listenToWorld(core: GameCore, hud: HudTexts, end: (run: RunNotes) => void): void {
  const { world, state, timers, environment } = core
  world.enemySounds = (cues) => environment.audio.enemies(cues)

  world.onEvent = (event) => {
    const { run } = state.view()
    if (!run) return
    countEvent(event, run)
    if (event === 'over') {
      // Pays out the run before anything else, because the page may be closing.
      end(run)
      timers.after(gameOverSoundDelayMs, 'overSound', () => environment.audio.sfx('over'))
    } else if (event === 'record') environment.audio.sfx('milestone')
    else if (event === 'fever') environment.audio.sfx('reward')
    else if (event !== 'land') environment.audio.sfx(event)
    // Also reached by `land`, which makes no sound, and by `over`, whose sound follows later.
    environment.haptic(event)
  }

  world.onSpend = (coins) => {
    const { adventure } = world
    crmEvent('activity', { action: 'run_spend', coins, mode: adventure ? 'adventure' : 'classic' })
    if (adventure) hud.write('carrots', formatCount(world.runCoins()))
    state.change({ spent: { id: nextId(), amount: coins } })
    // Spending again restarts this timer: after spends at 0 and 1500 ms, the badge goes at 3500
    // ms, not at 2000.
    timers.after(spendBadgeMs, 'spent', () => state.change({ spent: null }))
  }

  world.onReward = (reward: RunReward) => {
    state.change({ gained: { id: nextId(), amount: reward } })
    timers.after(gainedBadgeMs, 'gained', () => state.change({ gained: null }))
  }
}

function countEvent(event: WorldEvent, { counters }: RunNotes): void {
  // `chain` is raised before the comparison: with both at 2, a `perfect` makes both 3. A later
  // `land` resets only `chain`, so `streak` keeps the run's longest chain.
  if (event === 'perfect') counters.streak = Math.max(counters.streak, ++counters.chain)
  if (event === 'land' || event === 'hit') counters.chain = 0
  if (event === 'fever') counters.fever += 1
  if (event === 'hit') counters.hits += 1
}
