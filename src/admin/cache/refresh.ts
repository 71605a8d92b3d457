import { useEffect, useEffectEvent, useState } from 'react'
import { waitUntilOnline } from '#shell/network.ts'
import { onWindow } from '#shell/onWindow.ts'
import { adminFreshMarks } from './adminCache.ts'

/** Dispatched on the window when the operator asks for newer data. */
export const refreshEvent = 'zorbo-adm-refresh'
/** Dispatched on the window when new data for views has been cached. */
export const cacheUpdatedEvent = 'zorbo-adm-fresh'
const reloadingEvents = ['online', refreshEvent, cacheUpdatedEvent]

/** Returns a number that increases whenever views should reload. Use it as a dependency of their effects. */
export function useAdminRefreshCounter(): number {
  const [counter, setCounter] = useState(0)
  useEffect(() => onWindow(reloadingEvents, () => setCounter((count) => count + 1)), [])
  return counter
}

/** Calls an editor's `reload` when the operator asks for newer data, and when the network returns. */
export function useReloadOnRefresh(reload: () => void): void {
  const load = useEffectEvent(reload)
  useEffect(() => {
    const leaving = new AbortController()
    const { signal } = leaving
    const loadOnline = () => void waitUntilOnline().then(() => signal.aborted || load())
    window.addEventListener('online', loadOnline, { signal })
    window.addEventListener(refreshEvent, () => load(), { signal })
    return () => leaving.abort()
  }, [])
}

/** Makes every view fetch from the network again. */
export function requestAdminRefresh(): void {
  adminFreshMarks.clear()
  window.dispatchEvent(new Event(refreshEvent))
}
