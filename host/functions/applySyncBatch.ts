import * as z from 'zod/mini'
import { changeBalances } from '#game/account/cloud/grants.ts'
import {
  nonNegative,
  type ProgressRecord,
  syncedPrefs,
  unionLists,
} from '#game/account/cloud/progressRecord.ts'
import { isBetter, oldestBoardDays, type SyncBatch } from '#game/account/cloud/syncBatch.ts'
import { mergeDailyRecords } from '#game/model/daily/dailyRewards.ts'
import { recentBoards } from '#game/model/missions/recentBoards.ts'
import { type MissionRecord, mergeMissionRecords } from '#game/model/missions/record.ts'
import {
  mergeSeasonPassRecords,
  normalizeSeasonPassRecord,
  type SeasonPassRecord,
} from '#game/model/pass/record.ts'
import { asRecord, numberOf } from '#game/model/rawData.ts'
import { serviceCaller } from '../backend/database.ts'
import { bodyBytes } from '../passedRequest.ts'
import { changeProgress } from './playerProgress.ts'
import type { ServerFunction } from './serverFunction.ts'

const BatchHead = z.object({ v: z.literal(1), id: z.uuid(), uid: z.uuid() })

/** Takes over what a device has changed. A batch that arrives again changes nothing more. */
export const applySyncBatch: ServerFunction = {
  method: 'POST',
  allows: 'signed-in',
  mostBytes: bodyBytes.progress,
  async run({ payload, caller, database }) {
    const { data: head } = BatchHead.safeParse(payload)
    const userId = caller.userId!
    // The device drops it then, instead of trying for ever.
    if (head?.uid !== userId) return { ok: false, error: 'foreign_batch' }
    const record = await database.as(serviceCaller, async (sql) => {
      const { rows } = await sql.query(
        `insert into public.player_batches (user_id, id) values ($1, $2) on conflict do nothing returning id`,
        [userId, head.id],
      )
      const isNew = rows.length > 0
      await sql.query(`delete from public.player_batches where arrived_at < now() - interval '1 year'`)
      return changeProgress(sql, userId, (stored) =>
        isNew ? addChanges(stored, payload as SyncBatch) : stored,
      )
    })
    return { ok: true, data: JSON.stringify(record) }
  },
}

/** The record with a device's changes. None of its members is trusted to be what the type says. */
export function addChanges(record: ProgressRecord, batch: SyncBatch): ProgressRecord {
  const epoch = nonNegative(record.epoch)
  // The progress was reset since: what belonged to the one before is void.
  if (nonNegative(batch.epoch) < epoch) return record
  const { stars: star, ...amounts } = asRecord(batch.d)
  const earned: Readonly<Record<string, unknown>> = { ...amounts, star }
  // Two devices may have spent the same carrots. Nobody owes any.
  const balanced = changeBalances(record, (balance, currency) => balance + numberOf(earned[currency]))
  const wardrobe = asRecord(balanced.wardrobe)
  const gems = asRecord(balanced.gems)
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
    achievements: addAchievements(asRecord(record.achievements), batch),
    prefs: { ...syncedPrefs(record.prefs), ...syncedPrefs(batch.prefs) },
    daily: mergeDailyRecords(record.daily, batch.daily),
    pass: addPass(record.pass, batch),
    missions: addGoals(record.missions, batch),
  }
}

function larger(a: unknown, b: unknown): number {
  return Math.max(nonNegative(a), nonNegative(b))
}

/** What the device put on or took off. A slot that it didn't touch stays as it is. */
function worn(batch: SyncBatch, stored: Readonly<Record<string, unknown>>, ...slots: (keyof SyncBatch)[]) {
  return Object.fromEntries(
    slots.map((slot) => {
      const id = slot in batch ? batch[slot] : stored[slot]
      return [slot, typeof id === 'string' ? id : null]
    }),
  )
}

function addAchievements(stored: Readonly<Record<string, unknown>>, batch: SyncBatch) {
  const counters = new Map(Object.entries(asRecord(stored.counters)))
  for (const [metric, value] of Object.entries(asRecord(batch.counters))) {
    counters.set(metric, larger(counters.get(metric), value))
  }
  return {
    counters: Object.fromEntries(counters),
    unlocked: { ...asRecord(batch.unlocked), ...asRecord(stored.unlocked) },
  }
}

/** Each device adds the XP that it gained itself. */
function addPass(stored: unknown, { pass, passBase }: SyncBatch): SeasonPassRecord {
  const merged = mergeSeasonPassRecords(stored, pass)
  const [before, base, gained] = [stored, passBase, pass].map((raw) => normalizeSeasonPassRecord(raw).seasons)
  for (const [id, { xp }] of Object.entries(gained!)) {
    merged.seasons[id]!.xp = (before![id]?.xp ?? 0) + Math.max(0, xp - (base![id]?.xp ?? 0))
  }
  return normalizeSeasonPassRecord(merged)
}

function addGoals(stored: unknown, { missions, missionsAdd }: SyncBatch): MissionRecord {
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
  return recentBoards(Object.fromEntries(merged), 2 * oldestBoardDays)
}
