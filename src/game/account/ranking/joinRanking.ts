import { recordRankingSubmission } from '#game/model/achievements/recorders.ts'
import { isWipedSince, lastWipeId } from '#game/model/progress/reset.ts'
import { localStore } from '#shell/storage.ts'
import { isTestRunning, whenNoTestRuns } from '#shell/testRunning.ts'
import { flushPendingScores } from './flushPendingScores.ts'
import { reserveRankingTicket, submitScore } from './rankingRequests.ts'
import { addRankOwnership } from './rankOwnership.ts'
import { enqueueScore } from './scoreQueue.ts'
import { type RankedRun, scoreSubmissionOf } from './scoreSubmissionOf.ts'

const nicknameKey = 'zorboclimb.nick.v1'
const retryMs = 15_000
/** How long to wait for a late ticket after the run has ended. */
const ticketTimeoutMs = 4000

/** Returns the name that was last used for the ranking on this device. */
export function readNickname(): string {
  return localStore.read(nicknameKey) ?? ''
}

export interface JoiningRun extends RankedRun {
  /** The run's ranking ticket, or null if it hasn't arrived. */
  session: string | null
  /** Returns the run's ticket, or null until it arrives. Still works after the player has closed the results. */
  lateSession?: () => string | null
}

/**
 * Why a run can't join the ranking. `full`: the ranking can't be reached, and the device has no room to store the
 * result.
 */
export type JoinProblem = 'ticket' | 'relics' | 'name' | 'invalid' | 'full'

interface JoinOutcome {
  onJoined: (id: string, position: number) => void
  /** Called with the result's key if it is queued on this device until the ranking can be reached. */
  onQueued: (key: string) => void
}

/**
 * Submits a finished run to the ranking. Resolves with the problem, or null if there is none. Retries must pass the
 * same token, by which the ranking recognises a result that it has already accepted.
 */
export async function joinRanking(
  run: JoiningRun,
  name: string,
  deletionToken: string,
  { onJoined, onQueued }: JoinOutcome,
): Promise<JoinProblem | null> {
  const wipe = lastWipeId()
  const session = await ticketOf(run)
  if (!session) return 'ticket'
  const submission = scoreSubmissionOf(run, { session, name, deletionToken })
  let key: string | undefined
  const queue = (): JoinProblem | null => {
    // Don't queue the result after a sign-out or a deletion: the next player on this device must not get this player's
    // name or result.
    if (isWipedSince(wipe)) return null
    try {
      localStore.write(nicknameKey, name)
      key ??= enqueueScore(submission)
      onQueued(key)
      return null
    } catch {
      return 'full'
    }
  }
  // Queue the result if the player leaves the page before the response arrives.
  window.addEventListener('pagehide', queue)
  try {
    if (!navigator.onLine) return queue()
    const response = await submitScore(submission, true)
    // If the result was queued during the request, it is sent again later, and its outcome is reported then.
    if (key) return null
    if (response.ok) {
      addRankOwnership(response.id, submission.adv === true, deletionToken)
      recordRankingSubmission()
      localStore.write(nicknameKey, name)
      onJoined(response.id, response.position)
      return null
    }
    if (response.error === 'db') return queue()
    return response.error === 'relics' || response.error === 'name' ? response.error : 'invalid'
  } catch {
    setTimeout(flushPendingScores, retryMs)
    return queue()
  } finally {
    window.removeEventListener('pagehide', queue)
  }
}

async function ticketOf({ session, lateSession }: JoiningRun): Promise<string | null> {
  if (session || !lateSession) return session
  // During a speed test, the ticket requested for this run arrives only after the test, so reserve another one
  // immediately.
  if (!lateSession() && isTestRunning()) {
    const ticket = await reserveRankingTicket(true).catch(() => null)
    if (ticket) return ticket.id
    await whenNoTestRuns()
  }
  const timeoutMs = navigator.onLine ? ticketTimeoutMs : 0
  for (let waited = 0; !lateSession() && waited < timeoutMs; waited += 100) {
    await new Promise((resolve) => setTimeout(resolve, 100))
  }
  return lateSession()
}
