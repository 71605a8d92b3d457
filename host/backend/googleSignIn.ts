import {
  AuthorizationResponseError,
  allowInsecureRequests,
  authorizationCodeGrant,
  buildAuthorizationUrl,
  type Configuration,
  calculatePKCECodeChallenge,
  discovery,
  randomNonce,
  randomPKCECodeVerifier,
  randomState,
} from 'openid-client'
import type { GoogleAccount } from './accounts.ts'
import { signInPath } from './signInPage.ts'

/** The path to which Google sends players back. The site's owner registers it with Google. */
export const googleReturnPath = '/~oauth/google'

/** How long to wait for each response from Google. */
const timeoutSeconds = 5
/** How long players may take to choose a Google account, or to create one. */
const signInSeconds = 30 * 60

/** The id and the secret with which Google has registered the site. */
export interface GoogleClient {
  id?: string
  secret?: string
  /** The server that takes Google's place in tests. */
  issuer?: string
}

export interface GoogleSignIn {
  /** Sends a player to Google's list of accounts. Resolves with undefined if Google can't be reached. */
  begin(begun: URL): Promise<Response | undefined>
  /**
   * Resolves with the URL at which a player's sign-in began, and with what Google says about the player, unless they
   * have cancelled it or it has failed.
   */
  finish(request: Request): Promise<{ begun: URL; player?: GoogleAccount }>
}

/** Returns undefined if neither id nor secret is set. Players then sign in on the host's own page. */
export function createGoogleSignIn(client: GoogleClient = {}): GoogleSignIn | undefined {
  const { id, secret, issuer = 'https://accounts.google.com' } = client
  if (!id && !secret) return undefined
  if (!id || !secret) throw new Error('Set both GOOGLE_CLIENT_ID and GOOGLE_CLIENT_SECRET, or neither.')

  let configuration: Promise<Configuration> | undefined

  /** Asks Google for its URLs at the first sign-in, so that the host doesn't need Google to start. */
  function configure(): Promise<Configuration> {
    configuration ??= discovery(new URL(issuer), id!, secret, undefined, {
      timeout: timeoutSeconds,
      execute: issuer.startsWith('http:') ? [allowInsecureRequests] : [],
    }).catch((error) => {
      configuration = undefined
      throw error
    })
    return configuration
  }

  return {
    async begin(begun) {
      const [state, nonce, verifier] = [randomState(), randomNonce(), randomPKCECodeVerifier()]
      const returnUrl = returnUrlOf(begun)
      try {
        const googleUrl = buildAuthorizationUrl(await configure(), {
          redirect_uri: returnUrl.href,
          scope: 'openid email',
          prompt: 'select_account',
          code_challenge: await calculatePKCECodeChallenge(verifier),
          code_challenge_method: 'S256',
          state,
          nonce,
        })
        // Each sign-in has a cookie of its own, so two tabs can sign in at the same time, and any host can finish what
        // another one has begun.
        const kept = new URLSearchParams({ nonce, verifier, search: begun.search })
        const secure = returnUrl.protocol === 'https:' ? '; Secure' : ''
        const cookie = `google-${state}=${kept}; Path=/~oauth/; Max-Age=${signInSeconds}; HttpOnly; SameSite=Lax${secure}`
        const headers = { Location: googleUrl.href, 'Set-Cookie': cookie, 'Cache-Control': 'no-store' }
        return new Response(null, { status: 303, headers })
      } catch (error) {
        logFailure(error)
        return undefined
      }
    },

    async finish(request) {
      const url = new URL(request.url)
      const state = url.searchParams.get('state') ?? ''
      const cookies = request.headers.get('cookie')?.split('; ') ?? []
      const kept = cookies.find((cookie) => cookie.startsWith(`google-${state}=`))
      const begun = new URL(signInPath, url)
      // Without its cookie, a sign-in was begun in another browser, or too long ago.
      if (!kept) return { begun }
      const query = new URLSearchParams(kept.slice(kept.indexOf('=') + 1))
      begun.search = query.get('search') ?? ''
      const returnUrl = returnUrlOf(begun)
      returnUrl.search = url.search
      try {
        const tokens = await authorizationCodeGrant(await configure(), returnUrl, {
          expectedState: state,
          expectedNonce: query.get('nonce') ?? '',
          pkceCodeVerifier: query.get('verifier') ?? '',
        })
        const { sub, email, email_verified } = tokens.claims()!
        return { begun, player: { id: sub, email: String(email), isVerified: email_verified === true } }
      } catch (error) {
        if (!(error instanceof AuthorizationResponseError)) logFailure(error)
        return { begun }
      }
    },
  }
}

/**
 * Returns the URL to which Google sends the player back, under the origin at which their browser has opened the site.
 * Behind a proxy, the host sees HTTP, and only the game's own URL, in `redirect_uri`, tells whether it is HTTPS.
 */
function returnUrlOf(begun: URL): URL {
  const game = URL.parse(begun.searchParams.get('redirect_uri') ?? '')
  const isSecure = game?.protocol === 'https:' && game.host === begun.host
  return new URL(googleReturnPath, isSecure ? game.origin : begun.origin)
}

/** Never logs the request's URL, which contains a code. */
function logFailure(reason: unknown): void {
  const { message, error, code, cause } = reason as Error & { error?: string; code?: string }
  const detail = error ?? code ?? (cause as { code?: string } | undefined)?.code
  console.error(`A sign-in with Google failed: ${message} (${detail})`)
}
