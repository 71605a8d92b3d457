import type { Appearance } from './appearance.ts'
import type { BoardBonusGiven, GoalRunEntry } from './missions/runProgress.ts'

/** A run's entry in the ranking, and its position. */
export interface RankPlacement {
  id: string
  pos: number
  /**
   * Whether the entry is on the Roguelike board instead of the Classic one. If missing, it is on the board that the
   * ranking opens with.
   */
  adv?: boolean
}

/** How a run advanced the goals. */
export interface RunGoalsResult {
  done: readonly GoalRunEntry[]
  near: readonly GoalRunEntry[]
  show: boolean
  /** Bonuses for boards that the run completed. */
  grand: readonly BoardBonusGiven[]
  look: Appearance
}
