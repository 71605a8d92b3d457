import { recordRankingSubmission } from '#game/model/achievements/recorders.ts'
import { isWipedSince, lastWipe } from '#game/model/progress/reset.ts'
import { localStore } from '#shell/storage.ts'
import { testRunning, whenNoTestRuns } from '#shell/testRunning.ts'
import { flushPendingScores } from './flushPendingScores.ts'
import { addRankOwnership } from './ownership.ts'
import { reserveRankingTicket, submitScore } from './rankingFunctions.ts'
import { enqueueScore } from './scoreQueue.ts'
import { type RankedRun, scoreSubmissionOf } from './scoreSubmissionOf.ts'

const nicknameKey = 'zorboclimb.nick.v1'
const retryMs = 15_000
/** A ticket may still be on its way when the run is over already. */
const ticketPatienceMs = 4000

/** The name that joined last from this device. */
export function readNickname(): string {
  return localStore.read(nicknameKey) ?? ''
}

export interface JoiningRun extends RankedRun {
  /** The run's ticket. */
  session: string | null
  /** Asks for it anew where it may come later, also when whoever plays on has taken the results away. */
  lateSession?: () => string | null
}

/** Why a run stays outside. `full`: the ranking can't be reached, and the device has no room to keep the result. */
export type JoinProblem = 'ticket' | 'relics' | 'name' | 'invalid' | 'full'

interface JoinOutcome {
  onJoined: (id: string, position: number) => void
  /** The result waits on this device, under this key, until the ranking can be reached. */
  onQueued: (key: string) => void
}

/**
 * Brings a finished run into the ranking, and answers what went wrong, if anything. Give it the same token when a player
 * tries again: the ranking may have taken a result whose answer was lost, and knows it by that.
 */
export async function joinRanking(
  run: JoiningRun,
  name: string,
  deletionToken: string,
  { onJoined, onQueued }: JoinOutcome,
): Promise<JoinProblem | null> {
  const wipe = lastWipe()
  const session = await ticketOf(run)
  if (!session) return 'ticket'
  const submission = scoreSubmissionOf(run, { session, name, deletionToken })
  let key: string | undefined
  const queue = (): JoinProblem | null => {
    // The page also goes after a sign-out or a deletion. The device's next player gets neither the name nor the result.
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
  // Whoever leaves the page before the answer has joined none the less.
  window.addEventListener('pagehide', queue)
  try {
    if (!navigator.onLine) return queue()
    const answer = await submitScore(submission, true)
    // Kept meanwhile, it is sent once more, and told then.
    if (key) return null
    if (answer.ok) {
      addRankOwnership(answer.id, submission.adv === true, deletionToken)
      recordRankingSubmission()
      localStore.write(nicknameKey, name)
      onJoined(answer.id, answer.position)
      return null
    }
    if (answer.error === 'db') return queue()
    return answer.error === 'relics' || answer.error === 'name' ? answer.error : 'invalid'
  } catch {
    setTimeout(flushPendingScores, retryMs)
    return queue()
  } finally {
    window.removeEventListener('pagehide', queue)
  }
}

async function ticketOf({ session, lateSession }: JoiningRun): Promise<string | null> {
  if (session || !lateSession) return session
  // Beside a speed test, the run's own ticket comes after its end. Whoever presses gets another one at once.
  if (!lateSession() && testRunning()) {
    const ticket = await reserveRankingTicket(true).catch(() => null)
    if (ticket) return ticket.id
    await whenNoTestRuns()
  }
  const patience = navigator.onLine ? ticketPatienceMs : 0
  for (let waited = 0; !lateSession() && waited < patience; waited += 100) {
    await new Promise((resolve) => setTimeout(resolve, 100))
  }
  return lateSession()
}
