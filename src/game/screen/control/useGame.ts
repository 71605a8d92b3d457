import { createContext, useContext, useDeferredValue } from 'react'
import type { GameController } from './gameController.ts'
import type { GameElements } from './gameElements.ts'
import type { GameState } from './gameState.ts'
import { getVisibleParts, type VisibleParts } from './visibleParts.ts'

interface GameContextValue {
  /** Handles everything that players can press. Its arrow functions can be passed as callbacks. */
  game: GameController
  elements: GameElements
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
