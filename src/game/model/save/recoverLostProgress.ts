import { listClaimedDays } from './duplicatePayments.ts'
import { mergeProgress } from './mergeProgress.ts'
import { nonNegative, type ProgressRecord, unionLists } from './progressRecord.ts'
import { changesSince } from './syncBatch.ts'

/**
 * Returns the cloud copy, or both records merged if the copy lacks badges, counters or season pass progress from the
 * last sync. In that case, the host has lost data, for example by restoring an older backup. If one record was reset
 * later than the other, returns that one.
 */
export function recoverLostProgress(cloud: ProgressRecord, agreed: ProgressRecord): ProgressRecord {
  const resetsAhead = nonNegative(agreed.epoch) - nonNegative(cloud.epoch)
  if (resetsAhead !== 0) return resetsAhead > 0 ? agreed : cloud
  const claimedDays = unionLists(listClaimedDays(cloud), listClaimedDays(agreed))
  const better = { ...mergeProgress(agreed, cloud), claimedDays }
  const { counters, unlocked, pass } = changesSince(cloud, better)
  return counters || unlocked || pass ? better : cloud
}
