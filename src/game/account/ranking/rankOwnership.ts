import { asList, asRecord } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'

/** A ranking entry sent from this device. Its token lets the player delete it. */
export interface RankOwnership {
  id: string
  /** Whether the entry is on the Roguelike board. */
  adv: boolean
  token: string
}

const ownershipKey = 'zorboclimb.rank-ownership.v1'

export function readRankOwnership(): RankOwnership[] {
  return asList(localStore.readJson(ownershipKey)).flatMap((raw) => {
    const { id, adv, token } = asRecord(raw)
    return typeof id === 'string' && typeof token === 'string' ? [{ id, adv: Boolean(adv), token }] : []
  })
}

export function addRankOwnership(id: string, adv: boolean, token: string): void {
  localStore.writeJson(ownershipKey, [...withoutOwnership(id), { id, adv, token }])
}

export function removeRankOwnership(id: string): void {
  localStore.writeJson(ownershipKey, withoutOwnership(id))
}

function withoutOwnership(id: string): RankOwnership[] {
  return readRankOwnership().filter((entry) => entry.id !== id)
}
