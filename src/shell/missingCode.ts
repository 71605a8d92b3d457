import { isOffline } from '#shell/network.ts'

let isMissing = false

/**
 * The router loads a page anew whose code is missing, which helps after an update. Without a network that would lead out
 * of the site, to the browser's own error: until it is back, the router sees an error of another kind, and shows ours.
 */
export function stayWithoutNetwork(): void {
  addEventListener('vite:preloadError', ({ payload }) => {
    isMissing = true
    const { message } = payload
    Object.defineProperty(payload, 'message', { get: () => (isOffline() ? 'offline' : message) })
  })
}

/** Firefox and Safari never ask again for code that once didn't come: only a page loaded anew gets it. */
export function retryPage(showAgain: () => void): void {
  if (isMissing && !isOffline()) location.reload()
  else showAgain()
}
