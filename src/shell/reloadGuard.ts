import { useEffect } from 'react'

/** Dispatched on the window when a postponed page reload may go ahead. */
export const RELOAD_RETRY_EVENT = 'zorbo:reload-retry'
/** A second public name for the same event, which is also dispatched whenever the game closes. */
export const gameClosedEvent = RELOAD_RETRY_EVENT

/** One function for each reason to postpone reloads. It returns whether a reload would lose work. */
const holders = new Map<symbol, () => boolean>()

/** Keeps the page from reloading by itself, for example during a game or a test. Returns a function that ends this. */
export function holdReload(hasWork = () => true): () => void {
  const holder = Symbol('reload holder')
  holders.set(holder, hasWork)
  return () => {
    if (holders.delete(holder) && holders.size === 0) announceGameClosed()
  }
}

/** Postpones reloads while a component shows something that a reload would lose, such as the results of a test. */
export function useHeldReload(isHeld: boolean): void {
  useEffect(() => (isHeld ? holdReload() : undefined), [isHeld])
}

export function announceGameClosed(): void {
  window.dispatchEvent(new Event(gameClosedEvent))
}

export function reloadBlocked(): boolean {
  return holders.size > 0
}

/** Returns whether a reload would lose the visitor's test, result or climb. */
export function reloadLosesWork(): boolean {
  return [...holders.values()].some((hasWork) => hasWork())
}
