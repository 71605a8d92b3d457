/** The action runs after this time at the latest, because some pages are never idle. */
const timeoutMs = 3000

/** Runs an action once the page is idle. */
export function whenIdle(action: () => void): void {
  if ('requestIdleCallback' in window) requestIdleCallback(action, { timeout: timeoutMs })
  else setTimeout(action, 500)
}
