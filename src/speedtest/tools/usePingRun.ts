import { useEffect, useState } from 'react'
import { createPingRun } from '#engine/pingRun.ts'
import { useHeldReload } from '#shell/reloadGuard.ts'
import { useObservable } from '#shell/useObservable.ts'

/** The page's own ping run, which ends when the page is left. */
export function usePingRun() {
  const [pings] = useState(() => createPingRun())
  const { run, cancel } = pings
  useEffect(() => cancel, [cancel])
  const current = useObservable(pings)
  useHeldReload(current.state !== 'idle')
  return { ...current, run, cancel }
}
