import { notifyLocalProgress } from '#game/model/announce.ts'
import { type CostRecord, gemKinds } from '#game/model/cost.ts'
import { gemsKey, starsKey, wardrobeKey } from '#game/model/progress/keys.ts'
import { refundMarkers } from '#game/model/progress/legacyRefund.ts'
import { getStars } from '#game/model/progress/records.ts'
import {
  mirrorWardrobe,
  readWardrobe,
  type Wardrobe,
  wardrobeToStore,
} from '#game/model/progress/wardrobe.ts'
import { localStore, storeTogether } from '#shell/storage.ts'
import { type GemWallet, gemWalletToStore, loadGemWallet } from './gemWallet.ts'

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
 * Answers which. `report` runs once all is written; when it throws, all is undone.
 */
export function storePurses(
  { wallet, wardrobe, stars }: Partial<Purses>,
  records: Readonly<Record<string, unknown>> = {},
  report?: () => void,
): boolean {
  const purses = {
    ...(wallet && { [gemsKey]: gemWalletToStore(wallet) }),
    ...(wardrobe && { [wardrobeKey]: wardrobeToStore(wardrobe) }),
    ...(stars !== undefined && { [starsKey]: Math.floor(stars) }),
  }
  const changes = Object.entries({ ...purses, ...records }).map(([key, value]) => [
    key,
    JSON.stringify(value),
  ])
  // A refund that is paid during the report is undone with it.
  const markers = refundMarkers.map((marker) => [marker, localStore.read(marker)])
  if (!storeTogether(Object.fromEntries([...markers, ...changes]), report)) return false
  if (wardrobe) mirrorWardrobe(wardrobe)
  notifyLocalProgress()
  return true
}
