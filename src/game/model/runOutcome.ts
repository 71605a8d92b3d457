import type { Appearance } from './appearance.ts'
import type { BoardBonusGiven, GoalRunEntry } from './missions/runProgress.ts'

/** A run's entry in the ranking, and its position. */
export interface RankPlacement {
  id: string
  pos: number
  /**
   * Whether the entry is on the Roguelike board rather than the Classic one. If undefined, it is on the board that the
   * ranking shows first.
   */
  adv?: boolean
}

/** The progress that a run made towards the goals. */
export interface RunGoalsResult {
  done: readonly GoalRunEntry[]
  near: readonly GoalRunEntry[]
  show: boolean
  /** The bonuses for boards completed by the run. */
  grand: readonly BoardBonusGiven[]
  look: Appearance
}
