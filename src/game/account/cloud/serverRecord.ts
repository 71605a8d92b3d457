import { mergeDailyRecords } from '#game/model/daily/dailyRewards.ts'
import { mergeMissionRecords } from '#game/model/missions/record.ts'
import { mergeSeasonPassRecords } from '#game/model/pass/record.ts'
import { ownerKey } from '#game/model/progress/keys.ts'
import { refundMarkers } from '#game/model/progress/legacyRefund.ts'
import { payRefunds } from '#game/model/progress/wardrobe.ts'
import { asRecord, isRecord } from '#game/model/rawData.ts'
import type { StoredTexts } from '#shell/storage.ts'
import { baseKey, baseText, progressOwner } from './bookkeeping.ts'
import type { PlayerGrant } from './cloudHost.ts'
import { withoutAmounts } from './grants.ts'
import { mergeProgress } from './mergeProgress.ts'
import { nonNegative, type ProgressRecord, readLocalRecord, storeRecord } from './progressRecord.ts'

/** Stores the cloud's record on the device and notes it as agreed. What it lacks stays as it is. */
export function applyServerRecord(uid: string, record: ProgressRecord): boolean {
  const stored = readLocalRecord()
  const larger = (member: 'missionDone' | 'beststreak' | 'besth') =>
    isGiven(record[member]) && {
      [member]: Math.max(nonNegative(stored[member]), nonNegative(record[member])),
    }
  const merged: ProgressRecord = {
    ...record,
    wardrobe: isRecord(record.wardrobe) ? dressed(record.wardrobe, asRecord(stored.wardrobe)) : null,
    ...(isGiven(record.pass) && { pass: mergeSeasonPassRecords(stored.pass, record.pass) }),
    ...(isGiven(record.daily) && { daily: mergeDailyRecords(stored.daily, record.daily) }),
    ...(isGiven(record.missions) && { missions: mergeMissionRecords(stored.missions, record.missions) }),
    ...larger('missionDone'),
    ...larger('beststreak'),
    ...larger('besth'),
  }
  return storeRecord(merged, { [baseKey(uid)]: baseText(record) })
}

function isGiven(value: unknown): boolean {
  return (value ?? null) !== null
}

type Members = Readonly<Record<string, unknown>>

/** Early records knew neither trail nor fur. */
function dressed(wardrobe: Members, stored: Members): Members {
  const { trail = stored.trail ?? null, color = stored.color ?? null } = wardrobe
  return { ...wardrobe, trail, color }
}

/**
 * The first meeting of the device's progress with the user's cloud copy. From here on it is the user's, and what it
 * holds beyond that copy waits to be sent.
 */
export function meetCloud(
  uid: string,
  cloud: ProgressRecord,
  /** What operators have added to the copy from this very device. */
  added: readonly PlayerGrant[] = [],
): boolean {
  // Before the copy arrives: items in it were paid for where it came from.
  payRefunds()
  const local = added.reduce((record, { items }) => withoutAmounts(record, items), readLocalRecord())
  // Resets of an account don't concern what was played without one, nor the other way round.
  const isForeign = progressOwner() !== uid
  const merged = mergeProgress(isForeign ? { ...local, epoch: cloud.epoch } : local, cloud)
  // An absent one would leave the device its own.
  return storeRecord(
    { ...merged, epoch: nonNegative(merged.epoch) },
    {
      ...refundsPaid(),
      [ownerKey]: uid,
      [baseKey(uid)]: baseText(cloud),
    },
  )
}

/** Goes with every copy that is written after a wipe. */
export function refundsPaid(): StoredTexts {
  return Object.fromEntries(refundMarkers.map((marker) => [marker, '1']))
}
