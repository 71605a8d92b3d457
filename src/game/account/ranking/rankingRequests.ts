import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import { type RankingRow, readRankingRows } from '#game/model/requests/rankingRow.ts'
import type { ScoreSubmission, SubmitResponse } from '#game/model/requests/scoreSubmission.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'

/** Without a timeout, a stuck request would block later ones. */
const timeoutMs = 15_000

/**
 * Submits a result. If it is sent again, it still counts only once. Pass `isUrgent` if a player is waiting for the
 * outcome.
 */
export function submitScore(submission: ScoreSubmission, isUrgent = false): Promise<SubmitResponse> {
  return callServerFunction(gameFunctionIds.submitScore, submission, { timeoutMs, isUrgent })
}

/** Resolves with a board's best results, best first. */
export async function listRanking(board: { adv: boolean }): Promise<{ rows: RankingRow[] }> {
  const response = await callServerFunction<unknown>(gameFunctionIds.listRanking, board, { method: 'GET' })
  return { rows: readRankingRows(response) }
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

/** Reserves one ticket. Pass `isUrgent` if a player has pressed a button and is waiting for it. */
export function reserveRankingTicket(isUrgent = false): Promise<{ id: string }> {
  return callServerFunction(gameFunctionIds.reserveRankingTicket, undefined, { timeoutMs, isUrgent })
}
