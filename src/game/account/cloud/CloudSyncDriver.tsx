import { useEffect, useEffectEvent } from 'react'
import { watchCloud } from './cloudWatch.ts'

/** Keeps the progress on this device and in the cloud in step while it is there. It shows nothing. */
export function CloudSyncDriver({ onSynced }: { onSynced: () => void }) {
  const hear = useEffectEvent(onSynced)
  useEffect(() => watchCloud(() => hear()), [])
  return null
}
