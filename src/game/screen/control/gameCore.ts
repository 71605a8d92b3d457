import type { GameWorld } from '#game/world/gameWorld.ts'
import type { ObservableState } from '#shell/observable.ts'
import type { GameEnvironment } from './environment.ts'
import type { GameState } from './gameState.ts'
import type { Timers } from './timers.ts'

/** The objects that all parts of the game's controller share. */
export interface GameCore {
  readonly world: GameWorld
  readonly state: ObservableState<GameState>
  readonly timers: Timers
  readonly environment: GameEnvironment
}

let serial = 0

/** Returns a unique id for a card offer or badge. */
export function nextId(): number {
  serial += 1
  return serial
}
