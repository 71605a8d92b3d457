import { useEffect, useState, useSyncExternalStore } from 'react'
import { holdReload } from '#shell/reloadGuard.ts'
import { createPingRun } from '#speedtest/engine/pingRun.ts'

/** The page's own ping run, which ends when the page is left. */
export function usePingRun() {
  const [{ subscribe, view, run, cancel }] = useState(() => createPingRun())
  useEffect(() => cancel, [cancel])
  const current = useSyncExternalStore(subscribe, view, view)
  const isIdle = current.state === 'idle'
  // A page that reloads by itself would take a running test or its result with it.
  useEffect(() => (isIdle ? undefined : holdReload()), [isIdle])
  return { ...current, run, cancel }
}
