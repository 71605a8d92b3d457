import { getWardrobe } from '#game/model/progress/wardrobe.ts'
import type { PieceSlot } from '#game/model/sets/equipmentSets.ts'
import { loadGemWallet } from '#game/model/wallet/gemWallet.ts'

/** What the player's hero wears in each slot, as stored. */
export type WornLook = Readonly<Record<PieceSlot, string | null>>

export function wornLook(): WornLook {
  const { color, equipped, trail } = getWardrobe()
  return { skin: loadGemWallet().skin, color, acc: equipped, trail }
}
