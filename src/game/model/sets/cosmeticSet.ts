import type { PieceKind } from '#game/model/catalog/prices.ts'
import { createFurPalette, type FurPalette, type FurRow } from '#game/model/furs/furPalette.ts'
import type { LocalizedString } from '#shell/languages.ts'
import { type PerkWording, perkLines, type SetBonus } from './perks.ts'

/** Where the hero wears the pieces of a set: its outfit, fur, accessory and trail. */
export const pieceSlots = ['skin', 'color', 'acc', 'trail'] as const
export type PieceSlot = (typeof pieceSlots)[number]

/** The colours of a set's outfit, accessory and trail. */
export interface SetPalette {
  /** The main colour. `lc` is the light one, `d` the dark one. */
  c: string
  lc: string
  d: string
  /** An accent colour. `b` is another one. */
  a: string
  b: string
}

/** A set of four pieces: an outfit, a fur, an accessory and a trail. Wearing all four gives a bonus. */
export interface CosmeticSet extends SetPalette {
  id: string
  /** The ids of the pieces. */
  pieces: Readonly<Record<PieceSlot, string>>
  setName: LocalizedString
  names: Readonly<Record<PieceKind, LocalizedString>>
  bonusName: LocalizedString
  bonus: SetBonus
  /** The description of the bonus, one line per power. */
  perks: readonly LocalizedString[]
  /** Where the accessory is worn. */
  slot: 'head' | 'face' | 'back'
  fur: FurPalette
}

/** The format of sets in the data tables. */
export interface CosmeticSetRow
  extends Omit<CosmeticSet, keyof SetPalette | 'pieces' | 'perks' | 'fur'>,
    FurRow {
  palette: readonly [c: string, lc: string, d: string, a: string, b: string]
}

/** Returns the ids of the pieces of a zodiac set (`z`) or a holiday set (`h`). */
export function setPieceIds(theme: 'z' | 'h', setId: string): CosmeticSet['pieces'] {
  return {
    skin: `${theme}r_${setId}`,
    color: `fur_${theme}_${setId}`,
    acc: `${theme}_${setId}`,
    trail: `trail_${theme}_${setId}`,
  }
}

export function createCosmeticSet<Row extends CosmeticSetRow>(
  theme: 'z' | 'h',
  row: Row,
  wording?: PerkWording,
) {
  const { palette, fur, grad, stars, facet, ...rest } = row
  const [c, lc, d, a, b] = palette
  const pieces = setPieceIds(theme, row.id)
  return { ...rest, pieces, c, lc, d, a, b, fur: createFurPalette(row), perks: perkLines(row.bonus, wording) }
}

/** Returns a function that finds a set by the id of its piece for the given slot. */
export function createPieceLookup<S extends CosmeticSet>(
  sets: readonly S[],
  slot: PieceSlot,
): (id: string | null | undefined) => S | undefined {
  const byPiece = new Map(sets.map((set) => [set.pieces[slot], set]))
  return (id) => byPiece.get(id ?? '')
}
