import { useEffect, useState } from 'react'
import { useHeldReload } from '#shell/reloadGuard.ts'
import { useObservable } from '#shell/useObservable.ts'
import { createPingRun } from '#speedtest/engine/pingRun.ts'

/** The page's own ping run, which ends when the page is left. */
export function usePingRun() {
  const [pings] = useState(() => createPingRun())
  const { run, cancel } = pings
  useEffect(() => cancel, [cancel])
  const current = useObservable(pings)
  useHeldReload(current.state !== 'idle')
  return { ...current, run, cancel }
}
