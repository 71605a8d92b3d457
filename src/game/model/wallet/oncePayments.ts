import type { CostRecord } from '#game/model/cost.ts'
import { oncePaymentsKey, ownerKey, signInKey } from '#game/model/progress/keys.ts'
import { asList } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'

/**
 * What an account gets only once, and what was paid for it. Two devices that know nothing of each other may both claim
 * a reward or buy a fur: by these notes the cloud save finds out, and takes back what was paid a second time.
 */
export interface OncePayment {
  /** The list of the player's progress that names it from then on. */
  list: 'owned' | 'skins' | 'relics' | 'days' | 'levels' | 'goals' | 'bonuses'
  /** The season of a level, or the board of a goal or bonus. */
  of?: string
  id: string | number
  /** What the player got; below 0 what it cost. */
  amounts: CostRecord
}

export function readOncePayments(): readonly OncePayment[] {
  return asList(localStore.readJson(oncePaymentsKey)) as readonly OncePayment[]
}

/** Goes into the transaction that pays. Who has no account needs no note. */
export function recordOncePayment(payment: OncePayment): void {
  const hasAccount = localStore.read(ownerKey) !== null || localStore.read(signInKey) !== null
  if (hasAccount) localStore.writeJson(oncePaymentsKey, [...readOncePayments(), payment])
}
