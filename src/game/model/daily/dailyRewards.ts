import { announce } from '#game/model/announce.ts'
import { saoPauloDate } from '#game/model/calendar/brasilia.ts'
import { addCosts, type CostRecord } from '#game/model/cost.ts'
import { asRecord, wholeNumber } from '#game/model/rawData.ts'
import { zodiacOfMonth, zodiacPieceIds } from '#game/model/sets/zodiac.ts'
import { type Inventory, payOnce, readInventory } from '#game/model/wallet/inventory.ts'
import { crmEvent } from '#shell/reporting/crm.ts'
import { localStore } from '#shell/storage.ts'
import { dailyRewardConfig, daysPerCycle } from './dailyConfig.ts'

export interface DailyRecord {
  /** The total number of rewards claimed. Missed days don't reset it. */
  claims: number
  /** São Paulo's date at the last claim, such as `2026-01-05`. Empty before the first claim. */
  lastDay: string
}

/** Dispatched on the window after every claim. */
export const dailyRewardEvent = 'zorbo-daily-reward'

const dailyKey = 'zorboclimb.daily.v1'

export interface DailyRewardStatus extends DailyRecord {
  /** The position of the next claim in the cycle of seven, counting from 0. */
  day: number
  /** Completed cycles. */
  cycle: number
  available: boolean
}

export function dailyRewardStatus(now = new Date()): DailyRewardStatus {
  const record = loadDailyRecord()
  return {
    ...record,
    day: record.claims % daysPerCycle,
    cycle: Math.floor(record.claims / daysPerCycle),
    available: dailyRewardConfig().on && record.lastDay < saoPauloDate(now),
  }
}

export interface DailyClaimResult {
  /** The carrots, gems and stars paid. */
  amounts: CostRecord
  /** The piece won, if any. */
  prize: string | null
  /** Whether the player already owned the piece and received a payment instead. */
  duplicate: boolean
}

/** Pays the day's reward. Null if there is none to claim or it couldn't be stored. */
export function claimDailyReward(now = new Date()): DailyClaimResult | null {
  const { available, claims, day } = dailyRewardStatus(now)
  if (!available) return null
  const config = dailyRewardConfig()
  const inventory = readInventory()
  const piece = day === daysPerCycle - 1 ? nextPiece(inventory, now) : null
  const duplicate = piece !== null && isOwned(inventory, piece)
  const prize = duplicate ? null : piece
  const amounts = addCosts(config.days[day]!, duplicate ? config.duplicate : {})

  const record: DailyRecord = { claims: claims + 1, lastDay: saoPauloDate(now) }
  const recordClaim = () => localStore.writeJson(dailyKey, record)
  if (!payOnce('daily', { list: 'days', id: record.lastDay, amounts }, recordClaim, prize)) return null
  announce(dailyRewardEvent)
  crmEvent('daily_claim', { ...amounts, day: day + 1, claims: record.claims })
  return { amounts, prize, duplicate }
}

/**
 * Returns the piece that the seventh claim gives: the first one of this month's zodiac set that the player doesn't own,
 * or the outfit if they own the whole set. `_cycle` is ignored.
 */
export function dailyGrandPrize(_cycle = 0, now = new Date()): string {
  return nextPiece(readInventory(), now)
}

/** Returns how many of the four pieces of the month's zodiac set the player owns. */
export function ownedDailyPrizeCount(now = new Date()): number {
  const inventory = readInventory()
  return piecesOfMonth(now).filter((id) => isOwned(inventory, id)).length
}

function nextPiece(inventory: Inventory, now: Date): string {
  const pieces = piecesOfMonth(now)
  return pieces.find((id) => !isOwned(inventory, id)) ?? pieces.at(-1)!
}

function piecesOfMonth(now: Date): string[] {
  return zodiacPieceIds(zodiacOfMonth(now).id)
}

function isOwned({ wallet, wardrobe }: Inventory, id: string): boolean {
  return wallet.skins.includes(id) || wardrobe.owned.includes(id)
}

export function loadDailyRecord(): DailyRecord {
  return normalizeDailyRecord(localStore.readJson(dailyKey))
}

export function normalizeDailyRecord(raw: unknown): DailyRecord {
  const { claims, lastDay } = asRecord(raw)
  return {
    claims: wholeNumber(claims),
    lastDay: typeof lastDay === 'string' ? lastDay : '',
  }
}

/** Returns whichever record has more claimed rewards. */
export function mergeDailyRecords(a: unknown, b: unknown): DailyRecord {
  const [ours, theirs] = [normalizeDailyRecord(a), normalizeDailyRecord(b)]
  if (ours.claims !== theirs.claims) return ours.claims > theirs.claims ? ours : theirs
  return ours.lastDay > theirs.lastDay ? ours : theirs
}
