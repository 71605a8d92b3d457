/** Some pages always have something to do. */
const timeoutMs = 3000

/** Runs something once the page has nothing better to do. */
export function whenIdle(action: () => void): void {
  if ('requestIdleCallback' in window) requestIdleCallback(action, { timeout: timeoutMs })
  else setTimeout(action, 500)
}
