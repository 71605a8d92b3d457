import type { ScoreSubmission } from '#game/model/requests/scoreSubmission.ts'
import { localStore } from '#shell/storage.ts'

/** A result that waits on this device until the ranking can be reached. */
export interface PendingScore extends ScoreSubmission {
  /** Identifies the result on this device. It is never sent. */
  key: string
}

export const pendingScoresKey = 'zorboclimb.pending.v1'

export function readPendingScores(): PendingScore[] {
  const items = localStore.readJson(pendingScoresKey)
  return Array.isArray(items) ? items.filter((item) => typeof item?.key === 'string') : []
}

export function removePendingScore(key: string): void {
  localStore.writeJson(
    pendingScoresKey,
    readPendingScores().filter((item) => item.key !== key),
  )
}

/** Stores a result until it can be sent, and returns its key. Throws if it can't be stored. */
export function enqueueScore(submission: ScoreSubmission): string {
  const key = `${Date.now()}-${Math.random().toString(36).slice(2, 8)}`
  const queue = [...readPendingScores(), { ...submission, key }]
  if (!localStore.writeJson(pendingScoresKey, queue)) throw new Error('The result could not be stored')
  return key
}
