import type { Appearance } from './appearance.ts'
import type { BoardBonusGiven, GoalRunEntry } from './missions/runProgress.ts'

/** The ranking's entry of a run, its place, and the board it stands on: Roguelike with `adv`, else Classic. */
export interface RankPlacement {
  id: string
  pos: number
  adv: boolean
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
