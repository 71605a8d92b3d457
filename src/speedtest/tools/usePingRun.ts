import { useEffect, useState } from 'react'
import { holdReload } from '#shell/reloadGuard.ts'
import { useObservable } from '#shell/useObservable.ts'
import { createPingRun } from '#speedtest/engine/pingRun.ts'

/** The page's own ping run, which ends when the page is left. */
export function usePingRun() {
  const [pings] = useState(() => createPingRun())
  const { run, cancel } = pings
  useEffect(() => cancel, [cancel])
  const current = useObservable(pings)
  const isIdle = current.state === 'idle'
  // A page that reloads by itself would take a running test or its result with it.
  useEffect(() => (isIdle ? undefined : holdReload()), [isIdle])
  return { ...current, run, cancel }
}
