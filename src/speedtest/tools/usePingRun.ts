import { useEffect, useState, useSyncExternalStore } from 'react'
import { createPingRun } from '#speedtest/engine/pingRun.ts'

/** The page's own ping run, which ends when the page is left. */
export function usePingRun() {
  const [{ subscribe, view, run, cancel }] = useState(() => createPingRun())
  useEffect(() => cancel, [cancel])
  return { ...useSyncExternalStore(subscribe, view, view), run, cancel }
}
