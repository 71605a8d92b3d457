import type { Tier } from '#game/model/catalog/prices.ts'
import type { Powers } from '#game/model/powers.ts'
import type { LocalizedString } from '#shell/languages.ts'
import { type CosmeticSet, type PieceSlot, pieceSlots } from './cosmeticSet.ts'
import { builtInSets } from './equipmentSets.data.ts'
import { HOLIDAY_SETS } from './holidays.ts'
import { ZODIAC_SETS } from './zodiac.ts'

/** A set of an outfit, a fur, an accessory and a trail. Wearing all four gives a bonus. */
export interface EquipmentSet {
  id: string
  tier: Tier
  /** The event that the set belongs to, or `zodiac`. */
  season?: string
  name: LocalizedString
  bonusName: LocalizedString
  bonus: Readonly<Partial<Powers>>
  /** The description of the bonus, one line per effect. */
  perks: readonly LocalizedString[]
  pieces: Readonly<Record<PieceSlot, string>>
}

/** The ids of the pieces worn, by slot. */
type WornPieces = Readonly<Partial<Record<PieceSlot, string | null>>>

/** All sets: those sold all year, then the zodiac and the holiday sets. No piece belongs to two sets. */
export const setTable: readonly EquipmentSet[] = [
  ...builtInSets,
  ...ZODIAC_SETS.map((sign) => ({
    ...themedSet('z', sign),
    tier: 'legend' as const,
    season: 'zodiac',
    name: {
      pt: `${sign.glyph} ${sign.setName.pt}`,
      en: `${sign.glyph} ${sign.setName.en}`,
      es: `${sign.glyph} ${sign.setName.es}`,
    },
  })),
  ...HOLIDAY_SETS.map((set) => ({
    ...themedSet('h', set),
    tier: set.tier,
    season: set.season,
    name: set.setName,
  })),
]

function themedSet(theme: 'z' | 'h', { id, bonusName, bonus, perks, pieces }: CosmeticSet) {
  return { id: `set_${theme}_${id}`, bonusName, bonus, perks, pieces }
}

const setsByPiece = new Map(setTable.flatMap((set) => pieceSlots.map((slot) => [set.pieces[slot], set])))

/** Returns the set that a piece belongs to. */
export function setOfPiece(id: string | null | undefined): EquipmentSet | undefined {
  return setsByPiece.get(id ?? '')
}

/** Returns how many of the set's four pieces the hero wears. */
export function setPiecesWorn(set: EquipmentSet, worn: WornPieces): number {
  return pieceSlots.filter((slot) => worn[slot] === set.pieces[slot]).length
}

/** Returns the set whose four pieces the hero is wearing. */
export function activeSet(worn: WornPieces): EquipmentSet | undefined {
  return setTable.find((set) => setPiecesWorn(set, worn) === pieceSlots.length)
}

/** Returns the powers, including the bonus if the hero wears a complete set. */
export function applySetBonus(powers: Powers, worn: WornPieces): Powers {
  const set = activeSet(worn)
  return set ? { ...powers, ...mergedBonus(powers, set.bonus) } : powers
}

function mergedBonus(powers: Powers, bonus: Partial<Powers>): Partial<Powers> {
  const merged = Object.entries(bonus).map(([power, value]) => {
    const before = powers[power as keyof Powers]
    if (typeof before === 'boolean' || typeof value === 'boolean') return [power, before || value]
    return [power, mergeAmounts(power, before, value)]
  })
  return Object.fromEntries(merged)
}

function mergeAmounts(power: string, before: number, bonus: number): number {
  switch (power) {
    case 'magnet':
    case 'auraEvery':
      return Math.max(before, bonus)
    case 'feverNeed':
      return Math.min(before, bonus)
    case 'feverPlus':
      return before + bonus
    default:
      return before * bonus
  }
}
