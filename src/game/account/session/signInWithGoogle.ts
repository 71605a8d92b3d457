import { backend } from '#shell/backend.ts'
import { type SessionTokens, validSessionTokens } from './androidApp.ts'
import { signInUrl } from './signInUrls.ts'

/**
 * Signs the player in with Google by redirecting to the sign-in page, which leads back to `returnTo`. If the game runs
 * in a frame, where Google's page doesn't open, uses a separate window instead, and resolves with true once the player
 * is signed in. Rejects if the sign-in fails.
 */
export async function signInWithGoogle(returnTo: string): Promise<boolean> {
  const url = signInUrl(returnTo)
  if (window.top === window) {
    location.assign(url)
    return false
  }
  const popup = window.open(`${url}&response_mode=web_message`, 'zorbo-sign-in', 'width=480,height=640')
  if (!popup) throw new Error('The sign-in window was blocked')
  // Listens at once: on a slow line, the window may close before the backend's client has loaded.
  const [tokens, { auth }] = await Promise.all([receiveTokens(popup), backend()])
  const { error } = await auth.setSession(tokens)
  if (error) throw error
  return true
}

/** How many half-seconds to wait for the message of a closed sign-in window. A busy browser may deliver it late. */
const maxChecksAfterClosing = 6

/** Resolves with the session that the window sends before it closes. */
function receiveTokens(popup: Window): Promise<SessionTokens> {
  return new Promise((resolve, reject) => {
    const stop = new AbortController()
    let checks = 0
    const timer = setInterval(() => {
      if (popup.closed) checks += 1
      if (checks > maxChecksAfterClosing) end(() => reject(new Error('The sign-in window was closed')))
    }, 500)
    const end = (settle: () => void) => {
      clearInterval(timer)
      stop.abort()
      settle()
    }
    const onMessage = ({ source, origin, data }: MessageEvent) => {
      const tokens = source === popup && origin === location.origin ? validSessionTokens(data) : null
      if (!tokens) return
      end(() => resolve(tokens))
      popup.close()
    }
    window.addEventListener('message', onMessage, { signal: stop.signal })
  })
}
