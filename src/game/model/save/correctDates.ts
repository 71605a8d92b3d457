import { dayMs, saoPauloDate } from '#game/model/calendar/brasilia.ts'
import { type DailyRecord, normalizeDailyRecord } from '#game/model/daily/dailyRewards.ts'
import { clamp } from '#game/model/numbers.ts'
import { asList, isRecord, numberOf } from '#game/model/rawData.ts'
import type { OncePayment } from '#game/model/wallet/oncePayments.ts'
import type { Unchecked } from './progressRecord.ts'
import type { SyncBatch } from './syncBatch.ts'

/** A batch with corrected dates. Early versions don't send `once`, so their batches get an empty list. */
export interface DatedBatch extends Unchecked<SyncBatch> {
  once: readonly OncePayment[]
}

/**
 * Corrects the dates in a batch from a device whose clock is ahead. A claim dated in the future would block the daily
 * reward until that date.
 */
export function correctBatchDates(batch: Unchecked<SyncBatch>, now = Date.now()): DatedBatch {
  const aheadMs = numberOf(batch.at) - now
  const paid = asList(batch.once).filter(
    (payment): payment is OncePayment =>
      isRecord(payment) && typeof payment.id !== 'object' && typeof payment.of !== 'object',
  )
  const once = paid.map((payment) =>
    payment.list === 'days' ? { ...payment, id: correctDate(String(payment.id), now, aheadMs) } : payment,
  )
  const daily = batch.daily !== undefined && { daily: correctDailyRecord(batch.daily, now, aheadMs) }
  return { ...batch, once, ...daily }
}

export function correctDailyRecord(daily: unknown, now: number, aheadMs = 0): DailyRecord {
  const record = normalizeDailyRecord(daily)
  return { ...record, lastDay: record.lastDay && correctDate(record.lastDay, now, aheadMs) }
}

/**
 * Returns the date unchanged if it is at most tomorrow by the host's clock. Otherwise, subtracts the device's clock
 * error.
 */
function correctDate(day: string, now: number, aheadMs: number): string {
  if (day <= saoPauloDate(new Date(now + dayMs))) return day
  const noon = Date.parse(`${day}T15:00Z`)
  return saoPauloDate(new Date(Number.isNaN(noon) ? now : clamp(noon - aheadMs, 0, now)))
}
