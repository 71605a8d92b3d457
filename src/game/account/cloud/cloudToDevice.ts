import { announce, giftsCreditedEvent } from '#game/model/announce.ts'
import { dayMs, saoPauloDate } from '#game/model/calendar/brasilia.ts'
import { type DailyRecord, mergeDailyRecords, normalizeDailyRecord } from '#game/model/daily/dailyRewards.ts'
import { mergeMissionRecords } from '#game/model/missions/record.ts'
import { mergeSeasonPassRecords } from '#game/model/pass/record.ts'
import { oncePaymentsKey, ownerKey, signInKey } from '#game/model/progress/keys.ts'
import { markRefundsPaid } from '#game/model/progress/legacyRefund.ts'
import { payRefunds, type Wardrobe } from '#game/model/progress/wardrobe.ts'
import { isRecord, stringList } from '#game/model/rawData.ts'
import { addChanges } from '#game/model/save/addChanges.ts'
import { correctBatchDates } from '#game/model/save/correctDates.ts'
import { findDuplicatePayments } from '#game/model/save/duplicatePayments.ts'
import { creditGrant, type PlayerGrant, subtractAmounts } from '#game/model/save/grants.ts'
import { larger, mergeProgress } from '#game/model/save/mergeProgress.ts'
import {
  nonNegative,
  type ProgressRecord,
  type Unchecked,
  wardrobeIn,
} from '#game/model/save/progressRecord.ts'
import { makeSyncBatch, type SyncBatch } from '#game/model/save/syncBatch.ts'
import { readOncePayments } from '#game/model/wallet/oncePayments.ts'
import { localStore, transaction } from '#shell/storage.ts'
import { readLocalRecord, writeLocalRecord } from './localRecord.ts'
import { progressOwner, readSignInSnapshot, writeBaseSnapshot } from './syncState.ts'

/** Stores the cloud copy on the device and marks it as synced. Fields missing from the copy stay unchanged. */
export function applyServerRecord(uid: string, record: ProgressRecord): boolean {
  const stored = readLocalRecord()
  // Daily claims and goal boards that exist only on the device also count as synced. Otherwise, the device would send
  // them on every sync.
  const known = {
    ...(isGiven(record.daily) && {
      daily: mergeDailyRecords(withoutFutureClaim(stored.daily), record.daily),
    }),
    ...(isGiven(record.missions) && { missions: mergeMissionRecords(record.missions, stored.missions) }),
  }
  const keepLarger = (field: 'missionDone' | 'beststreak' | 'besth') =>
    isGiven(record[field]) && { [field]: larger(stored[field], record[field]) }
  const merged: ProgressRecord = {
    ...record,
    wardrobe: isRecord(record.wardrobe) ? withTrailAndFur(record.wardrobe, wardrobeIn(stored)) : null,
    ...(isGiven(record.pass) && { pass: mergeSeasonPassRecords(stored.pass, record.pass) }),
    ...known,
    ...keepLarger('missionDone'),
    ...keepLarger('beststreak'),
    ...keepLarger('besth'),
  }
  return transaction(() => {
    writeLocalRecord(merged)
    writeBaseSnapshot(uid, { ...record, ...known })
    localStore.remove(oncePaymentsKey)
  })
}

/** Removes a claim dated in the future, which a fast clock can cause. It would block the next daily reward. */
function withoutFutureClaim(daily: unknown): DailyRecord {
  const record = normalizeDailyRecord(daily)
  const tomorrow = saoPauloDate(new Date(Date.now() + dayMs))
  return record.lastDay > tomorrow ? { ...record, lastDay: '' } : record
}

function isGiven(value: unknown): boolean {
  return (value ?? null) !== null
}

/** Keeps the device's trail and fur colour if the cloud copy is so old that it lacks them. */
function withTrailAndFur(wardrobe: Unchecked<Wardrobe>, stored: Unchecked<Wardrobe>): Unchecked<Wardrobe> {
  const { trail = stored.trail ?? null, color = stored.color ?? null } = wardrobe
  return { ...wardrobe, trail, color }
}

/**
 * Merges the device's progress with the user's cloud copy at the first sync. Keeps the better values of the guest's
 * progress and the copy, and adds what was earned since the sign-in. The progress then belongs to the user, and
 * everything that the copy lacks waits to be sent.
 */
export function mergeWithCloud(
  uid: string,
  cloud: ProgressRecord,
  /**
   * Operators' grants that copied this device's guest progress to the cloud. Their amounts are subtracted before
   * merging, so that nothing counts twice.
   */
  added: readonly PlayerGrant[] = [],
): boolean {
  // Refund withdrawn items on this device before merging, because the cloud copy already includes its own refunds.
  payRefunds()
  const isForeign = progressOwner() !== uid
  const asAccountProgress = (record: ProgressRecord): ProgressRecord => ({
    ...added.reduce((rest, { items }) => subtractAmounts(rest, items), record),
    // Gives a guest's progress the cloud copy's reset epoch. Otherwise, a reset on one side would discard the progress
    // on the other.
    ...(isForeign && { epoch: cloud.epoch }),
  })
  const local = asAccountProgress(readLocalRecord())
  const atSignIn = readSignInSnapshot(uid)
  const guest = atSignIn ? asAccountProgress(atSignIn) : local
  const joined = { ...mergeProgress(guest, cloud), claimedDays: cloud.claimedDays }
  const { merged, once } = addEarned(joined, makeSyncBatch(uid, { at: 0, snap: guest }, local))
  return transaction(() => {
    // Always write an epoch, even 0. Otherwise, the device would keep its old one.
    writeLocalRecord({ ...merged, epoch: nonNegative(merged.epoch) })
    markRefundsPaid()
    localStore.write(ownerKey, uid)
    writeBaseSnapshot(uid, cloud)
    localStore.remove(signInKey)
    localStore.writeJson(oncePaymentsKey, once)
  })
}

/**
 * Adds to the record what the player has earned since signing in. Also returns the one-time payments that still have to
 * be sent, excluding duplicates.
 */
function addEarned(joined: ProgressRecord, earned: SyncBatch | null) {
  if (!earned) return { merged: joined, once: [] }
  const changes = correctBatchDates({ ...earned, once: readOncePayments() })
  const duplicates = findDuplicatePayments(joined, changes.once)
  return {
    merged: addChanges(joined, changes),
    once: changes.once.filter((payment) => !duplicates.includes(payment)),
  }
}

/**
 * Adds the operators' grants to this device's progress, each only once. Marks the result as synced, because the cloud
 * copy already contains the grants. Returns the ids that are new on this device, including revoked grants.
 */
export function applyGrants(grants: readonly PlayerGrant[]): string[] {
  const owner = progressOwner()
  const before = readLocalRecord()
  const record = grants.reduce(creditGrant, before)
  const ids = stringList(record.grants).slice(stringList(before.grants).length)
  if (ids.length === 0) return []
  const isStored = transaction(() => {
    writeLocalRecord(record)
    if (owner) writeBaseSnapshot(owner, record)
    announce(giftsCreditedEvent, ids)
  })
  return isStored ? ids : []
}
