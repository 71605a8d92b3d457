import { createHmac } from 'node:crypto'
import {
  AuthorizationResponseError,
  allowInsecureRequests,
  authorizationCodeGrant,
  buildAuthorizationUrl,
  type Configuration,
  calculatePKCECodeChallenge,
  customFetch,
  discovery,
  randomState,
} from 'openid-client'
import { fetchWithoutThread } from '../fetchWithoutThread.ts'
import type { GoogleAccount } from './accounts.ts'
import { googleReturnPath, openingQuery } from './signInUrls.ts'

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

/** What a browser remembers about its player's visits to Google. */
interface GoogleVisitor {
  /** Proves that a sign-in was begun in this browser. */
  key: string
  /** Whether the player has gone to Google and hasn't come back yet, signed in or not. */
  isAway: boolean
}

export interface GoogleSignIn {
  /** Sends a player to Google's list of accounts. Resolves with undefined if Google can't be reached. */
  begin(request: Request): Promise<Response | undefined>
  /** Resolves with what Google says about the player, or undefined if they have cancelled or the sign-in has failed. */
  finish(returned: URL, visitor: GoogleVisitor): Promise<GoogleAccount | undefined>
  /** Returns the cookie that `readVisitor` reads. */
  visitorCookie(visitor: GoogleVisitor, url: URL): string
}

/** Returns undefined if neither id nor secret is set. Players then sign in on the host's own page. */
export function createGoogleSignIn(
  client: GoogleClient = {},
  getSiteUrl: () => string,
): GoogleSignIn | undefined {
  const { id, secret, issuer = 'https://accounts.google.com' } = client
  if (!id && !secret) return undefined
  if (!id || !secret) throw new Error('Set both GOOGLE_CLIENT_ID and GOOGLE_CLIENT_SECRET, or neither.')

  let configuration: Promise<Configuration> | undefined

  /** Asks Google for its URLs at the first sign-in, so that the host doesn't need Google to start. */
  function configure(): Promise<Configuration> {
    configuration ??= discovery(new URL(issuer), id!, secret, undefined, {
      timeout: timeoutSeconds,
      [customFetch]: fetchWithoutThread,
      execute: issuer.startsWith('http:') ? [allowInsecureRequests] : [],
    }).catch((error) => {
      configuration = undefined
      throw error
    })
    return configuration
  }

  /**
   * Returns the URL to which Google sends the player back, under the origin at which their browser has opened the site.
   * If a proxy hides HTTPS, only the game's own URL, in `redirect_uri`, shows it. The host's own links contain just
   * its path, which belongs to the site's URL.
   */
  function returnUrlOf(url: URL): URL {
    const game = URL.parse(openingQuery(url).get('redirect_uri') ?? '', getSiteUrl())
    const isSecure = game?.protocol === 'https:' && game.host === url.host
    return new URL(googleReturnPath, isSecure ? game.origin : url.origin)
  }

  function visitorCookie({ key, isAway }: GoogleVisitor, url: URL): string {
    const secure = returnUrlOf(url).protocol === 'https:' ? '; Secure' : ''
    return `google=${key}${isAway ? '.away' : ''}; Path=/~oauth/; Max-Age=${visitSeconds}; HttpOnly; SameSite=Lax${secure}`
  }

  return {
    visitorCookie,

    async begin(request) {
      const url = new URL(request.url)
      const { key } = readVisitor(request) ?? { key: randomState() }
      const state = stateOf(url, key)
      try {
        const googleUrl = buildAuthorizationUrl(await configure(), {
          redirect_uri: returnUrlOf(url).href,
          scope: 'openid email',
          prompt: 'select_account',
          code_challenge: await calculatePKCECodeChallenge(sign(`verifier ${state}`, key)),
          code_challenge_method: 'S256',
          state,
          nonce: sign(`nonce ${state}`, key),
        })
        const headers = {
          Location: googleUrl.href,
          'Set-Cookie': visitorCookie({ key, isAway: true }, url),
          'Cache-Control': 'no-store',
        }
        return new Response(null, { status: 303, headers })
      } catch (error) {
        logFailure(error)
        return undefined
      }
    },

    async finish(returned, { key }) {
      const state = returned.searchParams.get('state') ?? ''
      const url = returnUrlOf(returned)
      url.search = returned.search
      try {
        const tokens = await authorizationCodeGrant(await configure(), url, {
          expectedState: state,
          expectedNonce: sign(`nonce ${state}`, key),
          pkceCodeVerifier: sign(`verifier ${state}`, key),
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

/**
 * Returns the `state` that comes back from Google with the player. It contains the query with which the game began the
 * sign-in, so any host can finish what another one has begun, and the browser's cookie stays small.
 */
function stateOf(url: URL, key: string): string {
  const text = Buffer.from(`${openingQuery(url)}`).toString('base64url')
  return `${text}.${sign(text, key)}`
}

/** Returns whether a player comes back from a sign-in that was begun in this browser. */
export function hasBegunVisit(returned: URL, { key }: GoogleVisitor): boolean {
  return returned.searchParams.get('state') === stateOf(returned, key)
}

/** Signs a text with a browser's key. Each purpose needs its own texts, so that no signature serves two. */
function sign(text: string, key: string): string {
  return createHmac('sha256', key).update(text).digest('base64url')
}

/** Returns undefined if this browser hasn't visited Google lately. */
export function readVisitor(request: Request): GoogleVisitor | undefined {
  const cookies = request.headers.get('cookie') ?? ''
  const [, key, away] = /(?:^|; )google=([\w-]+)(\.away)?/.exec(cookies) ?? []
  return key ? { key, isAway: away !== undefined } : undefined
}

/** Never logs the request's URL, which contains a code. */
function logFailure(reason: unknown): void {
  const { message, error, code, cause } = reason as Error & { error?: string; code?: string }
  const detail = error ?? code ?? (cause as { code?: string } | undefined)?.code
  console.error(`A sign-in with Google failed: ${message} (${detail})`)
}
