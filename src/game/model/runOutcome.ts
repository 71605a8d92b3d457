import type { Appearance } from './appearance.ts'
import type { BoardBonusGiven, GoalRunEntry } from './missions/runProgress.ts'

/** The ranking's entry of a run, and its place. */
export interface RankPlacement {
  id: string
  pos: number
  /** On the Roguelike board; else on the Classic one. Untold, it is the board that opens first. */
  adv?: boolean
}

/** What a run did for the goals. */
export interface RunGoalsResult {
  done: readonly GoalRunEntry[]
  near: readonly GoalRunEntry[]
  show: boolean
  /** The bonuses of boards that the run completed. */
  grand: readonly BoardBonusGiven[]
  look: Appearance
}
