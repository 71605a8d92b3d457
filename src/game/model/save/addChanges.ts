import { dayMs, saoPauloDate } from '#game/model/calendar/brasilia.ts'
import { mergeDailyRecords } from '#game/model/daily/dailyRewards.ts'
import { recentBoards } from '#game/model/missions/recentBoards.ts'
import { type MissionRecord, mergeMissionRecords } from '#game/model/missions/record.ts'
import {
  mergeSeasonPassRecords,
  normalizeSeasonPassRecord,
  type SeasonPassRecord,
} from '#game/model/pass/record.ts'
import { asRecord, isRecord, numberOf } from '#game/model/rawData.ts'
import { correctBatchDates, correctDailyRecord, type DatedBatch } from './correctDates.ts'
import { findDuplicatePayments, listClaimedDays } from './duplicatePayments.ts'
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
  if (isRecord(agreed)) {
    const whole = recoverLostProgress(record, { ...agreed, daily: correctDailyRecord(agreed.daily, now) })
    return { ...whole, ...addClaimedDays(whole, { once: [] }, now) }
  }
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
    ...addClaimedDays(record, batch, now),
    pass: addPass(record.pass, batch),
    missions: addGoals(record.missions, batch),
  }
}

const maxDays = 60

function addClaimedDays(record: ProgressRecord, { once, daily }: DatedBatch, now: number): ProgressRecord {
  const claimed = once.filter(({ list }) => list === 'days').map(({ id }) => id)
  const all = unionLists(listClaimedDays(record), [...claimed, ...listClaimedDays({ daily })])
  // Drops dates in the future, which come from wrong clocks and would block the rewards of those days.
  const tomorrow = saoPauloDate(new Date(now + dayMs))
  const days = all.filter((day) => day <= tomorrow).sort()
  // The device with fewer claims may have claimed the latest reward, which must not be offered again.
  const lastDay = days.at(-1) ?? ''
  return {
    daily: { ...mergeDailyRecords(record.daily, daily), lastDay },
    claimedDays: days.slice(-maxDays),
  }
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

function addGoals(stored: unknown, { missions, missionsAdd, once }: DatedBatch): MissionRecord {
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
  // Adds claims that `missions` lacks, because a device forgets a board at its first run after the board has expired.
  // Otherwise, another device's claims of the same goals and bonuses would be paid too.
  for (const { list, of: board = '', id } of once) {
    if (list !== 'goals' && list !== 'bonuses') continue
    const entry = merged.get(board) ?? { p: {}, c: [] }
    if (list === 'goals') entry.c.push(String(id))
    else entry.b = true
    merged.set(board, entry)
  }
  return recentBoards(Object.fromEntries(merged), oldestBoardDays)
}
