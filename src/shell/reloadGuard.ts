/** Sent on the window when a held-back page reload may go ahead. */
export const RELOAD_RETRY_EVENT = 'zorbo:reload-retry'
/** The game screen sends this when it closes: the moment at which a held-back reload disturbs nobody. */
export const gameClosedEvent = RELOAD_RETRY_EVENT

const holders = new Set<symbol>()

/** Keeps the page from reloading by itself, as a game or a running test needs it, until released. */
export function holdReload(): () => void {
  const holder = Symbol('reload holder')
  holders.add(holder)
  return () => {
    if (holders.delete(holder) && holders.size === 0) tellGameClosed()
  }
}

export function tellGameClosed(): void {
  window.dispatchEvent(new Event(gameClosedEvent))
}

export function reloadBlocked(): boolean {
  return holders.size > 0
}
