import { useEffect, useRef } from 'react'
import { pendingFlushedEvent } from './flushPendingScores.ts'
import { listRanking } from './rankingRequests.ts'
import { readRankOwnership } from './rankOwnership.ts'
import { pendingScoresKey, readPendingScores } from './scoreQueue.ts'

/** How long another tab's changes to local storage may take to arrive. */
const storageDelayMs = 500

interface Outcome {
  onAccepted: (id: string, position: number) => void
  onRefused: () => void
}

/** Reports whether a queued result was accepted or refused, no matter which tab sent it. */
export function useQueuedResult(queuedKey: string | null, outcome: Outcome): void {
  const latest = useRef(outcome)
  useEffect(() => {
    latest.current = outcome
  })

  useEffect(() => {
    if (!queuedKey) return
    const find = () => readPendingScores().find(({ key }) => key === queuedKey)
    const token = find()?.deletionToken
    const onFlushed = ({ detail }: WindowEventMap[typeof pendingFlushedEvent]) => {
      const { key, ok, id, position } = detail
      if (key !== queuedKey) return
      if (ok && id && position) latest.current.onAccepted(id, position)
      else latest.current.onRefused()
    }
    /**
     * Reports the outcome if another tab has sent the result, because that tab's events don't reach this page. If the
     * ranking accepted the result, the other tab has stored the entry's deletion token.
     */
    const onStorageChange = async ({ key }: StorageEvent) => {
      if (key !== pendingScoresKey || find()) return
      // Wait: the entry's deletion token may arrive from the other tab later than the change to the queue.
      await new Promise((resolve) => setTimeout(resolve, storageDelayMs))
      const entry = readRankOwnership().find((ownership) => ownership.token === token)
      if (!entry) return latest.current.onRefused()
      const { rows } = await listRanking({ adv: entry.adv }).catch(() => ({ rows: [] }))
      const place = rows.findIndex(({ id }) => id === entry.id) + 1
      if (place > 0) latest.current.onAccepted(entry.id, place)
    }
    window.addEventListener(pendingFlushedEvent, onFlushed)
    window.addEventListener('storage', onStorageChange)
    return () => {
      window.removeEventListener(pendingFlushedEvent, onFlushed)
      window.removeEventListener('storage', onStorageChange)
    }
  }, [queuedKey])
}
