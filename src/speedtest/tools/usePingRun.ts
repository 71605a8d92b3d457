import { useEffect, useState } from 'react'
import { createPingRun } from '#engine/pingRun.ts'
import { onWindow } from '#shell/onWindow.ts'
import { useHeldReload } from '#shell/reloadGuard.ts'
import { useObservable } from '#shell/useObservable.ts'

/** Returns the page's ping run, which is cancelled when the visitor leaves the page. */
export function usePingRun() {
  const [pings] = useState(() => createPingRun())
  const { run, cancel } = pings
  useEffect(() => {
    // Cancels a run when the page enters the back/forward cache. Otherwise the time until the visitor returns would
    // count as a ping.
    const stop = onWindow(['pagehide'], cancel)
    return () => {
      stop()
      cancel()
    }
  }, [cancel])
  const current = useObservable(pings)
  useHeldReload(current.state !== 'idle')
  return { ...current, run, cancel }
}
