import type { Appearance } from '#game/model/appearance.ts'
import { type CardDef, type CardLevels, cardTable } from '#game/model/cards/cards.ts'
import { type GemKind, gemKinds } from '#game/model/cost.ts'
import { SEASON_PASS_THEMES } from '#game/model/pass/seasons.ts'
import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import { activeSet, setOfPiece } from '#game/model/sets/equipmentSets.ts'
import { readGemWallet } from '#game/model/wallet/gemWallet.ts'
import { type AchievementRecord, loadAchievements, recordAchievementCounters } from './engine.ts'
import type { AchCounters } from './runningRun.ts'

/** What the screen counts while a run is played. */
export interface RunCounters {
  stars: number
  /** How often FEVER started. */
  fever: number
  /** PERFECT landings in a row, until now and at best. */
  chain: number
  streak: number
  /** Hits taken. */
  hits: number
  /** The height of a run without a hit. */
  cleanHeight: number
  /** Cards picked, and treasures among them. */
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
  /** Orange ones. */
  carrots: number
  /** Seconds. */
  time: number
}

/** Counts a finished run: with the cards held at its end, the rare carrots, and the rerolls that were paid. */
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
  const held = Object.fromEntries(Object.keys(cards).map((id) => [`card:${id}`, 1]))
  const everHeld = { ...loadAchievements().counters, ...held }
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
      ...held,
      fastEnd: Number(stats.time <= 1),
      height: stats.height,
      streak: counters.streak,
      cleanHeight: counters.cleanHeight,
      uniqueCards: cardTable.filter(({ id }) => everHeld[`card:${id}`]).length,
      maxCards: cardTable.filter((card) => isMaxed(card, cards)).length,
    },
  )
}

function isMaxed({ id, max, refill, treasure }: CardDef, cards: CardLevels): boolean {
  return max > 1 && !refill && !treasure && (cards[id] ?? 0) >= max
}

/** The pick-ups of which one run must see all. */
export const POWER_QUARTET = ['puMagnet', 'puGun', 'shields', 'rockets', 'puLife', 'puChaos'] as const

/** Counts what a finished run owes to the hero's outfit, fur, accessory and trail. */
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
  const origins = new Set(pieces.filter((id) => id !== null).map(originOf))
  return recordAchievementCounters(
    {
      passSetRuns: Number(ownsPass && height >= 1000),
      mixedRuns: Number(origins.size === pieces.length && height >= 500),
    },
    {
      completeSetRun: Number((ownsSet || ownsPass) && height >= 1000),
      // The daily reward gives the sets of the zodiac.
      dailySetRun: Number(ownsSet && set.season === 'zodiac' && height >= 800),
      trailHeight: trail ? height : 0,
      runeHeight: trail === 'trail_runes' ? height : 0,
      skaterHeight: ownsSet && set.id === 'set_skater' ? height : 0,
      powerQuartet: POWER_QUARTET.filter((counter) => (worldCounters[counter] ?? 0) > 0).length,
    },
  )
}

/** The set or the season pass from which a piece comes; a piece of neither stands for itself. */
function originOf(id: string): string {
  const theme = SEASON_PASS_THEMES.find(({ pieces }) => Object.values(pieces).includes(id))
  return setOfPiece(id)?.id ?? theme?.id ?? `solo:${id}`
}
