/**
 * Browsers may keep a page that is left, asleep, for the way back. A lock that it is given then would stay with it, and
 * all others would wait. So it asks for none before it is back, and whoever still waits for one as it is left fails.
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

/** Runs an action while no other tab runs one under this name, as far as the browser can see to that. */
export async function withLock<T>(name: string, action: () => T | Promise<T>): Promise<T> {
  if (!navigator.locks) return action()
  await awake
  return navigator.locks.request(name, { signal: leaving.signal }, action) as Promise<T>
}

/** The same for what another tab that is at it does just as well: then nothing happens here. */
export async function withLockIfFree(name: string, action: () => unknown): Promise<void> {
  if (!navigator.locks) return void (await action())
  await awake
  await navigator.locks.request(name, { ifAvailable: true }, (lock) => lock && action())
}
