import type { CostRecord } from '#game/model/cost.ts'
import { clamp } from '#game/model/numbers.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import type { SeasonPassTheme } from './seasons.ts'
import { type PassPiece, passPieces } from './themes.data.ts'

export const maxPassLevel = 50
const passLevels: readonly number[] = Array.from({ length: maxPassLevel }, (_, index) => index + 1)

/** The XP needed for each of the first two levels. Every later level needs 11% more than the previous one. */
const firstLevelXp = 140
const growth = 0.11

/** Returns the total XP needed to reach the level. */
export function xpForPassLevel(level: number): number {
  const reached = clamp(Math.floor(level), 0, maxPassLevel)
  if (reached === 0) return 0
  return firstLevelXp + Math.round((firstLevelXp * ((1 + growth) ** (reached - 1) - 1)) / growth)
}

/** The maximum XP in a season. */
export const PASS_MAX_XP = xpForPassLevel(maxPassLevel)

export function passLevelForXp(xp: number): number {
  return passLevels.filter((level) => xp >= xpForPassLevel(level)).length
}

export interface SeasonPassReward {
  level: number
  amounts: CostRecord
  piece?: PassPiece
  /** The id of the fur, trail or accessory won. */
  item?: string
  /** The id of the outfit won. */
  skin?: string
  name: LocalizedString
}

const pieceLevels: Readonly<Record<PassPiece, number>> = { fur: 15, trail: 30, accessory: 40, outfit: 50 }

/** Returns the reward of each level, in order. */
export function seasonPassLevelRewards(theme: SeasonPassTheme): SeasonPassReward[] {
  return passLevels.map((level) => {
    const piece = passPieces.find((kind) => pieceLevels[kind] === level)
    if (!piece) return { level, amounts: currencyReward(level), name: levelName(level) }
    const id = theme.pieces[piece]
    const won = piece === 'outfit' ? { skin: id } : { item: id }
    return { level, amounts: {}, piece, ...won, name: theme.pieceNames[piece] }
  })
}

function currencyReward(level: number): CostRecord {
  return { coins: 80 + 15 * level, ...levelExtra(level) }
}

function levelExtra(level: number): CostRecord {
  if (level % 10 === 0) return { diamond: 1 + Math.floor(level / 30) }
  if (level % 5 === 0) return { emerald: 1 + Math.floor(level / 25) }
  if (level % 7 === 0) return { star: 1 + Math.floor(level / 20) }
  if (level % 3 === 0) return { ruby: 1 + Math.floor(level / 24) }
  return {}
}

function levelName(level: number): LocalizedString {
  return trilingual(`Prêmio do nível ${level}`, `Level ${level} reward`, `Premio del nivel ${level}`)
}
