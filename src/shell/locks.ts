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

/** The last action under each name, in browsers without locks. */
const lastActions = new Map<string, Promise<unknown>>()

/**
 * Runs an action while no other runs under the same name, in this tab or another. Browsers without locks ignore other
 * tabs.
 */
export async function withLock<T>(name: string, action: () => T | Promise<T>): Promise<T> {
  if (!navigator.locks) {
    const run = Promise.resolve(lastActions.get(name)).then(action, action)
    lastActions.set(name, run)
    return run
  }
  await pageReturn
  return navigator.locks.request(name, { signal: leaving.signal }, action) as Promise<T>
}

/** Like `withLock`, but does nothing if another tab holds the lock. For work that only one tab needs to do. */
export async function withLockIfFree(name: string, action: () => unknown): Promise<void> {
  if (!navigator.locks) return void (await action())
  await pageReturn
  await navigator.locks.request(name, { ifAvailable: true }, (lock) => lock && action())
}
