import { type Currency, gemKinds, maxBalance } from '#game/model/cost.ts'
import { clamp } from '#game/model/numbers.ts'
import { asRecord, stringList } from '#game/model/rawData.ts'
import { nonNegative, type ProgressRecord, unionLists, walletIn, wardrobeIn } from './progressRecord.ts'

/** Items and currency that the operators gave to a player. */
export interface PlayerGrant {
  id: string
  items: unknown
  /** When the grant was taken back, or null. */
  reversed_at: string | null
}

/**
 * Returns a copy of the record with the grant's id added, and also its contents unless the grant was reversed. If the
 * id is already listed, returns the record itself.
 */
export function creditGrant(record: ProgressRecord, { id, items, reversed_at }: PlayerGrant): ProgressRecord {
  const grants = stringList(record.grants)
  if (!id || grants.includes(id)) return record
  const listed = { ...record, grants: [...grants, id] }
  if (reversed_at) return listed
  const { skin, item, relic, ...amounts } = asRecord(items)
  const credited = changeBalances(listed, (balance, currency) => balance + nonNegative(amounts[currency]))
  const wardrobe = wardrobeIn(credited)
  const wallet = walletIn(credited)
  return {
    ...credited,
    wardrobe: { equipped: null, ...wardrobe, owned: unionLists(wardrobe.owned, [item]) },
    gems: {
      ...wallet,
      relics: unionLists(wallet.relics, [relic]),
      skins: unionLists(wallet.skins, [skin]),
    },
  }
}

/** Returns the record with a grant's currency amounts subtracted. */
export function subtractAmounts(record: ProgressRecord, items: unknown): ProgressRecord {
  const amounts = asRecord(items)
  return changeBalances(record, (balance, currency) => balance - nonNegative(amounts[currency]))
}

/**
 * Returns the record with `change` applied to every balance. The new balances are clamped to between 0 and each
 * currency's maximum.
 */
export function changeBalances(
  record: ProgressRecord,
  change: (balance: number, currency: Currency) => number,
): ProgressRecord {
  const wardrobe = wardrobeIn(record)
  const wallet = walletIn(record)
  const changed = (balance: unknown, currency: Currency) =>
    clamp(change(nonNegative(balance), currency), 0, maxBalance[currency])
  return {
    ...record,
    wardrobe: { ...wardrobe, coins: changed(wardrobe.coins, 'coins') },
    gems: { ...wallet, ...Object.fromEntries(gemKinds.map((gem) => [gem, changed(wallet[gem], gem)])) },
    stars: changed(record.stars, 'star'),
  }
}
