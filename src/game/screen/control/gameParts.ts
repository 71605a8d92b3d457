import { createContext, createRef, type RefObject, useContext, useDeferredValue } from 'react'
import type { GameController } from './gameController.ts'
import type { GameState } from './gameState.ts'
import { type Shown, whatShows } from './whatShows.ts'

/** The elements that the loops move, size and draw on. Give them as `ref`. */
export interface GameParts {
  /** The game's section, to which everything belongs that the game shows. */
  section: RefObject<HTMLElement | null>
  canvas: RefObject<HTMLCanvasElement | null>
  /** The scenery beside the playfield. Present in full screen only. */
  backdrop: RefObject<HTMLCanvasElement | null>
  /** The overlay of the lobby, which fades in after the splash and away in the intro. */
  home: RefObject<HTMLElement | null>
  dock: RefObject<HTMLElement | null>
  /** The controls at the top right. */
  rightControls: RefObject<HTMLElement | null>
  /** The wordmark that flies from the middle of the field to its place. */
  brand: RefObject<HTMLElement | null>
}

export function createGameParts(): GameParts {
  return {
    section: createRef<HTMLElement>(),
    canvas: createRef<HTMLCanvasElement>(),
    backdrop: createRef<HTMLCanvasElement>(),
    home: createRef<HTMLElement>(),
    dock: createRef<HTMLElement>(),
    rightControls: createRef<HTMLElement>(),
    brand: createRef<HTMLElement>(),
  }
}

interface GameOnScreen {
  /** Everything that a press can do. Its arrow functions can be handed on as they are. */
  game: GameController
  parts: GameParts
  state: GameState
  shown: Shown
}

export const GameContext = createContext<GameOnScreen | null>(null)

/** For every component of the game's screen. It draws again when the state changes, which is rare while playing. */
export function useGame(): GameOnScreen {
  const found = useContext(GameContext)
  if (!found) throw new Error('There is no game around this component.')
  return found
}

/**
 * The same for what stands over the climb. It is built while the hero still flies there, and `isAhead` then: hidden,
 * so that the first picture of the climb does not wait for it.
 */
export function useClimb(): GameOnScreen & { isAhead: boolean } {
  const now = useGame()
  const isFlying = now.state.mode === 'intro'
  // The flight itself begins first, also for what comes in with it.
  const isAhead = useDeferredValue(isFlying, false) && isFlying
  return { ...now, isAhead, shown: isAhead ? whatShows({ ...now.state, mode: 'playing' }) : now.shown }
}
