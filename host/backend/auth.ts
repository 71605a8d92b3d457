import * as z from 'zod/mini'
import { isOneOf } from '#game/model/rawData.ts'
import { type Lang, localizePath } from '#shell/languages.ts'
import { readText } from '../bodies.ts'
import { ConcurrencyLimiter } from '../concurrencyLimiter.ts'
import { parseJson } from '../json.ts'
import { Busy, json, notFound, Refusal } from '../responses.ts'
import { networkOf } from '../visitor.ts'
import {
  changePassword,
  endSessions,
  redeemRecovery,
  renewSession,
  resetPassword,
  type Session,
  sessionUser,
  signIn,
  signInWithGoogle,
  signOutScopes,
  signUp,
  startRecovery,
  type User,
} from './accounts.ts'
import { Attempts } from './attempts.ts'
import type { Database } from './database.ts'
import { type GoogleSignIn, googleReturnPath } from './googleSignIn.ts'
import type { DeliverResetLink } from './resetLinks.ts'
import {
  createButton,
  googleOutcomes,
  handOverPage,
  languageOf,
  newPasswordPage,
  newPasswordPath,
  type Outcome,
  pathToReturnTo,
  recoverPage,
  recoverPath,
  resetPage,
  returnPage,
  signInPage,
  signInPath,
} from './signInPage.ts'
import { type CallerOptions, isSignedIn, type SignedInCaller, type Tokens, tokenSeconds } from './tokens.ts'

/**
 * The path of the panel's reset links. The service worker doesn't cache URLs below `/~oauth`, and these contain a
 * token.
 */
const resetPath = '/~oauth/reset'
const minPasswordLength = 8
const emailText = z.string().check(z.maxLength(254))
const passwordText = z.string().check(z.maxLength(1000))
const SignInForm = z.object({
  email: z.email().check(z.maxLength(254)),
  password: passwordText.check(z.minLength(minPasswordLength)),
})
const RecoverForm = z.pick(SignInForm, { email: true })
const NewPasswordForm = z.pick(SignInForm, { password: true })
/**
 * Limits per IP address within ten minutes: sign-in attempts for one account, and requests overall. The total is high
 * because a school's 200 pupils may all sign in at the same time.
 */
const guessesPerAccount = 10
const requestsPerAddress = 300
/** How many of one visitor's password checks may run at the same time, and how many more may wait. */
const passwordCheckLimits = { concurrent: 2, waiting: 100 }

interface AuthOptions {
  database: Database
  tokens: Tokens
  /** The site's URL. Reset links point to it, never to a host name taken from a request. */
  getSiteUrl: () => string
  deliverResetLink: DeliverResetLink
  /** Whether reset links arrive by e-mail, so that players can ask for one. */
  sendsMail: boolean
  /** Without it, players sign in on the host's own page. */
  google?: GoogleSignIn
}

/** Handles accounts the way the backend's client expects: password sign-in, sessions and forgotten passwords. */
export function createAuth(options: AuthOptions) {
  const { database, tokens, getSiteUrl, deliverResetLink, sendsMail, google } = options
  const attempts = new Attempts()
  const limiter = new ConcurrencyLimiter({ ...passwordCheckLimits, refuse: () => new Busy() })
  const accounts = database.admin

  return async function handleAuth(request: Request & { ip?: string }): Promise<Response> {
    const url = new URL(request.url)
    const visitor = networkOf(request.ip)
    const isPost = request.method === 'POST'
    if (url.pathname === signInPath) return isPost ? signInByForm() : beginSignIn()
    if (google && url.pathname === googleReturnPath) return returnFromGoogle(google)
    if (url.pathname === recoverPath && sendsMail) return isPost ? recoverByForm() : recoverPage(request)
    if (url.pathname === newPasswordPath) return isPost ? resetByForm() : newPasswordPage(request)
    if (url.pathname === resetPath) return isPost ? followResetLink() : resetPage()
    switch (`${request.method} ${url.pathname.slice('/auth/v1/'.length)}`) {
      case 'POST token':
        return url.searchParams.get('grant_type') === 'refresh_token' ? refresh() : signInWithPassword()
      case 'GET user':
        return json(describeUser((await requireSignedIn()).user))
      case 'PUT user':
        return update()
      case 'POST logout':
        return signOut()
      case 'POST recover':
        return recover()
      default:
        return notFound()
    }

    async function signInWithPassword() {
      const { email, password } = await read(request, z.object({ email: emailText, password: passwordText }))
      const session = await guarded(email, () => signIn(accounts, email, password))
      if (!session) throw refusal(400, 'invalid_credentials', 'Invalid login credentials')
      return json(await describeSession(session))
    }

    function showSignIn(outcome?: Outcome, email?: string) {
      return signInPage(request, { outcome, email, hasGoogle: Boolean(google), canRecover: sendsMail })
    }

    /** Sends players to Google, if the site is registered there and they don't ask for the host's own page. */
    async function beginSignIn() {
      const outcome = googleOutcomes.find((known) => known === url.searchParams.get('outcome'))
      if (!google || url.searchParams.get('provider') === 'email') return showSignIn(outcome)
      return (await google.begin(url)) ?? showSignIn('unfinished')
    }

    /** Signs in a player who comes back from Google. Otherwise leads to the host's own page, which says why not. */
    async function returnFromGoogle({ finish }: GoogleSignIn) {
      if (!attempts.allow(visitor, requestsPerAddress)) throw tooMany()
      const { begun, player } = await finish(request)
      const session = player ? await signInWithGoogle(accounts, player) : 'unfinished'
      if (typeof session === 'string') {
        begun.searchParams.set('provider', 'email')
        begun.searchParams.set('outcome', session)
        return redirect(begun.pathname + begun.search)
      }
      await accounts.flush?.()
      return openGame(session, begun)
    }

    /** Signs players in or creates their account, and sends them back to the game with their session. */
    async function signInByForm() {
      // Refuses forms submitted from other sites, which could sign visitors in to an attacker's account.
      if (!isSameOrigin(request)) return showSignIn('elsewhere')
      const form = new URLSearchParams(await readText(request))
      const email = form.get('email') ?? ''
      const { data } = SignInForm.safeParse(Object.fromEntries(form))
      const isNew = form.has(createButton)
      let session: Session | undefined
      try {
        session =
          data &&
          (await guarded(
            data.email,
            async () =>
              (isNew && (await signUp(accounts, data.email, data.password))) ||
              // If the account exists, opens it: after a double click, the other request may have just created it.
              signIn(accounts, data.email, data.password),
          ))
      } catch (error) {
        return showSignIn(outcomeOf(error), email)
      }
      if (!session) return showSignIn(data && isNew ? 'taken' : 'wrong', email)
      return openGame(session, url, form.get('state'))
    }

    /**
     * Sends a player back to the page where they began to sign in, with their session. `begun` is the URL with which
     * that page opened the sign-in. The page recognises the session by the `state`, which the form may have replaced.
     */
    async function openGame(session: Session, begun: URL, newState: string | null = null) {
      const query = begun.searchParams
      const state = newState ?? query.get('state')
      const issued = { ...(await describeTokens(session)), ...(state && { state }) }
      if (query.get('response_mode') === 'web_message') return handOverPage(issued)
      return returnPage(pathToReturnTo(query.get('redirect_uri'), begun.host), issued)
    }

    /** Sends players a link to set a new password. */
    async function recoverByForm() {
      const { data } = RecoverForm.safeParse(Object.fromEntries(new URLSearchParams(await readText(request))))
      try {
        if (data) await sendResetLink(data.email, languageOf(request), newPasswordPath)
        return recoverPage(request, 'sent')
      } catch (error) {
        return recoverPage(request, outcomeOf(error))
      }
    }

    /** Sets a player's new password, and sends them back to the game, signed in. */
    async function resetByForm() {
      const form = new URLSearchParams(await readText(request))
      const { data } = NewPasswordForm.safeParse(Object.fromEntries(form))
      const token = url.searchParams.get('token') ?? ''
      try {
        limit(`reset ${visitor}`, guessesPerAccount)
        const session = data && (await inTurn(() => resetPassword(accounts, token, data.password)))
        if (!session) return newPasswordPage(request, 'expired')
        const game = new URL(localizePath('/jogo', languageOf(request)), url)
        return openGame(
          session,
          new URL(`?${new URLSearchParams({ redirect_uri: game.href })}`, url),
          form.get('state'),
        )
      } catch (error) {
        return newPasswordPage(request, outcomeOf(error))
      }
    }

    /** Limits how often somebody can guess an account's password. */
    async function guarded(email: string, enter: () => Promise<Session | undefined>) {
      const guess = `${visitor} ${email.toLowerCase()}`
      limit(guess, guessesPerAccount)
      const session = await inTurn(enter)
      if (session) attempts.forget(guess)
      return session
    }

    async function inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
      const leave = await limiter.enter(visitor, request.signal)
      try {
        return await work()
      } finally {
        leave()
      }
    }

    async function refresh() {
      const { refresh_token } = await read(request, z.object({ refresh_token: z.string() }))
      const session = await renewSession(accounts, refresh_token, tokens.following(refresh_token))
      if (!session)
        throw refusal(400, 'refresh_token_not_found', 'Invalid Refresh Token: Refresh Token Not Found')
      return json(await describeSession(session))
    }

    async function update() {
      const { caller } = await requireSignedIn()
      const change = await read(
        request,
        z.object({ password: passwordText, current_password: z.optional(passwordText) }),
      )
      if (change.password.length < minPasswordLength) {
        throw refusal(422, 'weak_password', `Password should be at least ${minPasswordLength} characters`)
      }
      limit(caller.userId, guessesPerAccount)
      const { password, current_password = '' } = change
      if (!(await inTurn(() => changePassword(accounts, caller, password, current_password)))) {
        throw refusal(400, 'invalid_credentials', 'The current password is wrong')
      }
      attempts.forget(caller.userId)
      return json(describeUser((await requireSignedIn()).user))
    }

    async function signOut() {
      const scope = url.searchParams.get('scope') ?? 'global'
      if (!isOneOf(signOutScopes, scope)) throw refusal(400, 'validation_failed', 'Unknown scope')
      // Accepts expired tokens too, because offline sign-outs are reported later.
      const { caller } = await requireSignedIn({ evenExpired: true })
      await endSessions(accounts, caller, scope)
      return new Response(null, { status: 204 })
    }

    async function recover() {
      const { email } = await read(request, z.object({ email: emailText }))
      // Only the panel calls this, and it is only in Portuguese.
      await sendResetLink(email, 'pt', resetPath, {
        redirect_to: pathOf(url.searchParams.get('redirect_to')),
      })
      return json({})
    }

    /**
     * Sends the owner of an account a link to set a new password. Does nothing if there is no account: the caller
     * responds the same way, so that nobody learns which e-mail addresses have one.
     */
    async function sendResetLink(email: string, lang: Lang, path: string, query?: { redirect_to: string }) {
      limit(`recover ${visitor}`, guessesPerAccount)
      const token = await startRecovery(accounts, email)
      if (!token) return
      const link = new URL(path, getSiteUrl())
      link.search = String(new URLSearchParams({ token, ...query }))
      // Sends it to the account's own address, which is in lower case. The typed one may belong to somebody else: a few
      // foreign letters turn into Latin ones in lower case, such as the Kelvin sign into "k".
      deliverResetLink(email.toLowerCase(), link.href, lang)
    }

    async function followResetLink() {
      const session = await redeemRecovery(accounts, url.searchParams.get('token') ?? '')
      // Opens only a path, so the browser stays on the host name under which it opened the link.
      const path = pathOf(url.searchParams.get('redirect_to'))
      if (session) return returnPage(path, { ...(await describeTokens(session)), type: 'recovery' })
      const problem = {
        error: 'access_denied',
        error_code: 'otp_expired',
        error_description: 'Email link is invalid or has expired',
      }
      // Only the page itself can read the fragment.
      return redirect(`${path}#${new URLSearchParams(problem)}`)
    }

    async function requireSignedIn(options?: CallerOptions): Promise<{ caller: SignedInCaller; user: User }> {
      const caller = await tokens.callerOf(request, options).catch(() => {
        throw refusal(403, 'bad_jwt', 'invalid JWT')
      })
      if (!isSignedIn(caller)) throw refusal(401, 'no_authorization', 'This endpoint requires a Bearer token')
      const user = await sessionUser(accounts, caller)
      if (!user)
        throw refusal(403, 'session_not_found', 'Session from session_id claim in JWT does not exist')
      return { caller, user }
    }

    function limit(key: string, max: number) {
      if (!attempts.allow(visitor, requestsPerAddress) || !attempts.allow(key, max)) {
        throw tooMany()
      }
    }
  }

  async function describeSession(session: Session) {
    return { ...(await describeTokens(session)), user: describeUser(session.user) }
  }

  async function describeTokens({ id, user, refreshToken }: Session) {
    return {
      access_token: await tokens.sign(user.id, id, user.email),
      refresh_token: refreshToken,
      token_type: 'bearer',
      expires_in: tokenSeconds,
      expires_at: Math.floor(Date.now() / 1000) + tokenSeconds,
    }
  }
}

/** Whether the warning about a proxy that hides the host name has been printed. */
let hasNotedHost = false

/**
 * Returns false if the browser's headers say that another site sent the form. Clients other than browsers send no such
 * headers.
 */
function isSameOrigin(request: Request): boolean {
  const site = request.headers.get('sec-fetch-site')
  if (site) return site === 'same-origin' || site === 'none'
  // Without HTTPS, browsers don't send `Sec-Fetch-Site`, so compare the form's origin.
  const origin = request.headers.get('origin')
  if (origin === null || URL.parse(origin)?.host === new URL(request.url).host) return true
  if (!hasNotedHost) {
    hasNotedHost = true
    console.warn(
      'A sign-in was refused: the form came from another host name than the one it was sent to. If there is a proxy in front, it must pass on the "Host" header.',
    )
  }
  return false
}

/**
 * Returns what a form's page shows if the host refuses the form for now. Visitors see that response in the browser, so
 * it can't be JSON.
 */
function outcomeOf(error: unknown): Outcome {
  if (error instanceof Busy) return 'busy'
  if (error instanceof Refusal && error.status === 429) return 'tooMany'
  throw error
}

function redirect(path: string): Response {
  return new Response(null, { status: 303, headers: { Location: path, 'Cache-Control': 'no-store' } })
}

function describeUser({ provider, ...user }: User) {
  return {
    ...user,
    aud: 'authenticated',
    role: 'authenticated',
    email_confirmed_at: user.created_at,
    app_metadata: { provider, providers: [provider] },
    user_metadata: {},
    identities: [],
  }
}

async function read<Schema extends z.ZodMiniType>(
  request: Request,
  schema: Schema,
): Promise<z.output<Schema>> {
  const text = await readText(request)
  try {
    return schema.parse(parseJson(text))
  } catch {
    throw refusal(400, 'validation_failed', 'A field is missing or too long')
  }
}

function tooMany(): Refusal {
  return refusal(429, 'over_request_rate_limit', 'Request rate limit reached')
}

function refusal(status: number, code: string, message: string): Refusal {
  return new Refusal(status, { code: status, error_code: code, msg: message })
}

/** Returns only the path of the URL, so that a reset link can't lead to another site. */
function pathOf(url: string | null): string {
  const path = URL.parse(url ?? '', 'http://localhost')?.pathname ?? '/'
  return /^\/(?![/\\])/.test(path) ? path : '/'
}
