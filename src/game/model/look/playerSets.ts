import { announce } from '#game/model/announce.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { equipColor, equipItem, equipTrail, readWardrobe } from '#game/model/progress/wardrobe.ts'
import { type PieceSlot, pieceSlots } from '#game/model/sets/cosmeticSet.ts'
import { activeSet, type EquipmentSet, setPiecesWorn, setTable } from '#game/model/sets/equipmentSets.ts'
import { equipSkin, readGemWallet } from '#game/model/wallet/gemWallet.ts'
import { wornLook } from './wornLook.ts'

export function ownedSetPieces({ pieces }: EquipmentSet): Record<PieceSlot, boolean> {
  const { owned } = readWardrobe()
  return {
    skin: readGemWallet().skins.includes(pieces.skin),
    color: owned.includes(pieces.color),
    acc: owned.includes(pieces.acc),
    trail: owned.includes(pieces.trail),
  }
}

export function ownedSetPieceCount(set: EquipmentSet): number {
  return Object.values(ownedSetPieces(set)).filter(Boolean).length
}

export function wornSetPieceCount(set: EquipmentSet): number {
  return setPiecesWorn(set, wornLook())
}

export function setsWithOwnedPieces(): EquipmentSet[] {
  return setTable.filter((set) => ownedSetPieceCount(set) > 0)
}

/** Returns whether the player owns the complete set but isn't wearing all of it. */
export function canWearSet(set: EquipmentSet): boolean {
  return ownedSetPieceCount(set) === pieceSlots.length && wornSetPieceCount(set) < pieceSlots.length
}

/** Puts on all four pieces of a set if the player owns them all. Returns how many were put on. */
export function wearFullSet(set: EquipmentSet): number {
  if (ownedSetPieceCount(set) < pieceSlots.length) return 0
  const { skin, color, acc, trail } = set.pieces
  equipSkin(skin)
  equipColor(color)
  equipItem(acc)
  equipTrail(trail)
  announce('zorbo-visuals-changed')
  return pieceSlots.length
}

/** Returns the set whose four pieces the hero is wearing. Re-renders when the look changes, in this tab or another. */
export function useActiveSet(): EquipmentSet | undefined {
  return useStored(activeSetOfPlayer, 'zorbo-visuals-changed')
}

function activeSetOfPlayer(): EquipmentSet | undefined {
  return activeSet(wornLook())
}
