import { gemKinds } from '#game/model/cost.ts'
import { normalizeDailyRecord } from '#game/model/daily/dailyRewards.ts'
import {
  type MissionDeltas,
  type MissionRecord,
  normalizeMissionRecord,
  splitMissionDeltas,
} from '#game/model/missions/record.ts'
import { normalizeSeasonPassRecord } from '#game/model/pass/record.ts'
import { asRecord, stringList } from '#game/model/rawData.ts'
import type { OncePayment } from '#game/model/wallet/oncePayments.ts'
import { keysOf } from '#shell/keysOf.ts'
import { sameContent, sameJson } from '#shell/sameJson.ts'
import { randomUuid } from '#shell/uuid.ts'
import { achievementsIn, nonNegative, type ProgressRecord, walletIn, wardrobeIn } from './progressRecord.ts'

/**
 * A device's changes since the last sync. Old batches may still be queued on devices, so existing fields must keep
 * their names and meaning.
 */
export interface SyncBatch extends Changes {
  v: 1
  /** Lets the host recognise and ignore a batch that arrives twice. */
  id: string
  uid: string
  /** When the batch was made, as a Unix timestamp in milliseconds. `baseAt` is when the device last synced. */
  at: number
  baseAt: number
  epoch: number
  /** Earned minus spent, per currency. */
  d: Balances
}

type Balances = Record<'coins' | 'ruby' | 'emerald' | 'diamond' | 'stars', number>

/** Each field is present only if it has changed. */
interface Changes {
  /** `owned`, `skins` and `relics` contain only newly acquired items. */
  owned?: string[]
  skins?: string[]
  relics?: string[]
  equipped?: unknown
  skin?: unknown
  /** All relics that are owned but not in use. */
  stored?: string[]
  /** The fields from `best` to `counters` contain only values that have increased. */
  best?: unknown
  besth?: number
  beststreak?: number
  adv?: unknown
  counters?: Record<string, number>
  unlocked?: Record<string, string>
  prefs?: unknown
  trail?: unknown
  color?: unknown
  daily?: unknown
  /** The current season pass. `passBase` is its state at the last sync. */
  pass?: unknown
  passBase?: unknown
  /**
   * Goals and their progress. For goals that count across several runs, `missionsAdd` contains the progress since the
   * last sync.
   */
  missions?: MissionRecord
  missionsAdd?: MissionDeltas['add']
  missionDone?: number
  /** One-time rewards and purchases. */
  once?: readonly OncePayment[]
  /**
   * The progress at the last sync, set only if the host has lost part of it. The host then merges this record and
   * ignores the other fields: several devices may send the same lost data, which must not be added up.
   */
  agreed?: ProgressRecord
}

/** The progress at the last sync, for finding out what has changed on this device since then. */
export interface BaseSnapshot {
  /** Unix timestamp of the last sync, in milliseconds. */
  at: number
  snap: ProgressRecord
}

/** Returns the changes since the last sync, or null if there are none. */
export function makeSyncBatch(uid: string, base: BaseSnapshot, current: ProgressRecord): SyncBatch | null {
  const before = balancesOf(base.snap)
  const d = balancesOf(current)
  for (const currency of keysOf(d)) d[currency] -= before[currency]
  const changes = changesSince(base.snap, current)
  if (Object.keys(changes).length === 0 && !Object.values(d).some(Boolean)) return null
  const epoch = nonNegative(current.epoch)
  return { v: 1, id: randomUuid(), uid, at: Date.now(), baseAt: base.at, epoch, d, ...changes }
}

function balancesOf({ wardrobe, gems, stars }: ProgressRecord): Balances {
  const wallet = asRecord(gems)
  const [ruby, emerald, diamond] = gemKinds.map((gem) => nonNegative(wallet[gem])) as [number, number, number]
  return { coins: nonNegative(asRecord(wardrobe).coins), ruby, emerald, diamond, stars: nonNegative(stars) }
}

export function changesSince(base: ProgressRecord, current: ProgressRecord): Changes {
  const [wardrobe, wardrobeBefore] = [wardrobeIn(current), wardrobeIn(base)]
  const [gems, gemsBefore] = [walletIn(current), walletIn(base)]
  return {
    ...added('owned', wardrobe, wardrobeBefore),
    ...added('skins', gems, gemsBefore),
    ...added('relics', gems, gemsBefore),
    ...replaced('equipped', wardrobe, wardrobeBefore),
    ...replaced('skin', gems, gemsBefore),
    ...(!sameJson(stringList(gems.stored), stringList(gemsBefore.stored)) && {
      stored: stringList(gems.stored),
    }),
    ...(isBetter(current.best, base.best, 'score') && { best: current.best }),
    ...raised('besth', current, base),
    ...raised('beststreak', current, base),
    ...(isBetter(current.adv, base.adv, 'h') && { adv: current.adv }),
    ...achievementsSince(base, current),
    ...(!sameContent(current.prefs ?? {}, base.prefs ?? {}) && { prefs: current.prefs ?? {} }),
    ...replaced('trail', wardrobe, wardrobeBefore),
    ...replaced('color', wardrobe, wardrobeBefore),
    ...(!sameContent(normalizeDailyRecord(current.daily), normalizeDailyRecord(base.daily)) && {
      daily: current.daily,
    }),
    ...(!sameContent(normalizeSeasonPassRecord(current.pass), normalizeSeasonPassRecord(base.pass)) && {
      pass: current.pass,
      passBase: base.pass ?? null,
    }),
    ...goalsSince(base, current),
    ...raised('missionDone', current, base),
  }
}

type Fields = Readonly<Record<string, unknown>>

function added(list: 'owned' | 'skins' | 'relics', current: Fields, base: Fields): Changes {
  const known = new Set(stringList(base[list]))
  const ids = stringList(current[list]).filter((id) => !known.has(id))
  return ids.length > 0 ? { [list]: ids } : {}
}

function replaced(field: keyof Changes, current: Fields, base: Fields): Changes {
  return sameJson(current[field], base[field]) ? {} : { [field]: current[field] ?? null }
}

function raised(field: 'besth' | 'beststreak' | 'missionDone', current: Fields, base: Fields): Changes {
  const value = nonNegative(current[field])
  return value > nonNegative(base[field]) ? { [field]: value } : {}
}

/** Returns whether the first run beats the second in the given field. */
export function isBetter(run: unknown, other: unknown, by: 'score' | 'h'): boolean {
  return nonNegative(asRecord(run)[by]) > nonNegative(asRecord(other)[by])
}

function achievementsSince(base: ProgressRecord, current: ProgressRecord): Changes {
  const { counters, unlocked } = achievementsIn(current)
  const before = achievementsIn(base)
  const countersBefore = new Map(Object.entries(asRecord(before.counters)))
  const unlockedBefore = new Map(Object.entries(asRecord(before.unlocked)))
  const grown = Object.entries(asRecord(counters))
    .map(([metric, value]) => [metric, nonNegative(value)] as const)
    .filter(([metric, value]) => value > nonNegative(countersBefore.get(metric)))
  const earned = Object.entries(asRecord(unlocked))
    .filter(([id, time]) => time && typeof time !== 'object' && !unlockedBefore.get(id))
    .map(([id, time]) => [id, String(time)])
  return {
    ...(grown.length > 0 && { counters: Object.fromEntries(grown) }),
    ...(earned.length > 0 && { unlocked: Object.fromEntries(earned) }),
  }
}

function goalsSince(base: ProgressRecord, current: ProgressRecord): Changes {
  if (sameContent(normalizeMissionRecord(current.missions), normalizeMissionRecord(base.missions))) return {}
  const { missions, add } = splitMissionDeltas(current.missions, base.missions)
  return { missions, ...(Object.keys(add).length > 0 && { missionsAdd: add }) }
}
