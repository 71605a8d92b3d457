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
import { type Session, signInWithGoogle } from './accounts.ts'
import type { Engine } from './database.ts'
import { googlePage } from './googlePage.ts'
import { pathToReturnTo, signInPage, signInPath } from './signInPage.ts'

/** The path to which Google sends players back. The site's owner registers it with Google. */
export const googleReturnPath = '/~oauth/google'

/** Query parameter that opens the host's own sign-in page, for accounts that need their password. */
const passwordParameter = 'needs_password'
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
  /** Sends a player to Google's list of accounts. */
  begin(request: Request): Promise<Response>
  /** Signs in a player whom Google has sent back. `openGame` receives the URL with which the sign-in began. */
  finish(
    request: Request,
    accounts: Engine,
    openGame: (session: Session, begun: URL) => Promise<Response>,
  ): Promise<Response>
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
    async begin(request) {
      const begun = new URL(request.url)
      if (begun.searchParams.has(passwordParameter))
        return signInPage(request, { reason: 'needsPassword', email: '' })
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
        const saved = new URLSearchParams({ nonce, verifier, search: begun.search })
        const secure = returnUrl.protocol === 'https:' ? '; Secure' : ''
        return redirect(googleUrl.href, cookie(state, `${saved}`, signInSeconds) + secure)
      } catch (error) {
        return explainFailure(request, begun, error)
      }
    },

    async finish(request, accounts, openGame) {
      const url = new URL(request.url)
      const state = url.searchParams.get('state') ?? ''
      const saved = readCookie(request, state)
      if (!saved) return googlePage(request, 'unfinished')
      const { nonce, verifier, search } = Object.fromEntries(new URLSearchParams(saved))
      const begun = new URL(signInPath + search, url)
      const response = await enter()
      response.headers.append('Set-Cookie', cookie(state, '', 0))
      return response

      async function enter(): Promise<Response> {
        const player = await askGoogle().catch((error) => explainFailure(request, begun, error))
        if (player instanceof Response) return player
        const session = await signInWithGoogle(accounts, player)
        if (session === 'unverified') return googlePage(request, 'unverified', gamePathOf(begun))
        if (session === 'needsPassword') {
          begun.searchParams.set(passwordParameter, '1')
          return redirect(begun.pathname + begun.search)
        }
        await accounts.written?.()
        return openGame(session, begun)
      }

      async function askGoogle() {
        const returnUrl = returnUrlOf(begun)
        returnUrl.search = url.search
        const tokens = await authorizationCodeGrant(await configure(), returnUrl, {
          expectedState: state,
          expectedNonce: nonce,
          pkceCodeVerifier: verifier,
        })
        const { sub, email, email_verified } = tokens.claims()!
        return { id: sub, email: String(email), isVerified: email_verified === true }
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

function gamePathOf(begun: URL): string {
  return pathToReturnTo(begun.searchParams.get('redirect_uri'), begun.host)
}

/** Logs why a sign-in failed, unless the player has cancelled it. Never logs the request's URL, which has a code. */
function explainFailure(request: Request, begun: URL, reason: unknown): Response {
  if (!(reason instanceof AuthorizationResponseError)) {
    const { message, error, code, cause } = reason as Error & { error?: string; code?: string }
    const detail = error ?? code ?? (cause as { code?: string } | undefined)?.code
    console.error(`A sign-in with Google failed: ${message} (${detail})`)
  }
  return googlePage(request, 'unfinished', gamePathOf(begun))
}

/**
 * Returns a cookie that keeps what a sign-in needs when the player comes back. Each sign-in has its own, so two tabs can
 * sign in at the same time. Any host can finish what another one has begun.
 */
function cookie(state: string, value: string, seconds: number): string {
  return `google-${state}=${value}; Path=/~oauth/; Max-Age=${seconds}; HttpOnly; SameSite=Lax`
}

function readCookie(request: Request, state: string): string | undefined {
  const start = `google-${state}=`
  const cookies = request.headers.get('cookie')?.split('; ')
  return cookies?.find((text) => text.startsWith(start))?.slice(start.length)
}

function redirect(url: string, newCookie?: string): Response {
  const headers = new Headers({ Location: url, 'Cache-Control': 'no-store' })
  if (newCookie) headers.set('Set-Cookie', newCookie)
  return new Response(null, { status: 303, headers })
}
