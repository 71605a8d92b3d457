import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import type { PieceSlot } from '#game/model/sets/cosmeticSet.ts'
import { readGemWallet } from '#game/model/wallet/gemWallet.ts'

/** What the player's hero wears in each slot, as stored. */
export type WornLook = Readonly<Record<PieceSlot, string | null>>

export function wornLook(): WornLook {
  const { color, equipped, trail } = readWardrobe()
  return { skin: readGemWallet().skin, color, acc: equipped, trail }
}
