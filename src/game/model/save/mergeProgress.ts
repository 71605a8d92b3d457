/*
 * Combines two copies of a player's progress into one without changing either. The epochs and the
 * operators' grants decide whether one copy wins outright or the two are merged field by field.
 * The merge takes the larger number, the union of lists, and the local choice where there is one.
 * Values are unchecked, so they are read through the helpers of `progressRecord.ts`.
 */
import type { AchievementRecord } from '#game/model/achievements/record.ts'
import { gemKinds } from '#game/model/cost.ts'
import { mergeDailyRecords } from '#game/model/daily/dailyRewards.ts'
import { mergeMissionRecords } from '#game/model/missions/record.ts'
import { mergeSeasonPassRecords } from '#game/model/pass/record.ts'
import type { Wardrobe } from '#game/model/progress/wardrobe.ts'
import { asRecord, stringList } from '#game/model/rawData.ts'
import type { GemWallet } from '#game/model/wallet/gemWallet.ts'
import {
  achievementsIn,
  nonNegative,
  type ProgressRecord,
  type Unchecked,
  unionLists,
  walletIn,
  wardrobeIn,
} from './progressRecord.ts'
import { isBetter } from './syncBatch.ts'

/**
 * Merges a device's progress with another copy, such as the cloud's or a backup, keeping the better value of each
 * field. If one side was reset later, it replaces the other, but everything given by the operators is kept.
 */
export function mergeProgress(local: ProgressRecord, cloud: ProgressRecord): ProgressRecord {
  // The epoch grows with each reset, so the copy with the higher one was reset later.
  const [epoch, cloudEpoch] = [nonNegative(local.epoch), nonNegative(cloud.epoch)]
  const known = new Set(stringList(local.grants))
  // With no grant that is new to the local copy, nothing given can be lost, so the later reset may
  // replace the other copy whole.
  if (stringList(cloud.grants).every((id) => known.has(id))) {
    if (epoch === cloudEpoch) return mergeFields(local, cloud)
    return epoch > cloudEpoch ? local : cloud
  }
  const merged = mergeFields(local, cloud)
  // After a reset on one side, these four come from the cloud alone, even if the cloud lacks them.
  // Otherwise, the merge would bring back results from before the reset.
  const { best, besth, adv, achievements } = epoch === cloudEpoch ? merged : cloud
  // The cloud's fields come first, so that those which `mergeFields` doesn't return, such as
  // `claimedDays`, are kept. The epoch is the cloud's even if the local one is higher.
  return {
    ...cloud,
    ...merged,
    epoch: cloud.epoch,
    wardrobe: { ...wardrobeIn(cloud), ...wardrobeIn(merged) },
    gems: { ...walletIn(cloud), ...walletIn(merged), stored: walletIn(cloud).stored },
    ...{ best, besth, adv, achievements },
  }
}

/**
 * Returns only the fields listed here. A caller that needs another one has to add it, as
 * `recoverLostProgress` does with `claimedDays`. Balances aren't summed, because both copies may
 * contain the same earnings: 100 and 30 coins give 100. If two results are equally good, the local
 * one stays.
 */
function mergeFields(local: ProgressRecord, cloud: ProgressRecord): ProgressRecord {
  return {
    epoch: local.epoch,
    prefs: { ...asRecord(cloud.prefs), ...asRecord(local.prefs) },
    daily: mergeDailyRecords(local.daily, cloud.daily),
    pass: mergeSeasonPassRecords(local.pass, cloud.pass),
    missions: mergeMissionRecords(local.missions, cloud.missions),
    missionDone: larger(local.missionDone, cloud.missionDone),
    beststreak: larger(local.beststreak, cloud.beststreak),
    stars: larger(local.stars, cloud.stars),
    besth: larger(local.besth, cloud.besth),
    grants: unionLists(local.grants, cloud.grants),
    wardrobe: mergeWardrobes(wardrobeIn(local), wardrobeIn(cloud)),
    gems: mergeWallets(walletIn(local), walletIn(cloud)),
    best: isBetter(cloud.best, local.best, 'score') ? cloud.best : (local.best ?? cloud.best),
    adv: isBetter(cloud.adv, local.adv, 'h') ? cloud.adv : (local.adv ?? cloud.adv),
    achievements: mergeAchievements(achievementsIn(local), achievementsIn(cloud)),
  }
}

/**
 * A slot that is null locally counts as unset, so it takes the cloud's item.
 */
function mergeWardrobes(local: Unchecked<Wardrobe>, cloud: Unchecked<Wardrobe>): Unchecked<Wardrobe> {
  return {
    coins: larger(local.coins, cloud.coins),
    owned: unionLists(local.owned, cloud.owned),
    equipped: local.equipped ?? cloud.equipped ?? null,
    trail: local.trail ?? cloud.trail ?? null,
    color: local.color ?? cloud.color ?? null,
  }
}

/**
 * An empty local `stored` list still wins over the cloud's, because `??` skips only null and
 * undefined.
 */
function mergeWallets(local: Unchecked<GemWallet>, cloud: Unchecked<GemWallet>): Unchecked<GemWallet> {
  return {
    ...Object.fromEntries(gemKinds.map((gem) => [gem, larger(local[gem], cloud[gem])])),
    relics: unionLists(local.relics, cloud.relics),
    stored: local.stored ?? cloud.stored,
    skins: unionLists(local.skins, cloud.skins),
    skin: local.skin ?? cloud.skin ?? null,
  }
}

/**
 * Keeps every badge, and the larger value of each counter. If both records have a badge, the time in `local` counts.
 */
export function mergeAchievements(
  local: Unchecked<AchievementRecord>,
  cloud: Unchecked<AchievementRecord>,
): Unchecked<AchievementRecord> {
  // Starts from the cloud's counters, so those that only the cloud has are kept. With `jumps` at
  // 10 locally and 4 in the cloud, the result is 10.
  const counters = new Map(Object.entries(asRecord(cloud.counters)))
  for (const [metric, value] of Object.entries(asRecord(local.counters))) {
    counters.set(metric, larger(value, counters.get(metric)))
  }
  return {
    counters: Object.fromEntries(counters),
    unlocked: { ...asRecord(cloud.unlocked), ...asRecord(local.unlocked) },
  }
}

/**
 * Missing or invalid values count as 0, so the result is a usable number even if both are missing.
 */
export function larger(a: unknown, b: unknown): number {
  return Math.max(nonNegative(a), nonNegative(b))
}
