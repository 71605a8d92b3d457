/*
 * Combines two progress records into one without storing the result. Grants and epochs decide
 * first whether one record wins whole or the two are merged field by field. The field merge takes
 * maxima of counts and unions of lists, so merging the same pair again adds nothing twice.
 */
import { gemKinds } from '#game/model/cost.ts'
import { mergeDailyRecords } from '#game/model/daily/dailyRewards.ts'
import { mergeMissionRecords } from '#game/model/missions/record.ts'
import { mergeSeasonPassRecords } from '#game/model/pass/record.ts'
import { asRecord } from '#game/model/rawData.ts'
import { nonNegative, type ProgressRecord, stringList, unionLists } from './progressRecord.ts'
import { isBetter } from './syncBatch.ts'

/**
 * What becomes of the progress on a device when it first meets the player's cloud copy: the better or the larger of
 * both. A reset on either side puts the other aside, except that nothing given by the operators is lost.
 */
export function mergeProgress(local: ProgressRecord, cloud: ProgressRecord): ProgressRecord {
  const [epoch, cloudEpoch] = [nonNegative(local.epoch), nonNegative(cloud.epoch)]
  const known = stringList(local.grants)
  // An empty cloud list passes too. With local grants [a] and cloud grants [a, b], b is unknown
  // here and the merge below runs whatever the epochs are.
  if (stringList(cloud.grants).every((id) => known.includes(id))) {
    if (epoch === cloudEpoch) return mergeMembers(local, cloud)
    // The higher epoch wins whole: 3 against 2 drops every field of the record with 2. A missing
    // epoch counts as 0.
    return epoch > cloudEpoch ? local : cloud
  }
  const merged = mergeMembers(local, cloud)
  // After a reset on one side, these four come from the cloud alone, and even a missing one
  // replaces the merged value.
  const { best, besth, adv, achievements } = epoch === cloudEpoch ? merged : cloud
  // Spread order matters: the cloud goes first so that fields mergeMembers doesn't return survive,
  // and its epoch and stored gems then override the merged ones.
  return {
    ...cloud,
    ...merged,
    epoch: cloud.epoch,
    wardrobe: { ...asRecord(cloud.wardrobe), ...asRecord(merged.wardrobe) },
    gems: { ...asRecord(cloud.gems), ...asRecord(merged.gems), stored: asRecord(cloud.gems).stored },
    ...{ best, besth, adv, achievements },
  }
}

function mergeMembers(local: ProgressRecord, cloud: ProgressRecord): ProgressRecord {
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
    wardrobe: mergeWardrobes(asRecord(local.wardrobe), asRecord(cloud.wardrobe)),
    gems: mergeWallets(asRecord(local.gems), asRecord(cloud.gems)),
    best: isBetter(cloud.best, local.best, 'score') ? cloud.best : (local.best ?? cloud.best),
    adv: isBetter(cloud.adv, local.adv, 'h') ? cloud.adv : (local.adv ?? cloud.adv),
    achievements: mergeAchievements(asRecord(local.achievements), asRecord(cloud.achievements)),
  }
}

type Members = Readonly<Record<string, unknown>>

/**
 * Balances aren't summed, since both sides may hold the same coins: 300 and 500 give 500. For what
 * is worn, the device's choice wins.
 */
function mergeWardrobes(local: Members, cloud: Members): Members {
  return {
    coins: larger(local.coins, cloud.coins),
    owned: unionLists(local.owned, cloud.owned),
    equipped: local.equipped ?? cloud.equipped ?? null,
    trail: local.trail ?? cloud.trail ?? null,
    color: local.color ?? cloud.color ?? null,
  }
}

function mergeWallets(local: Members, cloud: Members): Members {
  return {
    ...Object.fromEntries(gemKinds.map((gem) => [gem, larger(local[gem], cloud[gem])])),
    relics: unionLists(local.relics, cloud.relics),
    stored: local.stored ?? cloud.stored,
    skins: unionLists(local.skins, cloud.skins),
    skin: local.skin ?? cloud.skin ?? null,
  }
}

function mergeAchievements(local: Members, cloud: Members): Members {
  // Starting from the cloud's counters keeps those the device lacks. A local 7 against a cloud 4
  // gives 7.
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
 * Missing or invalid values count as 0, so the result is a number even if both sides lack the
 * field.
 */
function larger(a: unknown, b: unknown): number {
  return Math.max(nonNegative(a), nonNegative(b))
}
