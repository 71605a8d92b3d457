import type { CostRecord } from './cost.ts'

/** What paid a reward: a level of the season pass, a goal or its board, or the daily reward. */
export type RewardSource = 'pass' | 'missions' | 'daily'
type Listener = (source: RewardSource, amounts: CostRecord) => void

let listener: Listener | null = null

/** Sets the only listener for payouts, replacing the previous one. */
export function onRewardSource(next: Listener): void {
  listener = next
}

/**
 * Reports a payout to the listener. Call it inside the transaction that pays: what the listener stores belongs to the
 * payout, and an error that it throws undoes both.
 */
export function emitRewardSource(source: RewardSource, amounts: CostRecord): void {
  listener?.(source, amounts)
}
