import type { PieceKind } from '#game/model/catalog/prices.ts'
import { createFurPalette, type FurPalette, type FurRow } from '#game/model/furs/furPalette.ts'
import type { LocalizedString } from '#shell/languages.ts'
import { type PerkWording, perkLines, type SetBonus } from './perks.ts'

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
export interface CosmeticSetRow extends Omit<CosmeticSet, keyof SetPalette | 'perks' | 'fur'>, FurRow {
  palette: readonly [c: string, lc: string, d: string, a: string, b: string]
}

export function createCosmeticSet<Row extends CosmeticSetRow>(row: Row, wording?: PerkWording) {
  const { palette, fur, grad, stars, facet, ...rest } = row
  const [c, lc, d, a, b] = palette
  return { ...rest, c, lc, d, a, b, fur: createFurPalette(row), perks: perkLines(row.bonus, wording) }
}

/** Returns a function that finds a set by one of its pieces. The piece's id is the prefix plus the set's id. */
export function createPieceLookup<S extends CosmeticSet>(
  sets: readonly S[],
  prefix: string,
): (id: string | null | undefined) => S | undefined {
  const byPiece = new Map(sets.map((set) => [`${prefix}${set.id}`, set]))
  return (id) => byPiece.get(id ?? '')
}
