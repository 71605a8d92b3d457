import { gemKinds } from '#game/model/cost.ts'
import { clamp } from '#game/model/rawData.ts'
import { formatClock } from './formatClock.ts'
import type { GameController } from './gameController.ts'

/** Four altitude units are a metre. */
const unitsPerMetre = 4

const nextCardLabels = { pt: 'Próxima carta', en: 'Next card', es: 'Próxima carta' }

/** Writes the run's numbers over the climb. */
export function writeHud({ world, hud }: GameController): void {
  const { stats, adventure } = world
  hud.write('time', formatClock(stats.time))
  hud.write('height', stats.height.toLocaleString())
  hud.write('carrots', (adventure ? world.runCoins() : stats.carrots).toLocaleString())
  for (const gem of gemKinds) hud.write(gem, String(world.gems[gem]))
  hud.write('stars', String(world.starsCollected))
  hud.write('score', stats.score.toLocaleString())
  if (adventure) {
    const { alt, prevDraft, nextDraft } = world
    const metres = Math.max(0, Math.ceil((nextDraft - alt) / unitsPerMetre))
    hud.write('nextCard', `${nextCardLabels[world.language]}: ${metres} m`)
    hud.writeProgress(clamp((alt - prevDraft) / (nextDraft - prevDraft), 0, 1))
  }
  hud.announce()
}
