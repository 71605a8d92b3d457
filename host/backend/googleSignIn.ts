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
import { googleReturnPath } from './signInUrls.ts'

/** How long to wait for each response from Google. */
const timeoutSeconds = 5
/** How long players may take to choose a Google account, or to create one. */
const visitSeconds = 30 * 60

/** The id and the secret with which Google has registered the site. */
export interface GoogleClient {
  id?: string
  secret?: string
  /** The server that takes Google's place in tests. */
  issuer?: string
}

/** A player's visit to Google's list of accounts. */
interface GoogleVisit {
  state: string
  /** The query with which the game began the sign-in. */
  query: URLSearchParams
  nonce: string
  verifier: string
  /** Whether the player has come back from Google, signed in or not. */
  hasReturned: boolean
}

export interface GoogleSignIn {
  /** Sends a player to Google's list of accounts. Resolves with undefined if Google can't be reached. */
  begin(url: URL): Promise<Response | undefined>
  /** Resolves with what Google says about the player, or undefined if they have cancelled or the sign-in has failed. */
  finish(visit: GoogleVisit, returned: URL): Promise<GoogleAccount | undefined>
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
    async begin(url) {
      const visit = {
        state: randomState(),
        query: url.searchParams,
        nonce: randomNonce(),
        verifier: randomPKCECodeVerifier(),
        hasReturned: false,
      }
      try {
        const googleUrl = buildAuthorizationUrl(await configure(), {
          redirect_uri: returnUrlOf(url, visit).href,
          scope: 'openid email',
          prompt: 'select_account',
          code_challenge: await calculatePKCECodeChallenge(visit.verifier),
          code_challenge_method: 'S256',
          state: visit.state,
          nonce: visit.nonce,
        })
        const headers = {
          Location: googleUrl.href,
          'Set-Cookie': visitCookie(visit, url),
          'Cache-Control': 'no-store',
        }
        return new Response(null, { status: 303, headers })
      } catch (error) {
        logFailure(error)
        return undefined
      }
    },

    async finish(visit, returned) {
      const url = returnUrlOf(returned, visit)
      url.search = returned.search
      try {
        const tokens = await authorizationCodeGrant(await configure(), url, {
          expectedState: visit.state,
          expectedNonce: visit.nonce,
          pkceCodeVerifier: visit.verifier,
        })
        const { sub, email, email_verified, hd } = tokens.claims()!
        return {
          id: sub,
          email: String(email),
          isVerified: email_verified === true,
          // `hd` is the domain of an organisation whose mail Google runs.
          isMailboxOfGoogle: hd !== undefined || /@gmail\.com$/i.test(String(email)),
        }
      } catch (error) {
        if (!(error instanceof AuthorizationResponseError)) logFailure(error)
        return undefined
      }
    },
  }
}

const cookiePrefix = 'google-'

/**
 * Returns a cookie that keeps what is needed when the player comes back. Each visit has its own, so two tabs can sign in
 * at the same time, and any host can finish what another one has begun.
 */
export function visitCookie({ state, hasReturned, ...visit }: GoogleVisit, url: URL): string {
  const value = new URLSearchParams({
    ...visit,
    query: `${visit.query}`,
    ...(hasReturned && { hasReturned: '' }),
  })
  const secure = returnUrlOf(url, visit).protocol === 'https:' ? '; Secure' : ''
  return `${cookiePrefix}${state}=${value}; Path=/~oauth/; Max-Age=${visitSeconds}; HttpOnly; SameSite=Lax${secure}`
}

/** Returns this browser's latest visits to Google. */
export function readVisits(request: Request): GoogleVisit[] {
  const cookies = request.headers.get('cookie')?.split('; ') ?? []
  return cookies
    .filter((cookie) => cookie.startsWith(cookiePrefix))
    .map((cookie) => {
      const end = cookie.indexOf('=')
      const value = new URLSearchParams(cookie.slice(end + 1))
      return {
        state: cookie.slice(cookiePrefix.length, end),
        query: new URLSearchParams(value.get('query') ?? ''),
        nonce: value.get('nonce') ?? '',
        verifier: value.get('verifier') ?? '',
        hasReturned: value.has('hasReturned'),
      }
    })
}

/**
 * Returns the URL to which Google sends the player back, under the origin at which their browser has opened the site.
 * If a proxy hides HTTPS, only the game's own URL, in `redirect_uri`, tells about it.
 */
function returnUrlOf({ host, origin }: URL, { query }: Pick<GoogleVisit, 'query'>): URL {
  const game = URL.parse(query.get('redirect_uri') ?? '')
  const isSecure = game?.protocol === 'https:' && game.host === host
  return new URL(googleReturnPath, isSecure ? game.origin : origin)
}

/** Never logs the request's URL, which contains a code. */
function logFailure(reason: unknown): void {
  const { message, error, code, cause } = reason as Error & { error?: string; code?: string }
  const detail = error ?? code ?? (cause as { code?: string } | undefined)?.code
  console.error(`A sign-in with Google failed: ${message} (${detail})`)
}
