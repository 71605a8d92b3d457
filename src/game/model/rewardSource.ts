import type { CostRecord } from './cost.ts'

/** The origin of a reward: a level of the season pass, a goal or its board, or the daily reward. */
export type RewardSource = 'pass' | 'missions' | 'daily'
type Listener = (source: RewardSource, amounts: CostRecord) => void

let listener: Listener | null = null

/** Sets the function to call for every reward paid. Replaces the previous one. */
export function onRewardSource(next: Listener): void {
  listener = next
}

/**
 * Reports a reward to the listener. Call it inside the transaction that pays the reward: if the listener throws, its
 * changes and the payment are undone.
 */
export function emitRewardSource(source: RewardSource, amounts: CostRecord): void {
  listener?.(source, amounts)
}
