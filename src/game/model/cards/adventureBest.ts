import { notifyLocalProgress } from '#game/model/announce.ts'
import type { Appearance } from '#game/model/appearance.ts'
import { localStore } from '#shell/storage.ts'
import type { CardLevels } from './cards.ts'

/** The best Roguelike run on this device. */
export interface AdventureBest {
  /** Height in metres. The highest run is the best. */
  h: number
  cards: CardLevels
  score: number
  platforms: number
  carrots: number
  perfects: number
  /** Seconds. */
  time: number
  appearance: Appearance
}

const key = 'zorboclimb.advBest'

/** Returns the record exactly as stored. Use `adventureBest` to read records from any version of the game. */
export function loadAdventureBest(): AdventureBest | null {
  return localStore.readJson(key) as AdventureBest | null
}

export function saveAdventureBest(best: AdventureBest): void {
  if (localStore.writeJson(key, best)) notifyLocalProgress()
}
