import { gemKinds } from '#game/model/cost.ts'
import { announce, purchaseAppliedEvent } from '#game/model/progress/announce.ts'
import { asRecord } from '#game/model/rawData.ts'
import { baseKey, baseText, progressOwner } from './bookkeeping.ts'
import type { PlayerGrant } from './cloudHost.ts'
import {
  nonNegative,
  type ProgressRecord,
  readLocalRecord,
  storeRecord,
  stringList,
  unionLists,
} from './progressRecord.ts'

/**
 * Credits what the operators gave to the progress's owner, each grant once, and notes the result as agreed: the cloud
 * copy holds it already. Answers with the ids that are new here, taken back ones included.
 */
export function applyGrants(grants: readonly PlayerGrant[]): string[] {
  const owner = progressOwner()
  const before = readLocalRecord()
  const record = grants.reduce(creditGrant, before)
  const ids = stringList(record.grants).slice(stringList(before.grants).length)
  const base = owner ? { [baseKey(owner)]: baseText(record) } : {}
  if (ids.length === 0 || !storeRecord(record, base)) return []
  announce(purchaseAppliedEvent, ids)
  return ids
}

/** A record with what the grant gives, and with its id; the same one when it lists the id already. */
export function creditGrant(record: ProgressRecord, { id, items, reversed_at }: PlayerGrant): ProgressRecord {
  const grants = stringList(record.grants)
  if (!id || grants.includes(id)) return record
  const listed = { ...record, grants: [...grants, id] }
  if (reversed_at) return listed
  const { coins, star, skin, item, relic, ...gems } = asRecord(items)
  const wardrobe = asRecord(record.wardrobe)
  const wallet = asRecord(record.gems)
  return {
    ...listed,
    wardrobe: {
      equipped: null,
      ...wardrobe,
      coins: nonNegative(wardrobe.coins) + nonNegative(coins),
      owned: unionLists(wardrobe.owned, [item]),
    },
    gems: {
      ...wallet,
      ...Object.fromEntries(gemKinds.map((gem) => [gem, nonNegative(wallet[gem]) + nonNegative(gems[gem])])),
      relics: unionLists(wallet.relics, [relic]),
      skins: unionLists(wallet.skins, [skin]),
    },
    stars: nonNegative(record.stars) + nonNegative(star),
  }
}
