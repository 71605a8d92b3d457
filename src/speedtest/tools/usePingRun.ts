import { useEffect, useState } from 'react'
import { holdReload } from '#shell/reloadGuard.ts'
import { useKeepForReturn, useReturned } from '#shell/returning.ts'
import { useObservable } from '#shell/useObservable.ts'
import { createPingRun } from '#speedtest/engine/pingRun.ts'

/** The page's own ping run, which ends when the page is left. Its result waits for a visitor who comes back. */
export function usePingRun() {
  const returned = useReturned<ReturnType<typeof createPingRun>>()
  const [pings] = useState(() => returned ?? createPingRun())
  const { run, cancel } = pings
  useEffect(() => cancel, [cancel])
  const current = useObservable(pings)
  useKeepForReturn(current.state === 'done' ? pings : undefined)
  const isIdle = current.state === 'idle'
  // A page that reloads by itself would take a running test or its result with it.
  useEffect(() => (isIdle ? undefined : holdReload()), [isIdle])
  return { ...current, run, cancel }
}
