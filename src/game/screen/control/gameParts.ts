import { createContext, createRef, type RefObject, useContext, useDeferredValue } from 'react'
import type { GameController } from './gameController.ts'
import type { GameState } from './gameState.ts'
import { getVisibleParts, type VisibleParts } from './visibleParts.ts'

/** The elements that the game's loops move, resize and draw on. Pass each one as a `ref`. */
export interface GameParts {
  /** The game's section, which contains everything the game shows. */
  section: RefObject<HTMLElement | null>
  canvas: RefObject<HTMLCanvasElement | null>
  /** The scenery around the playfield, in full screen only. */
  backdrop: RefObject<HTMLCanvasElement | null>
  /** The lobby's overlay, which fades in after the splash screen and out when a run starts. */
  home: RefObject<HTMLElement | null>
  dock: RefObject<HTMLElement | null>
  /** The controls at the top right. */
  rightControls: RefObject<HTMLElement | null>
  /** The wordmark, which flies from the middle of the game area to its place. */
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

interface GameContextValue {
  /** Handles everything that players can press. Its arrow functions can be passed as callbacks. */
  game: GameController
  parts: GameParts
  state: GameState
  shown: VisibleParts
}

export const GameContext = createContext<GameContextValue | null>(null)

/**
 * Returns the game, and re-renders the calling component when the game's state changes. This is rare during a climb.
 */
export function useGame(): GameContextValue {
  const found = useContext(GameContext)
  if (!found) throw new Error('useGame needs a component inside the game screen.')
  return found
}

/**
 * Like `useGame`, for components shown over the climb. They already render during the intro, but stay hidden while
 * `isAhead` is true. This way, they don't delay the climb's first frame.
 */
export function useClimbOverlay(): GameContextValue & { isAhead: boolean } {
  const now = useGame()
  const isFlying = now.state.mode === 'intro'
  // Deferred, so that the intro starts before the components over the climb render.
  const isAhead = useDeferredValue(isFlying, false) && isFlying
  return { ...now, isAhead, shown: isAhead ? getVisibleParts({ ...now.state, mode: 'playing' }) : now.shown }
}
