/*
 * Checks the combined set table against the catalogue, then follows worn pieces from lookup
 * through counting to the merged powers. The expectations name real table entries, so changing the
 * pieces or bonus of those sets in the data can break them.
 */
import { expect, test } from 'vitest'
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { skinIds } from '#game/model/catalog/skins.ts'
import { DEFAULT_POWERS } from '#game/model/powers.ts'
import { activeSet, applySetBonus, setOfPiece, setPiecesWorn, setTable } from './equipmentSets.ts'

const piecesOf = (id: string) => setTable.find((set) => set.id === id)!.pieces

test('makes sets of existing pieces, none of which is in two sets', () => {
  const items = CATALOG.map((item) => item.id)
  // Outfits are looked up among the skin ids, the other three pieces among the catalogue items.
  const missing = setTable.filter(
    ({ pieces: { skin, color, acc, trail } }) =>
      !skinIds.has(skin) || ![color, acc, trail].every((id) => items.includes(id)),
  )
  expect(missing).toEqual([])
  // The Set drops repeated ids, so its size reaches four per set only if no piece occurs twice.
  expect(new Set(setTable.flatMap((set) => Object.values(set.pieces))).size).toBe(4 * setTable.length)
  expect(setTable.filter((set) => set.perks.length !== Object.keys(set.bonus).length)).toEqual([])
  expect(setTable[12]).toMatchObject({
    id: 'set_z_capricorn',
    tier: 'legend',
    season: 'zodiac',
    name: { pt: '♑ Guardião do Cume' },
  })
})

test('finds the set of a piece', () => {
  // `constructor` would find an inherited property if the lookup used a plain object instead of a
  // Map.
  const ids = ['trail_runes', 'zr_leo', 'h_elf', 'fur_caramel', 'constructor', '', null]
  expect(ids.map((id) => setOfPiece(id)?.id)).toEqual([
    'set_archmage',
    'set_z_leo',
    'set_h_elf',
    ...Array(4).fill(undefined),
  ])
})

test('gives no bonus for three pieces of four', () => {
  for (const trail of [undefined, null, 'trail_dust']) {
    const worn = { ...piecesOf('set_archmage'), trail }
    expect(setPiecesWorn(setOfPiece('grimoire')!, worn)).toBe(3)
    expect(activeSet(worn)).toBeUndefined()
    // `toBe` compares identity: without a complete set, the same powers object comes back, not a
    // copy.
    expect(applySetBonus(DEFAULT_POWERS, worn)).toBe(DEFAULT_POWERS)
  }
})

test('merges the bonus into the powers', () => {
  expect(applySetBonus(DEFAULT_POWERS, piecesOf('set_archmage'))).toEqual({
    ...DEFAULT_POWERS,
    revive: true,
    feverNeed: 3,
    magnet: 20,
  })
  const strong = { ...DEFAULT_POWERS, feverNeed: 2, magnet: 30, revive: true, feverPlus: 1, coinMul: 2 }
  expect(applySetBonus(strong, piecesOf('set_archmage'))).toEqual(strong)
  // `feverPlus` adds, 1 + 1 = 2, whereas `coinMul` multiplies, 2 × 1.45 = 2.9.
  expect(applySetBonus(strong, piecesOf('set_h_jubilee'))).toEqual({
    ...strong,
    airMul: 1.2,
    coinMul: 2.9,
    feverPlus: 2,
  })
})
