/**
 * A lock granted to a page in the back/forward cache would block all other tabs. So a page that enters the cache
 * cancels its waiting requests, and makes no new ones until it returns.
 */
let leaving = new AbortController()
let pageReturn = Promise.resolve()

globalThis.addEventListener?.('pagehide', suspendLocks, { capture: true })

function suspendLocks({ persisted }: PageTransitionEvent): void {
  if (!persisted) return
  leaving.abort()
  pageReturn = new Promise((resolve) => {
    const resumeLocks = () => {
      leaving = new AbortController()
      resolve()
    }
    addEventListener('pageshow', resumeLocks, { capture: true, once: true })
  })
}

/** Runs an action while no other tab runs one under the same name. Browsers without locks run it immediately. */
export async function withLock<T>(name: string, action: () => T | Promise<T>): Promise<T> {
  if (!navigator.locks) return action()
  await pageReturn
  return navigator.locks.request(name, { signal: leaving.signal }, action) as Promise<T>
}

/** Like `withLock`, but does nothing if another tab holds the lock. For work that only one tab needs to do. */
export async function withLockIfFree(name: string, action: () => unknown): Promise<void> {
  if (!navigator.locks) return void (await action())
  await pageReturn
  await navigator.locks.request(name, { ifAvailable: true }, (lock) => lock && action())
}
