import type { PieceKind } from '#game/model/catalog/prices.ts'
import { type FurPalette, type FurRow, furPalette } from '#game/model/furs/furPalette.ts'
import type { LocalizedString } from '#shell/languages.ts'
import { type PerkWording, perkLines, type SetBonus } from './perks.ts'

/** The colours from which a set's outfit, accessory and trail are painted. */
export interface SetPalette {
  /** Main, light and dark. */
  c: string
  lc: string
  d: string
  /** Accents. */
  a: string
  b: string
}

/** A set of four pieces: an outfit, a fur, an accessory and a trail. All worn together give a bonus. */
export interface CosmeticSet extends SetPalette {
  id: string
  setName: LocalizedString
  names: Readonly<Record<PieceKind, LocalizedString>>
  bonusName: LocalizedString
  bonus: SetBonus
  /** What the player reads about the bonus, a line for each power. */
  perks: readonly LocalizedString[]
  /** Where the accessory is worn. */
  slot: 'head' | 'face' | 'back'
  fur: FurPalette
}

/** A set as the tables write it. */
export interface CosmeticSetRow extends Omit<CosmeticSet, keyof SetPalette | 'perks' | 'fur'>, FurRow {
  palette: readonly [c: string, lc: string, d: string, a: string, b: string]
}

export function cosmeticSet<Row extends CosmeticSetRow>(row: Row, wording?: PerkWording) {
  const { palette, fur, grad, stars, facet, ...rest } = row
  const [c, lc, d, a, b] = palette
  return { ...rest, c, lc, d, a, b, fur: furPalette(row), perks: perkLines(row.bonus, wording) }
}

/** Finds the set to which a piece belongs. The pieces' ids are the prefix with the set's own id. */
export function lookupByPiece<S extends CosmeticSet>(
  sets: readonly S[],
  prefix: string,
): (id: string | null | undefined) => S | undefined {
  const byPiece = new Map(sets.map((set) => [`${prefix}${set.id}`, set]))
  return (id) => byPiece.get(id ?? '')
}
