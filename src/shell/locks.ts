/**
 * A lock granted to a page in the back/forward cache would block all other tabs. So a page that enters the cache
 * cancels its waiting requests, and makes no new ones until it returns.
 */
let leaving = new AbortController()
let awake = Promise.resolve()

globalThis.addEventListener?.('pagehide', fallAsleep, { capture: true })

function fallAsleep({ persisted }: PageTransitionEvent): void {
  if (!persisted) return
  leaving.abort()
  awake = new Promise((resolve) => {
    const wake = () => {
      leaving = new AbortController()
      resolve()
    }
    addEventListener('pageshow', wake, { capture: true, once: true })
  })
}

/** Runs an action while no other tab runs one under the same name. Browsers without locks run it immediately. */
export async function withLock<T>(name: string, action: () => T | Promise<T>): Promise<T> {
  if (!navigator.locks) return action()
  await awake
  return navigator.locks.request(name, { signal: leaving.signal }, action) as Promise<T>
}

/** Like `withLock`, but does nothing if another tab holds the lock. For work that only one tab needs to do. */
export async function withLockIfFree(name: string, action: () => unknown): Promise<void> {
  if (!navigator.locks) return void (await action())
  await awake
  await navigator.locks.request(name, { ifAvailable: true }, (lock) => lock && action())
}
