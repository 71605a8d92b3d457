import type { Appearance } from '#game/model/appearance.ts'
import { type CardDef, type CardLevels, cardTable } from '#game/model/cards/cards.ts'
import { type GemKind, gemKinds } from '#game/model/cost.ts'
import { SEASON_PASS_THEMES } from '#game/model/pass/seasons.ts'
import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import { activeSet, setOfPiece } from '#game/model/sets/equipmentSets.ts'
import { readGemWallet } from '#game/model/wallet/gemWallet.ts'
import { type AchievementRecord, loadAchievements, recordAchievementCounters } from './record.ts'
import type { AchCounters } from './runningRun.ts'

/** Counters that the game screen keeps during a run. */
export interface RunCounters {
  stars: number
  /** How many times FEVER started. */
  fever: number
  /** The current number of PERFECT landings in a row. `streak` is the highest. */
  chain: number
  streak: number
  /** Hits taken. */
  hits: number
  /** Metres climbed before the first hit. */
  cleanHeight: number
  /** The number of cards picked. `treasures` counts the treasure cards among them. */
  picks: number
  treasures: number
}

export function newRunCounters(): RunCounters {
  return { stars: 0, fever: 0, chain: 0, streak: 0, hits: 0, cleanHeight: 0, picks: 0, treasures: 0 }
}

interface FinishedStats {
  /** Metres. */
  height: number
  platforms: number
  perfects: number
  /** Orange carrots only. */
  carrots: number
  /** Seconds. */
  time: number
}

/** Counts a finished run towards badges, including its final cards, rare carrots and paid rerolls. */
export function recordRunAchievements(
  stats: FinishedStats,
  counters: RunCounters,
  cards: CardLevels,
  gems: Partial<Record<GemKind, number>>,
  adventure: boolean,
  style: 'off' | 'pixel' | 'crt',
  rerolls: number,
  classicBonus = false,
): AchievementRecord {
  const finalCards = Object.fromEntries(Object.keys(cards).map((id) => [`card:${id}`, 1]))
  const countersAfter = { ...loadAchievements().counters, ...finalCards }
  return recordAchievementCounters(
    {
      perfects: stats.perfects,
      platforms: stats.platforms,
      orange: stats.carrots,
      ...Object.fromEntries(gemKinds.map((gem) => [gem, gems[gem] ?? 0])),
      playSeconds: stats.time,
      [adventure ? 'advRuns' : 'classicRuns']: 1,
      classicBonusRuns: Number(!adventure && classicBonus),
      [`${style}Runs`]: Number(stats.height >= 300),
      stars: counters.stars,
      fever: counters.fever,
      picks: counters.picks,
      treasures: counters.treasures,
      rerolls,
    },
    {
      ...finalCards,
      fastEnd: Number(stats.time <= 1),
      height: stats.height,
      streak: counters.streak,
      cleanHeight: counters.cleanHeight,
      uniqueCards: cardTable.filter(({ id }) => countersAfter[`card:${id}`]).length,
      maxCards: cardTable.filter((card) => isMaxed(card, cards)).length,
    },
  )
}

function isMaxed({ id, max, refill, treasure }: CardDef, cards: CardLevels): boolean {
  return max > 1 && !refill && !treasure && (cards[id] ?? 0) >= max
}

/** One badge requires collecting all of these power-ups in a single run. */
export const POWER_QUARTET = ['puMagnet', 'puGun', 'shields', 'rockets', 'puLife', 'puChaos'] as const

/** Counts a finished run towards badges for the outfit, fur, accessory and trail worn. */
export function recordOutfitSetAchievements(
  height: number,
  { skin, color, accessory, trail }: Appearance,
  worldCounters: AchCounters,
): AchievementRecord {
  const pieces = [skin, color, accessory, trail]
  const set = activeSet({ skin, color, acc: accessory, trail })
  const pass = SEASON_PASS_THEMES.find((theme) => {
    const { outfit, fur, accessory, trail } = theme.pieces
    return [outfit, fur, accessory, trail].every((id, slot) => id === pieces[slot])
  })
  const owned = [...readGemWallet().skins, ...readWardrobe().owned]
  const ownsAll = pieces.every((id) => id !== null && owned.includes(id))
  const ownsSet = set !== undefined && ownsAll
  const ownsPass = pass !== undefined && ownsAll
  const origins = new Set(pieces.filter((id) => id !== null).map(setOrThemeIdOf))
  return recordAchievementCounters(
    {
      passSetRuns: Number(ownsPass && height >= 1000),
      mixedRuns: Number(origins.size === pieces.length && height >= 500),
    },
    {
      completeSetRun: Number((ownsSet || ownsPass) && height >= 1000),
      // The only sets with pieces among the daily rewards are the zodiac sets.
      dailySetRun: Number(ownsSet && set.season === 'zodiac' && height >= 800),
      trailHeight: trail ? height : 0,
      runeHeight: trail === 'trail_runes' ? height : 0,
      skaterHeight: ownsSet && set.id === 'set_skater' ? height : 0,
      powerQuartet: POWER_QUARTET.filter((counter) => (worldCounters[counter] ?? 0) > 0).length,
    },
  )
}

/** Returns the id of the piece's set or season pass theme, or a unique id if it belongs to neither. */
function setOrThemeIdOf(id: string): string {
  const theme = SEASON_PASS_THEMES.find(({ pieces }) => Object.values(pieces).includes(id))
  return setOfPiece(id)?.id ?? theme?.id ?? `solo:${id}`
}
