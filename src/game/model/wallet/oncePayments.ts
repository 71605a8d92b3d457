import type { CostRecord } from '#game/model/cost.ts'
import { oncePaymentsKey, ownerKey, signInKey } from '#game/model/progress/keys.ts'
import { asList } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'

/**
 * A reward or purchase that an account can get only once. Two devices may both claim the reward or buy the item before
 * they sync. These records let the cloud save detect and reverse the second payment.
 */
export interface OncePayment {
  /** The list in the player's progress to which the reward or purchase is added. */
  list: 'owned' | 'skins' | 'relics' | 'days' | 'levels' | 'goals' | 'bonuses'
  /** The season that a level belongs to, or the board that a goal or bonus belongs to. */
  of?: string
  id: string | number
  /** The amounts received. Negative amounts were paid by the player. */
  amounts: CostRecord
}

export function readOncePayments(): readonly OncePayment[] {
  return asList(localStore.readJson(oncePaymentsKey)) as readonly OncePayment[]
}

/** Records a one-time reward or purchase, if the player has an account. Call it inside the transaction that pays. */
export function recordOncePayment(payment: OncePayment): void {
  const hasAccount = localStore.read(ownerKey) !== null || localStore.read(signInKey) !== null
  if (hasAccount) localStore.writeJson(oncePaymentsKey, [...readOncePayments(), payment])
}
