import { gameFunctionIds } from '#game/account/functionIds.ts'
import { withTimeout } from '#shell/network.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { type RankingRow, readRankingRows } from './rankingRow.ts'
import type { ScoreSubmission } from './scoreSubmission.ts'

/**
 * `db`: could not be stored now, so send it again later. Everything else is final: `relics` don't count, the `name` is
 * not allowed, and any other word says that the result can't be confirmed.
 */
export type SubmitAnswer = { ok: true; id: string; position: number } | { ok: false; error: string }

export function submitScore(submission: ScoreSubmission): Promise<SubmitAnswer> {
  return callServerFunction(gameFunctionIds.submitScore, submission)
}

/** No request that got stuck holds up what comes after it. */
const patienceMs = 15_000

/** Submits a result once no speed test runs. Sent again after a failure, it counts once. */
export async function sendScore(submission: ScoreSubmission): Promise<SubmitAnswer> {
  await whenNoTestRuns()
  return withTimeout(submitScore(submission), patienceMs)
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

export function reserveRankingTicket(): Promise<{ id: string }> {
  return callServerFunction(gameFunctionIds.reserveRankingTicket)
}
