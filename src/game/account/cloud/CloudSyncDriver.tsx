import { useEffect, useEffectEvent } from 'react'
import { watchCloud } from './cloudWatch.ts'

/** Keeps this device and the cloud in sync while it is mounted. Renders nothing. */
export function CloudSyncDriver({ onSynced }: { onSynced: () => void }) {
  const handleSynced = useEffectEvent(onSynced)
  useEffect(() => watchCloud(() => handleSynced()), [])
  return null
}
