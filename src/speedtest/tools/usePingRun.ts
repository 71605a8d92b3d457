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
    // In the back/forward cache, a run would count the visitor's absence as a ping.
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
