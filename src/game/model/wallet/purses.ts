import { type CostRecord, gemKinds } from '#game/model/cost.ts'
import { notifyLocalProgress } from '#game/model/progress/announce.ts'
import { gemsKey, starsKey, wardrobeKey } from '#game/model/progress/keys.ts'
import { refundMarkers } from '#game/model/progress/legacyRefund.ts'
import { getStars } from '#game/model/progress/records.ts'
import { mirrorWardrobe, readWardrobe, storeWardrobe, type Wardrobe } from '#game/model/progress/wardrobe.ts'
import { mustWriteJson, withRollback } from '#game/model/storage.ts'
import { type GemWallet, loadGemWallet, storeGemWallet } from './gemWallet.ts'

/** Everything that the player pays with and is paid in, with the lists of what was bought and won. */
export interface Purses {
  wallet: GemWallet
  wardrobe: Wardrobe
  stars: number
}

/** The purses as they are stored. Change them as you like, then hand them to `storePurses`. */
export function readPurses(): Purses {
  // The wallet first: reading it pays refunds, and may dress the hero in the fur that replaced an old outfit.
  const wallet = loadGemWallet()
  return { wallet, wardrobe: readWardrobe(), stars: getStars() }
}

/** Puts the amounts into the purses. */
export function credit(purses: Purses, amounts: CostRecord): void {
  purses.wardrobe.coins += amounts.coins ?? 0
  for (const gem of gemKinds) purses.wallet[gem] += amounts[gem] ?? 0
  purses.stars += amounts.star ?? 0
}

/**
 * Stores purses together with the payer's own records (by their keys, as JSON): everything, or nothing at all.
 * Answers which. `report` runs once all is written; when it throws, all is undone. Every key is written once, so
 * that whatever storage refuses, the others can be put back.
 */
export function storePurses(
  { wallet, wardrobe, stars }: Partial<Purses>,
  records: Readonly<Record<string, unknown>> = {},
  report?: () => void,
): boolean {
  const keys = [gemsKey, wardrobeKey, starsKey, ...refundMarkers, ...Object.keys(records)]
  const stored = withRollback(keys, () => {
    if (wallet) storeGemWallet(wallet)
    if (wardrobe) storeWardrobe(wardrobe)
    if (stars !== undefined) mustWriteJson(starsKey, Math.floor(stars))
    for (const [key, record] of Object.entries(records)) mustWriteJson(key, record)
    report?.()
    return true
  })
  if (!stored) return false
  if (wardrobe) mirrorWardrobe(wardrobe)
  notifyLocalProgress()
  return true
}
