import { randomUUID } from 'node:crypto'
import * as z from 'zod/mini'
import { readText } from '../bodies.ts'
import { Refusal } from '../responses.ts'
import { networkOf } from '../visitor.ts'
import { type AccountGate, emailText, passwordText, type VisitorRequest } from './accountGate.ts'
import {
  readRecovery,
  redeemRecovery,
  resetPassword,
  type Session,
  signIn,
  signInWithGoogle,
  signUp,
} from './accounts.ts'
import { type GoogleSignIn, hasBegunVisit, readVisitor } from './googleSignIn.ts'
import { minPasswordLength } from './passwords.ts'
import { handOverPage, resetPage, returnPage } from './returnPages.ts'
import {
  completeEmail,
  createFieldName,
  googleParameter,
  messageParameter,
  newPasswordPage,
  recoverPage,
  signInPage,
} from './signInPages.ts'
import { type Message, type SignInProblem, signInProblems } from './signInTexts.ts'
import {
  gameQuery,
  googleReturnPath,
  isForApp,
  languageOf,
  newPasswordPath,
  openingQuery,
  panelPasswordPath,
  pathToReturnTo,
  recoverPath,
  resetPath,
  signInPath,
} from './signInUrls.ts'

const SignInForm = z.object({
  // The same addresses as in the browser.
  email: z.email({ pattern: z.regexes.html5Email }).check(z.maxLength(254), z.regex(completeEmail)),
  password: passwordText.check(z.minLength(minPasswordLength)),
})
const RecoverForm = z.pick(SignInForm, { email: true })
/** Accepts any address, because it belongs to an existing account. Forms that were open during an update lack it. */
const NewPasswordForm = z.extend(SignInForm, { email: z._default(emailText, '') })

interface SignInOptions {
  /** Whether reset links arrive by e-mail, so that players can ask for one. */
  sendsMail: boolean
  /** Without it, players sign in on the host's own page. */
  google?: GoogleSignIn
}

/**
 * Handles the pages on which players sign in, and the links that set a new password. A refusal becomes a page too, in
 * `handleSafely`.
 */
export function createSignIn(gate: AccountGate, { sendsMail, google }: SignInOptions) {
  const { accounts } = gate

  return async function handleSignIn(request: VisitorRequest): Promise<Response> {
    const url = new URL(request.url)
    const query = openingQuery(url)
    const isPost = request.method === 'POST'
    // Forms of other sites could sign visitors in to an attacker's account, or use up their attempts.
    if (isPost && !isSameOrigin(request))
      throw new Refusal(403, { message: 'The form came from another site' })
    switch (url.pathname) {
      case signInPath:
        return isPost ? signInByForm() : beginSignIn()
      case googleReturnPath:
        return google ? returnFromGoogle(google) : askAgain('unfinished', query)
      case recoverPath:
        if (!sendsMail) return askAgain('missing', query)
        return isPost ? recoverByForm() : recoverPage(request)
      case newPasswordPath:
        return isPost ? resetByForm() : showNewPassword()
      case resetPath:
        return isPost ? followResetLink() : resetPage()
      default:
        return askAgain('missing', query)
    }

    function showSignIn(message?: Message, email?: string) {
      return signInPage(request, { message, email, hasGoogle: Boolean(google), canRecover: sendsMail })
    }

    /**
     * Sends players to Google if the site is registered there. If they have just come back from there without signing
     * in, they may have no Google account, so the host's own page lets them choose.
     */
    async function beginSignIn() {
      const message = signInProblems.find((known) => known === url.searchParams.get(messageParameter))
      if (!google || url.searchParams.has(messageParameter)) return showSignIn(message)
      const wantsGoogle = url.searchParams.has(googleParameter) || !readVisitor(request)?.isAway
      return (wantsGoogle && (await google.begin(request))) || showSignIn('unfinished')
    }

    /** Signs in a player who comes back from Google. Otherwise leads to the host's own page, which says why not. */
    async function returnFromGoogle({ finish, visitorCookie }: GoogleSignIn) {
      const visitor = readVisitor(request)
      // It was begun in another browser, or too long ago.
      if (!visitor || !hasBegunVisit(url, visitor)) return askAgain('unfinished', query)
      gate.limit(request)
      const player = await finish(url, visitor)
      const session = player ? await signInWithGoogle(accounts, player) : 'unfinished'
      const response = typeof session === 'string' ? askAgain(session, query) : await openGame(session)
      // The key stays: players may go back to Google's list, and choose another account.
      response.headers.append('Set-Cookie', visitorCookie({ ...visitor, isAway: false }, url))
      await accounts.flush?.()
      return response
    }

    /** Signs players in or creates their account, and sends them back to the game with their session. */
    async function signInByForm() {
      const form = await readForm()
      const email = form.get('email') ?? ''
      const { data } = SignInForm.safeParse(Object.fromEntries(form))
      const isNew = form.has(createFieldName)
      const session = data && (await openAccount(data, isNew))
      if (!session) return showSignIn(data && isNew ? 'taken' : 'wrong', email)
      return openGame(session)
    }

    /** Opens an account with its password. Creates it first if `isNew` is true and there is none. */
    function openAccount({ email, password }: z.output<typeof NewPasswordForm>, isNew = false) {
      return gate.checkPassword(
        request,
        `${networkOf(request.ip)} ${email.toLowerCase()}`,
        async () =>
          (isNew && (await signUp(accounts, email, password))) ||
          // If the account exists, opens it: after a double click, the other request may have just created it.
          signIn(accounts, email, password),
      )
    }

    /** Sends a player back to the page where they began to sign in, with their session. */
    async function openGame(session: Session) {
      const tokens = await gate.describeTokens(session)
      if (query.get('response_mode') === 'web_message') return handOverPage(tokens)
      const path = pathToReturnTo(query, url.host)
      // The browser passes the app's session on, and only uses it itself if it has begun the sign-in.
      if (isForApp(query)) return returnPage(path, { ...tokens, state: query.get('state') ?? '' })
      // Doesn't use the query's `state`: a link could contain one together with its sender's session, which the game
      // would then accept instead.
      return returnPage(path, tokens, randomUUID())
    }

    /** Sends players a link to set a new password. */
    async function recoverByForm() {
      const form = await readForm()
      const { data } = RecoverForm.safeParse(Object.fromEntries(form))
      const lang = languageOf(request)
      if (data)
        await gate.sendResetLink(request, data.email, { lang, path: newPasswordPath, ...gameQuery(lang) })
      return recoverPage(request, 'sent', form.get('email') ?? '')
    }

    async function showNewPassword() {
      const email = await readRecovery(accounts, url.searchParams.get('token') ?? '')
      return email ? newPasswordPage(request, email) : recoverPage(request, 'expired')
    }

    /** Sets a player's new password, and sends them back to the game, signed in. */
    async function resetByForm() {
      const { data } = NewPasswordForm.safeParse(Object.fromEntries(await readForm()))
      const session =
        data &&
        ((await setPassword(data.password)) ||
          // After a double click or a lost response, the link has already set this password.
          (await openAccount(data)))
      return session ? openGame(session) : showNewPassword()
    }

    /** Sets a new password if the link is valid. */
    async function setPassword(password: string) {
      const token = url.searchParams.get('token') ?? ''
      const email = await readRecovery(accounts, token)
      return (
        email && gate.checkPassword(request, `reset ${email}`, () => resetPassword(accounts, token, password))
      )
    }

    async function followResetLink() {
      const session = await redeemRecovery(accounts, url.searchParams.get('token') ?? '')
      if (session)
        return returnPage(panelPasswordPath, { ...(await gate.describeTokens(session)), type: 'recovery' })
      const problem = {
        error: 'access_denied',
        error_code: 'otp_expired',
        error_description: 'Email link is invalid or has expired',
      }
      // Only the page itself can read the fragment.
      return redirect(`${panelPasswordPath}#${new URLSearchParams(problem)}`)
    }

    async function readForm() {
      return new URLSearchParams(await readText(request))
    }
  }
}

/** Redirects to the host's own sign-in page, with a message and the query with which the game began the sign-in. */
function askAgain(message: SignInProblem, query: URLSearchParams): Response {
  const wanted = new URLSearchParams(query)
  wanted.set(messageParameter, message)
  return redirect(`${signInPath}?${wanted}`)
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

function redirect(path: string): Response {
  return new Response(null, { status: 303, headers: { Location: path, 'Cache-Control': 'no-store' } })
}
