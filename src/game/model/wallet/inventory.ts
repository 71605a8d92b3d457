import { skinIds } from '#game/model/catalog/skins.ts'
import { addStars, getStars } from '#game/model/progress/records.ts'
import { addCoins, readWardrobe, saveWardrobe, type Wardrobe } from '#game/model/progress/wardrobe.ts'
import { emitRewardSource, type RewardSource } from '#game/model/rewardSource.ts'
import { attempt } from '#shell/attempt.ts'
import { transaction } from '#shell/storage.ts'
import { addGems, type GemWallet, loadGemWallet, saveGemWallet } from './gemWallet.ts'
import { type OncePayment, recordOncePayment } from './oncePayments.ts'

/** The player's balances, and everything they have bought or won. */
export interface Inventory {
  wallet: GemWallet
  wardrobe: Wardrobe
  stars: number
}

export function readInventory(): Inventory {
  // Read the wallet first: this pays refunds, and may change the fur stored in the wardrobe.
  const wallet = loadGemWallet()
  return { wallet, wardrobe: readWardrobe(), stars: getStars() }
}

/**
 * Pays a one-time reward, adds the piece won, and calls `recordClaim` to mark it as claimed, all in one transaction.
 * Returns whether it succeeded. The listener set with `onRewardSource` can cancel the payment by throwing.
 */
export function payOnce(
  source: RewardSource,
  payment: OncePayment,
  recordClaim: () => void,
  piece?: string | null,
): boolean {
  const { amounts } = payment
  const pay = () => {
    recordClaim()
    addCoins(amounts.coins ?? 0)
    addGems(amounts)
    addStars(amounts.star ?? 0)
    if (piece) addPiece(piece)
    recordOncePayment(payment)
    emitRewardSource(source, amounts)
  }
  return attempt(() => transaction(pay), false)
}

/** Adds a piece to the player's items, without putting it on. */
function addPiece(id: string): void {
  const { wallet, wardrobe } = readInventory()
  if (skinIds.has(id)) saveGemWallet({ ...wallet, skins: [...wallet.skins, id] })
  else saveWardrobe({ ...wardrobe, owned: [...wardrobe.owned, id] })
}
