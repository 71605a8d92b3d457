/*
 * Turns the figures of an ended climb into stored coins, gems, stars, records, achievements, goals
 * and season pass XP, and into the results object. The payment runs inside one storage
 * transaction, and a second time without it if the transaction fails. Its steps share the run's
 * notes: the look and the counters are completed on the way, and later steps read them, so their
 * order matters. Classic and Roguelike runs differ in how coins are counted and in which best runs
 * they can replace. Reports and the cloud sync follow the payment.
 */
import { syncCloudProgress } from '#game/account/cloud/cloudSync.ts'
import { readLocalRecord } from '#game/account/cloud/localRecord.ts'
import { recordUsage } from '#game/account/playerReport.ts'
import { recordOutfitSetAchievements, recordRunAchievements } from '#game/model/achievements/finishedRun.ts'
import { type AchievementProgress, achievementProgressDiff } from '#game/model/achievements/progressDiff.ts'
import { loadAchievements } from '#game/model/achievements/record.ts'
import { recordOwnershipAchievements } from '#game/model/achievements/recorders.ts'
import { recordInRunAchievements } from '#game/model/achievements/runningRun.ts'
import { copyAppearance } from '#game/model/appearance.ts'
import { saveAdventureBest } from '#game/model/cards/adventureBest.ts'
import { hasCustomCardLevels } from '#game/model/cards/customCards.ts'
import {
  addRunToMissions,
  missionProgressSnapshot,
  missionRunSummary,
} from '#game/model/missions/runProgress.ts'
import type { MissionRun } from '#game/model/missions/templates.ts'
import { addSeasonPassXp, type SeasonPassXpResult, seasonPassStatus } from '#game/model/pass/seasonPass.ts'
import { adventureBest, classicBest } from '#game/model/progress/bestRuns.ts'
import {
  addStars,
  getBestHeight,
  getBestStreak,
  saveBest,
  saveBestHeight,
  saveBestStreak,
} from '#game/model/progress/records.ts'
import { addCoins } from '#game/model/progress/wardrobe.ts'
import type { RunGoalsResult } from '#game/model/runOutcome.ts'
import { addGems } from '#game/model/wallet/gemWallet.ts'
import type { GameWorld } from '#game/world/gameWorld.ts'
import { carrotCoins } from '#game/world/sim/worldOps.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import { crmEvent } from '#shell/reporting/crm.ts'
import { transaction } from '#shell/storage.ts'
import type { RunNotes, RunResults } from './gameState.ts'

/**
 * Pays out a finished run and records its results: all or nothing, even if the page dies. If the storage is too full
 * for that, stores the values one by one and keeps those that fit.
 */
export function settleRun(world: GameWorld, run: RunNotes): RunResults {
  // Kept from before the first attempt, so that a repeated payment doesn't take achievements as
  // counted when their storage was undone.
  const countedBefore = { ...run.countedInRun }
  // The assertion holds because the payment runs at least once before the results are read, either
  // in the transaction or after it failed.
  let results!: RunResults
  let reached = ''
  const pay = () => {
    results = payRun(world, run)
    // Records the resulting progress, to compare it if the payment has to be repeated. Excludes the achievements, whose
    // timestamps would differ.
    reached = JSON.stringify({ ...readLocalRecord(), achievements: null })
  }
  if (!transaction(pay)) {
    // The failed attempt still worked out the record that a complete payment leads to. If the
    // repeated one ends with a different record, something didn't fit, for example XP that stayed
    // at 900 instead of reaching 1800.
    const due = reached
    run.countedInRun = countedBefore
    pay()
    results.isRefused = reached !== due
  }
  reportRun(world, results)
  syncCloudProgress()
  return results
}

/**
 * Reports a finished run. Call this after the payment: if the storage is nearly full, reports must not take up the
 * space that the payment needs.
 */
function reportRun({ adventure, stats }: GameWorld, { earned, gems, stars, isBestScore }: RunResults): void {
  // The carrots reported below are the coins paid, which for a Roguelike run include its bonus.
  const { time, height, score, perfects } = stats
  recordUsage(adventure, time)
  crmEvent('game_run', {
    mode: adventure ? 'adventure' : 'classic',
    seconds: time,
    height,
    perfects,
    carrots: earned,
    ...gems,
    star: stars,
    cause: 'fall',
  })
  if (isBestScore) trackEvent('zorbo_new_record', { score })
  if (adventure) trackEvent('zorbo_adventure_over', { height })
  else trackEvent('zorbo_game_over', { score, height })
}

function payRun(world: GameWorld, run: RunNotes): RunResults {
  const { adventure, stats } = world
  const { counters } = run
  const hasTime = stats.time > 0

  const pass = hasTime ? addToPass(stats.height) : null
  // Must come before the achievements, goals and best runs, which all read the completed look.
  completeLook(world, run)
  const earned = adventure ? world.runCoins() : carrotCoins(world)
  addCoins(earned)
  addGems(world.gems)
  addStars(world.starsCollected)
  // The counters are completed before recordFinishedRun passes them on. After a hit, the clean
  // height keeps the value it already had.
  counters.stars = world.starsCollected
  if (counters.hits === 0) counters.cleanHeight = Math.max(counters.cleanHeight, stats.height)

  recordInRunAchievements(world.ach, run.countedInRun, stats.height)
  // A streak of 1 is no record, even if none is stored yet.
  const isBestStreak = stats.bestStreak > Math.max(1, getBestStreak())
  if (isBestStreak) saveBestStreak(stats.bestStreak)
  if (hasTime && stats.height > 0) recordFinishedRun(world, run)
  recordOutfitSetAchievements(stats.height, run.look, world.ach)
  recordOwnershipAchievements()

  // Copies the figures, so that later changes to the world don't alter the results. The record
  // fields start with neutral values, and the spread at the end overrides them. A Roguelike run
  // only sets isBestHeight there, so metresShort stays 0. The journey is read after the
  // achievements were recorded above.
  return {
    run,
    stats: { ...stats },
    earned,
    gems: { ...world.gems },
    stars: world.starsCollected,
    isRefused: false,
    isBestStreak,
    isBestHeight: false,
    isBestScore: false,
    metresShort: 0,
    bestHeight: 0,
    cards: adventure ? { ...world.cards } : null,
    ticket: run.ticket,
    placement: null,
    wasPlaced: false,
    journey: hasTime ? achievementProgressSince(run) : null,
    goals: addToGoals(world, run),
    pass,
    ...(adventure ? keepAdventureBest(world, run) : keepClassicBests(world, run)),
  }
}

/** Returns a few achievements: those earned since the run began, then those closest to their target. */
export function achievementProgressSince(run: RunNotes): AchievementProgress[] {
  return achievementProgressDiff(run.achievementsBefore, loadAchievements())
}

/** Converts the run's figures to the format that goals use. */
export function toMissionRun(
  world: GameWorld,
  { counters, look }: Pick<RunNotes, 'counters' | 'look'>,
): MissionRun {
  // Goals count the carrots collected, not the coins paid. A run without a jump has no jumps
  // entry, which counts as 0.
  const { stats } = world
  return {
    adventure: world.adventure,
    height: stats.height,
    perfects: stats.perfects,
    jumps: world.ach.jumps ?? 0,
    platforms: stats.platforms,
    carrots: world.orangeCollected,
    gems: world.gemsCollected,
    stars: world.starsCollected,
    fever: counters.fever,
    hits: counters.hits,
    streak: stats.bestStreak,
    seconds: stats.time,
    t150: world.timeAt150,
    h90: world.heightAt90,
    skin: look.skin,
    accessory: look.accessory,
    trail: look.trail,
    color: look.color,
  }
}

function completeLook(world: GameWorld, run: RunNotes): void {
  // Joins both lists without duplicates: a and b joined with b and c give a, b and c. Doing it
  // again changes nothing, so a repeated payment ends with the same look.
  const relics = world.adventure ? [...new Set([...run.look.relics, ...world.relics])] : []
  const isCustom = world.custom.used || hasCustomCardLevels(world.cards)
  run.look = { ...run.look, relics, ...(isCustom && { custom: true }) }
}

/**
 * Replaces the carrots in the stats with the number collected, and records the style 'vcrt' as
 * 'crt'.
 */
function recordFinishedRun(world: GameWorld, { counters, look }: RunNotes): void {
  recordRunAchievements(
    { ...world.stats, carrots: world.orangeCollected },
    counters,
    world.cards,
    world.gems,
    world.adventure,
    look.style === 'vcrt' ? 'crt' : look.style,
    world.rerollUsed,
    world.classicBonusActive,
  )
}

/**
 * Adds the run's XP to the season pass, and returns what to show. Null if no XP was earned or stored, or if the pass is
 * full and every reward is claimed.
 */
function addToPass(height: number): SeasonPassXpResult | null {
  const result = addSeasonPassXp(height)
  const { xp, claimable } = seasonPassStatus()
  // Compares the promised XP with what can be read back. If 1800 was due but 900 is still stored,
  // the gain isn't shown. A null result also ends here.
  if (result?.afterXp !== xp) return null
  return result.gained || claimable.length > 0 ? result : null
}

function addToGoals(world: GameWorld, run: RunNotes): RunGoalsResult | null {
  // Taken before the run is added, because the summary shows the progress since this snapshot.
  const before = missionProgressSnapshot()
  const grand = world.stats.time > 0 ? addRunToMissions(toMissionRun(world, run)) : []
  const summary = missionRunSummary(before)
  return summary.show || grand.length > 0 ? { ...summary, grand, look: copyAppearance(run.look) } : null
}

function keepAdventureBest(world: GameWorld, { look }: RunNotes): Partial<RunResults> {
  const { height, score, platforms, carrots, perfects, time } = world.stats
  // Only a greater height counts: after 900, neither 899 nor another 900 replaces the stored run,
  // whatever its score.
  const isBestHeight = height > adventureBest().height
  if (isBestHeight) {
    const cards = { ...world.cards }
    const appearance = copyAppearance(look)
    saveAdventureBest({ h: height, cards, score, platforms, carrots, perfects, time, appearance })
  }
  return { isBestHeight }
}

function keepClassicBests(world: GameWorld, { look }: RunNotes): Partial<RunResults> {
  const { height, score, platforms, carrots, perfects, time } = world.stats
  const isBestScore = score > classicBest().score
  if (isBestScore)
    saveBest({ score, height, platforms, carrots, perfects, time, appearance: copyAppearance(look) })
  // Read before the new height is stored, because the values below compare the run with the
  // earlier best. With 1000 stored, 900 is 100 metres short, while 1200 is 0 short and becomes the
  // best height.
  const bestBefore = getBestHeight()
  const isBestHeight = height > bestBefore
  if (isBestHeight) saveBestHeight(height)
  return {
    isBestScore,
    isBestHeight,
    metresShort: Math.max(0, bestBefore - height),
    bestHeight: Math.max(bestBefore, height),
  }
}
