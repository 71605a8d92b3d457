import { isOffline } from '#shell/network.ts'

/**
 * The router loads a page anew whose code is missing, which helps after an update. Without a network that would lead out
 * of the site, to the browser's own error: until it is back, the router sees an error of another kind, and shows ours.
 */
export function stayWithoutNetwork(): void {
  addEventListener('vite:preloadError', ({ payload }) => {
    const { message } = payload
    Object.defineProperty(payload, 'message', { get: () => (isOffline() ? 'offline' : message) })
  })
}
