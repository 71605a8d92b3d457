import { dayMs, saoPauloDate } from '#game/model/calendar/brasilia.ts'
import { type DailyRecord, mergeDailyRecords, normalizeDailyRecord } from '#game/model/daily/dailyRewards.ts'
import { recentBoards } from '#game/model/missions/recentBoards.ts'
import {
  type MissionRecord,
  mergeMissionRecords,
  normalizeMissionRecord,
} from '#game/model/missions/record.ts'
import { clamp } from '#game/model/numbers.ts'
import {
  mergeSeasonPassRecords,
  normalizeSeasonPassRecord,
  type SeasonPassRecord,
} from '#game/model/pass/record.ts'
import { asList, asRecord, isRecord, numberOf } from '#game/model/rawData.ts'
import type { OncePayment } from '#game/model/wallet/oncePayments.ts'
import { changeBalances } from './grants.ts'
import { larger, mergeAchievements } from './mergeProgress.ts'
import {
  achievementsIn,
  nonNegative,
  type ProgressRecord,
  syncedPrefs,
  type Unchecked,
  unionLists,
  walletIn,
  wardrobeIn,
} from './progressRecord.ts'
import { recoverLostProgress } from './recoverLostProgress.ts'
import { isBetter, type SyncBatch } from './syncBatch.ts'

/**
 * Returns the cloud record with a device's changes applied. One-time rewards and purchases count only once, even if
 * several devices send them.
 */
export function addChanges(
  record: ProgressRecord,
  sent: Unchecked<SyncBatch>,
  now = Date.now(),
): ProgressRecord {
  const { agreed } = sent
  if (isRecord(agreed))
    return recoverLostProgress(record, { ...agreed, daily: correctDailyRecord(agreed.daily, now) })
  const batch = correctBatchDates(sent, now)
  const epoch = nonNegative(record.epoch)
  // Ignores batches made before the last reset.
  if (nonNegative(batch.epoch) < epoch) return record
  const { stars: star, ...amounts } = asRecord(batch.d)
  const changes: Readonly<Record<string, unknown>> = { ...amounts, star }
  const duplicates = findDuplicatePayments(record, batch.once)
  // If two devices have spent the same carrots, the balance stops at 0.
  const balanced = changeBalances(record, (balance, currency) =>
    duplicates.reduce(
      (sum, payment) => sum - numberOf(asRecord(payment.amounts)[currency]),
      balance + numberOf(changes[currency]),
    ),
  )
  const wardrobe = wardrobeIn(balanced)
  const gems = walletIn(balanced)
  return {
    ...balanced,
    epoch: nonNegative(batch.epoch),
    wardrobe: {
      ...wardrobe,
      owned: unionLists(wardrobe.owned, batch.owned),
      ...worn(batch, wardrobe, 'equipped', 'trail', 'color'),
    },
    gems: {
      ...gems,
      relics: unionLists(gems.relics, batch.relics),
      stored: unionLists(batch.stored ?? gems.stored, []),
      skins: unionLists(gems.skins, batch.skins),
      ...worn(batch, gems, 'skin'),
    },
    best: isBetter(batch.best, record.best, 'score') ? batch.best : record.best,
    adv: isBetter(batch.adv, record.adv, 'h') ? batch.adv : record.adv,
    besth: larger(record.besth, batch.besth),
    beststreak: larger(record.beststreak, batch.beststreak),
    missionDone: larger(record.missionDone, batch.missionDone),
    achievements: mergeAchievements(achievementsIn(record), batch),
    prefs: { ...syncedPrefs(record.prefs), ...syncedPrefs(batch.prefs) },
    daily: mergeDailyRecords(correctDailyRecord(record.daily, now), batch.daily),
    ...addDays(record, batch),
    pass: addPass(record.pass, batch),
    missions: addGoals(record.missions, batch),
  }
}

/** Returns the duplicate payments: those that the record already contains, or that the list repeats. */
export function findDuplicatePayments(
  record: ProgressRecord,
  payments: readonly OncePayment[],
): readonly OncePayment[] {
  const had = new Set(listSettledPayments(record))
  return payments.filter((payment) => {
    const name = identifyPayment(payment)
    const isTwice = had.has(name)
    had.add(name)
    return isTwice
  })
}

/** Lists the one-time rewards and purchases that a record contains. */
function listSettledPayments(record: ProgressRecord): string[] {
  const gems = walletIn(record)
  const named = (list: OncePayment['list'], ids: unknown, of?: string) =>
    asList(ids).map((id) => identifyPayment({ list, of, id }))
  return [
    ...named('owned', wardrobeIn(record).owned),
    ...named('skins', gems.skins),
    ...named('relics', gems.relics),
    ...named('days', listClaimedDays(record)),
    ...Object.entries(normalizeSeasonPassRecord(record.pass).seasons).flatMap(([season, { claimed }]) =>
      named('levels', claimed, season),
    ),
    ...Object.entries(normalizeMissionRecord(record.missions)).flatMap(([board, { c, b }]) => [
      ...named('goals', c, board),
      ...named('bonuses', b && ['bonus'], board),
    ]),
  ]
}

function identifyPayment({ list, of, id }: { list: string; of?: string; id: unknown }): string {
  return JSON.stringify([list, of, id])
}

/** Returns the days whose daily reward was claimed. Early records contain only the latest. */
function listClaimedDays({ claimedDays, daily }: ProgressRecord): string[] {
  return unionLists(claimedDays, [normalizeDailyRecord(daily).lastDay]).filter(Boolean)
}

const maxDays = 60

function addDays(record: ProgressRecord, { once, daily }: DatedBatch): Pick<ProgressRecord, 'claimedDays'> {
  const claimed = once.filter(({ list }) => list === 'days').map(({ id }) => id)
  const days = unionLists(listClaimedDays(record), [...claimed, ...listClaimedDays({ daily })])
  return days.length > 0 ? { claimedDays: days.sort().slice(-maxDays) } : {}
}

/** A batch with corrected dates. Early versions don't send `once`, so their batches get an empty list. */
interface DatedBatch extends Unchecked<SyncBatch> {
  once: readonly OncePayment[]
}

/**
 * Corrects the dates in a batch from a device whose clock is ahead. A claim dated in the future would block the daily
 * reward until that date.
 */
export function correctBatchDates(batch: Unchecked<SyncBatch>, now = Date.now()): DatedBatch {
  const aheadMs = numberOf(batch.at) - now
  const paid = asList(batch.once).filter(
    (payment): payment is OncePayment => isRecord(payment) && typeof payment.id !== 'object',
  )
  const once = paid.map((payment) =>
    payment.list === 'days' ? { ...payment, id: correctDate(String(payment.id), now, aheadMs) } : payment,
  )
  const daily = batch.daily !== undefined && { daily: correctDailyRecord(batch.daily, now, aheadMs) }
  return { ...batch, once, ...daily }
}

function correctDailyRecord(daily: unknown, now: number, aheadMs = 0): DailyRecord {
  const record = normalizeDailyRecord(daily)
  return { ...record, lastDay: record.lastDay && correctDate(record.lastDay, now, aheadMs) }
}

/**
 * Returns the date unchanged if it is at most tomorrow by the host's clock. Otherwise, subtracts the device's clock
 * error.
 */
function correctDate(day: string, now: number, aheadMs: number): string {
  if (day <= saoPauloDate(new Date(now + dayMs))) return day
  const noon = Date.parse(`${day}T15:00Z`)
  return saoPauloDate(new Date(Number.isNaN(noon) ? now : clamp(noon - aheadMs, 0, now)))
}

/** Returns what Zorbo wears after the device's changes. Slots that the device didn't touch stay as they are. */
function worn(
  batch: Unchecked<SyncBatch>,
  stored: Readonly<Record<string, unknown>>,
  ...slots: (keyof SyncBatch)[]
) {
  return Object.fromEntries(
    slots.map((slot) => {
      const id = slot in batch ? batch[slot] : stored[slot]
      return [slot, typeof id === 'string' ? id : null]
    }),
  )
}

/** Merges the season passes, and adds the XP that this device has gained to the XP from other devices. */
function addPass(stored: unknown, { pass, passBase }: Unchecked<SyncBatch>): SeasonPassRecord {
  const merged = mergeSeasonPassRecords(stored, pass)
  const [before, base, gained] = [stored, passBase, pass].map((raw) => normalizeSeasonPassRecord(raw).seasons)
  for (const [id, { xp }] of Object.entries(gained!)) {
    merged.seasons[id]!.xp = (before![id]?.xp ?? 0) + Math.max(0, xp - (base![id]?.xp ?? 0))
  }
  return normalizeSeasonPassRecord(merged)
}

/** Expired goal boards are kept for this many days, because devices with slow clocks may still use them. */
const oldestBoardDays = 60

function addGoals(stored: unknown, { missions, missionsAdd }: Unchecked<SyncBatch>): MissionRecord {
  const merged = new Map(Object.entries(mergeMissionRecords(stored, missions)))
  for (const [board, grown] of Object.entries(asRecord(missionsAdd))) {
    const entry = merged.get(board)
    if (!entry) continue
    const progress = new Map(Object.entries(entry.p))
    for (const [goal, value] of Object.entries(asRecord(grown))) {
      progress.set(goal, (progress.get(goal) ?? 0) + nonNegative(value))
    }
    entry.p = Object.fromEntries(progress)
  }
  return recentBoards(Object.fromEntries(merged), oldestBoardDays)
}
