import { recordRankingSubmission } from '#game/model/achievements/recorders.ts'
import { announce } from '#game/model/announce.ts'
import type { SubmitResponse } from '#game/model/requests/scoreSubmission.ts'
import { withLockIfFree } from '#shell/locks.ts'
import { isOffline } from '#shell/network.ts'
import { transaction } from '#shell/storage.ts'
import { submitScore } from './rankingRequests.ts'
import { addRankOwnership } from './rankOwnership.ts'
import { type PendingScore, readPendingScores, removePendingScore } from './scoreQueue.ts'

/** Dispatched on the window when the ranking has accepted or refused a queued result. */
export const pendingFlushedEvent = 'zorbo-pending-flushed'

let isFlushing = false

/** Sends the waiting results, oldest first. Stops if the ranking is unavailable. */
export async function flushPendingScores(): Promise<void> {
  if (isFlushing || isOffline() || readPendingScores().length === 0) return
  isFlushing = true
  try {
    await withLockIfFree('zorbo-ranking-flush', sendPendingScores)
  } catch {
    // Ignored: the next flush sends the remaining results.
  } finally {
    isFlushing = false
  }
}

async function sendPendingScores(): Promise<void> {
  // Read again under the lock, because another tab may just have sent some results.
  for (const item of readPendingScores()) {
    const { key, ...submission } = item
    const response = await submitScore(submission)
    if (!response.ok && response.error === 'db') return
    settle(item, response)
  }
}

/**
 * Removes a result from the queue once the ranking has accepted or refused it. If that fails, the result is sent again,
 * but counts only once.
 */
function settle({ key, deletionToken, adv }: PendingScore, response: SubmitResponse): void {
  const isStored = transaction(() => {
    // Store the token before the queue changes: if this page dies in between, tabs that are already open don't finish
    // the transaction, but send the result again.
    if (response.ok && deletionToken) addRankOwnership(response.id, Boolean(adv), deletionToken)
    removePendingScore(key)
    if (response.ok) recordRankingSubmission()
    announce(pendingFlushedEvent, {
      key,
      ok: response.ok,
      id: response.ok ? response.id : null,
      position: response.ok ? response.position : null,
    })
  })
  if (!isStored) throw new Error('The queue of results could not be stored')
}
