import type { CostRecord } from '#game/model/cost.ts'
import { oncePaymentsKey, ownerKey, signInKey } from '#game/model/progress/keys.ts'
import { asList } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'

/**
 * A payment for something that an account gets only once. Two devices may both claim a reward or buy a fur before they
 * sync. With these records, the cloud save detects and reverses the second payment.
 */
export interface OncePayment {
  /** The list in the player's progress that the reward or purchase is added to. */
  list: 'owned' | 'skins' | 'relics' | 'days' | 'levels' | 'goals' | 'bonuses'
  /** The season of a level, or the board of a goal or bonus. */
  of?: string
  id: string | number
  /** What the player got. Negative amounts are what they paid. */
  amounts: CostRecord
}

export function readOncePayments(): readonly OncePayment[] {
  return asList(localStore.readJson(oncePaymentsKey)) as readonly OncePayment[]
}

/** Records a payment. Call it inside the transaction that pays. Players without an account need no record. */
export function recordOncePayment(payment: OncePayment): void {
  const hasAccount = localStore.read(ownerKey) !== null || localStore.read(signInKey) !== null
  if (hasAccount) localStore.writeJson(oncePaymentsKey, [...readOncePayments(), payment])
}
