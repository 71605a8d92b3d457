import { normalizeDailyRecord } from '#game/model/daily/dailyRewards.ts'
import { normalizeMissionRecord } from '#game/model/missions/record.ts'
import { normalizeSeasonPassRecord } from '#game/model/pass/record.ts'
import { asList } from '#game/model/rawData.ts'
import type { OncePayment } from '#game/model/wallet/oncePayments.ts'
import { type ProgressRecord, unionLists, walletIn, wardrobeIn } from './progressRecord.ts'

/** Returns the duplicate payments: those that the record already contains, or that the list repeats. */
export function findDuplicatePayments(
  record: ProgressRecord,
  payments: readonly OncePayment[],
): readonly OncePayment[] {
  const settled = new Set(listSettledPayments(record))
  return payments.filter((payment) => {
    const name = identifyPayment(payment)
    const isDuplicate = settled.has(name)
    settled.add(name)
    return isDuplicate
  })
}

/** Lists the one-time rewards and purchases that a record contains. */
function listSettledPayments(record: ProgressRecord): string[] {
  const gems = walletIn(record)
  const named = (list: OncePayment['list'], ids: unknown, of?: string) =>
    asList(ids).map((id) => identifyPayment({ list, of, id }))
  return [
    ...named('owned', wardrobeIn(record).owned),
    ...named('skins', gems.skins),
    ...named('relics', gems.relics),
    ...named('days', listClaimedDays(record)),
    ...Object.entries(normalizeSeasonPassRecord(record.pass).seasons).flatMap(([season, { claimed }]) =>
      named('levels', claimed, season),
    ),
    ...Object.entries(normalizeMissionRecord(record.missions)).flatMap(([board, { c, b }]) => [
      ...named('goals', c, board),
      ...named('bonuses', b && ['bonus'], board),
    ]),
  ]
}

function identifyPayment({ list, of, id }: { list: string; of?: string; id: unknown }): string {
  return JSON.stringify([list, of, id])
}

/** Returns the days whose daily reward was claimed. Early records contain only the latest. */
export function listClaimedDays({ claimedDays, daily }: ProgressRecord): string[] {
  return unionLists(claimedDays, [normalizeDailyRecord(daily).lastDay]).filter(Boolean)
}
