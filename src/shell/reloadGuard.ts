import { useEffect } from 'react'

/** Sent on the window when a held-back page reload may go ahead. */
export const RELOAD_RETRY_EVENT = 'zorbo:reload-retry'
/** The game screen sends this when it closes: the moment at which a held-back reload disturbs nobody. */
export const gameClosedEvent = RELOAD_RETRY_EVENT

/** Each with what tells whether it has something to lose. */
const holders = new Map<symbol, () => boolean>()

/** Keeps the page from reloading by itself, as a game or a running test needs it, until released. */
export function holdReload(hasWork = () => true): () => void {
  const holder = Symbol('reload holder')
  holders.set(holder, hasWork)
  return () => {
    if (holders.delete(holder) && holders.size === 0) announceGameClosed()
  }
}

/** The same for a component, as long as it shows what would go with the page, such as the figures of a test. */
export function useHeldReload(isHeld: boolean): void {
  useEffect(() => (isHeld ? holdReload() : undefined), [isHeld])
}

export function announceGameClosed(): void {
  window.dispatchEvent(new Event(gameClosedEvent))
}

export function reloadBlocked(): boolean {
  return holders.size > 0
}

/** Whether a reload that the visitor needs for something else would cost him a test, its result or a climb. */
export function reloadLosesWork(): boolean {
  return [...holders.values()].some((hasWork) => hasWork())
}
