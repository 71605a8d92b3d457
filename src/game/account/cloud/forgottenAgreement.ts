import { mergeProgress } from './mergeProgress.ts'
import { nonNegative, type ProgressRecord, unionLists } from './progressRecord.ts'
import { changesSince } from './syncBatch.ts'

/**
 * A cloud copy with what a device remembers that both had agreed on: the same copy, unless it lacks badges, counters or
 * pass progress of that. Then the host has gone back in time, by a power cut or by an older copy of its data, and the
 * better of both counts.
 */
export function withAgreement(cloud: ProgressRecord, agreed: ProgressRecord): ProgressRecord {
  const resetsAhead = nonNegative(agreed.epoch) - nonNegative(cloud.epoch)
  if (resetsAhead !== 0) return resetsAhead > 0 ? agreed : cloud
  const claimedDays = unionLists(cloud.claimedDays, agreed.claimedDays)
  const better = { ...mergeProgress(agreed, cloud), claimedDays }
  const { counters, unlocked, pass } = changesSince(cloud, better)
  return counters || unlocked || pass ? better : cloud
}
