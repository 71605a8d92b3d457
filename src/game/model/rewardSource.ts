import type { CostRecord } from './cost.ts'

/** Who paid: a level of the season pass, a goal or its board, the daily reward. */
export type RewardSource = 'pass' | 'missions' | 'daily'
type Listener = (source: RewardSource, amounts: CostRecord) => void

let listener: Listener | null = null

/** Hears of every payout from now on, in place of the listener before. The payers know nobody else. */
export function onRewardSource(next: Listener): void {
  listener = next
}

/** Call in the transaction that pays: what the listener stores belongs to the payout, and what it throws undoes both. */
export function emitRewardSource(source: RewardSource, amounts: CostRecord): void {
  listener?.(source, amounts)
}
