import { gameFunctionIds } from '#game/account/functionIds.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { type RankingRow, readRankingRows } from './rankingRow.ts'
import type { ScoreSubmission } from './scoreSubmission.ts'

/**
 * `db`: could not be stored now, so send it again later. Everything else is final: `relics` don't count, the `name` is
 * not allowed, and any other word says that the result can't be confirmed.
 */
export type SubmitAnswer = { ok: true; id: string; position: number } | { ok: false; error: string }

/** No request that got stuck holds up what comes after it. */
const timeoutMs = 15_000

/** Sent again after a failure, a result counts once. It is urgent when a player has just pressed for it. */
export function submitScore(submission: ScoreSubmission, isUrgent = false): Promise<SubmitAnswer> {
  return callServerFunction(gameFunctionIds.submitScore, submission, { timeoutMs, isUrgent })
}

/** The best results of a board, the best first. */
export async function listRanking(board: { adv: boolean }): Promise<{ rows: RankingRow[] }> {
  const answer = await callServerFunction<unknown>(gameFunctionIds.listRanking, board, { method: 'GET' })
  return { rows: readRankingRows(answer) }
}

export function deleteRankEntry(entry: {
  id: string
  token: string
  adv: boolean
}): Promise<{ ok: boolean }> {
  return callServerFunction(gameFunctionIds.deleteRankEntry, entry)
}

export function reserveRankingTickets(wanted: { count: number }): Promise<{ ids: string[] }> {
  return callServerFunction(gameFunctionIds.reserveRankingTickets, wanted)
}

/** It is urgent when a player has just pressed to join with it. */
export function reserveRankingTicket(isUrgent = false): Promise<{ id: string }> {
  return callServerFunction(gameFunctionIds.reserveRankingTicket, undefined, { timeoutMs, isUrgent })
}
