import { recordRankingSubmission } from '#game/model/achievements/recorders.ts'
import { announce } from '#game/model/announce.ts'
import { underFreeLock } from '#shell/locks.ts'
import { isOffline } from '#shell/network.ts'
import { storeTogether } from '#shell/storage.ts'
import { ownershipKey, withOwnership } from './ownership.ts'
import { type SubmitAnswer, sendScore } from './rankingFunctions.ts'
import { type PendingScore, pendingScoresKey, readPendingScores } from './scoreQueue.ts'

/** Sent to the window for every queued result that the ranking accepted or refused for good. */
export const pendingFlushedEvent = 'zorbo-pending-flushed'

let isFlushing = false

/** Sends what waits, the oldest first, until something fails. */
export async function flushPendingScores(): Promise<void> {
  if (isFlushing || isOffline() || readPendingScores().length === 0) return
  isFlushing = true
  try {
    await underFreeLock('zorbo-ranking-flush', sendPendingScores)
  } catch {
    // The next flush goes on where this one ended.
  } finally {
    isFlushing = false
  }
}

async function sendPendingScores(): Promise<void> {
  // Another tab may have sent some since anybody looked.
  for (const item of readPendingScores()) {
    const { key, ...submission } = item
    const answer = await sendScore(submission)
    if (!answer.ok && answer.error === 'db') return
    settle(item, answer)
  }
}

/**
 * Ownership is written before the queue: should the page die in between, the result is sent again, and the ranking
 * counts it once.
 */
function settle({ key, deletionToken, adv }: PendingScore, answer: SubmitAnswer): void {
  const queue = readPendingScores().filter((item) => item.key !== key)
  const texts: Record<string, string> = {}
  if (answer.ok && deletionToken) {
    const entry = { id: answer.id, adv: Boolean(adv), token: deletionToken }
    texts[ownershipKey] = JSON.stringify(withOwnership(entry))
  }
  texts[pendingScoresKey] = JSON.stringify(queue)
  if (!storeTogether(texts)) throw new Error('The queue could not be written')
  if (answer.ok) recordRankingSubmission()
  announce(pendingFlushedEvent, {
    key,
    ok: answer.ok,
    id: answer.ok ? answer.id : null,
    position: answer.ok ? answer.position : null,
  })
}
