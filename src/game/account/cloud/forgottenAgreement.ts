import { mergeProgress } from './mergeProgress.ts'
import { nonNegative, type ProgressRecord, unionLists } from './progressRecord.ts'
import { changesSince } from './syncBatch.ts'

/**
 * Returns the cloud copy, unless it lacks badges, counters or season pass progress that the device remembers as
 * agreed. In that case the host has lost data, after a power cut or by using an older backup, and this returns the
 * better of both records.
 */
export function withAgreement(cloud: ProgressRecord, agreed: ProgressRecord): ProgressRecord {
  const resetsAhead = nonNegative(agreed.epoch) - nonNegative(cloud.epoch)
  if (resetsAhead !== 0) return resetsAhead > 0 ? agreed : cloud
  const claimedDays = unionLists(cloud.claimedDays, agreed.claimedDays)
  const better = { ...mergeProgress(agreed, cloud), claimedDays }
  const { counters, unlocked, pass } = changesSince(cloud, better)
  return counters || unlocked || pass ? better : cloud
}
