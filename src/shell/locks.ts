/** Runs an action while no other tab runs one under this name, as far as the browser can see to that. */
export function underLock<T>(name: string, action: () => T | Promise<T>): Promise<T> {
  return navigator.locks
    ? (navigator.locks.request(name, action) as Promise<T>)
    : Promise.resolve().then(action)
}

/** The same for what another tab that is at it does just as well: then nothing happens here. */
export async function underFreeLock(name: string, action: () => unknown): Promise<void> {
  if (navigator.locks) await navigator.locks.request(name, { ifAvailable: true }, (lock) => lock && action())
  else await action()
}
