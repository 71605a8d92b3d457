/*
 * Copies the world's current numbers into the HUD as formatted text, then tells the HUD's
 * listeners. The next card and its progress bar are only written in adventure mode.
 */
import { formatClock } from '#game/kit/formatClock.ts'
import { formatCount } from '#game/kit/formatCount.ts'
import { metresOf } from '#game/model/altitude.ts'
import { gemKinds } from '#game/model/cost.ts'
import { clamp } from '#game/model/numbers.ts'
import type { GameController } from '#game/screen/control/gameController.ts'

const nextCardLabels = { pt: 'Próxima carta', en: 'Next card', es: 'Próxima carta' }

/** Updates the statistics shown over the climb. */
export function writeHud({ world, hud }: GameController): void {
  const { stats, adventure } = world
  hud.write('time', formatClock(stats.time))
  hud.write('height', formatCount(stats.height))
  hud.write('carrots', formatCount(adventure ? world.runCoins() : stats.carrots))
  for (const gem of gemKinds) hud.write(gem, String(world.gems[gem]))
  hud.write('stars', String(world.starsCollected))
  hud.write('score', formatCount(stats.score))
  if (adventure) {
    const { alt, prevDraft, nextDraft } = world
    // Rounds up, so that 0.2 m left still shows 1 m, and doesn't go below 0.
    const metres = Math.max(0, Math.ceil(metresOf(nextDraft - alt)))
    hud.write('nextCard', `${nextCardLabels[world.language]}: ${metres} m`)
    // From 100 to 300, an altitude of 150 gives 50 / 200 = 0.25.
    hud.writeProgress(clamp((alt - prevDraft) / (nextDraft - prevDraft), 0, 1))
  }
  // Comes last, so that listeners find the new texts in place.
  hud.notifyListeners()
}
