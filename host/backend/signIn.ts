import * as z from 'zod/mini'
import { localizePath } from '#shell/languages.ts'
import { readText } from '../bodies.ts'
import { Busy, notFound, Refusal } from '../responses.ts'
import { networkOf } from '../visitor.ts'
import { type AccountGate, minPasswordLength, passwordText, type VisitorRequest } from './accountGate.ts'
import {
  readRecovery,
  redeemRecovery,
  resetPassword,
  type Session,
  signIn,
  signInWithGoogle,
  signUp,
} from './accounts.ts'
import { type GoogleSignIn, googleReturnPath, pendingCookie, pendingSignIns } from './googleSignIn.ts'
import {
  createButton,
  googleOutcomes,
  googleParameter,
  handOverPage,
  languageOf,
  newPasswordPage,
  newPasswordPath,
  type Outcome,
  pathOf,
  pathToReturnTo,
  recoverPage,
  recoverPath,
  resetPage,
  resetPath,
  returnPage,
  signInPage,
  signInPath,
} from './signInPage.ts'

const SignInForm = z.object({
  email: z.email().check(z.maxLength(254)),
  password: passwordText.check(z.minLength(minPasswordLength)),
})
const RecoverForm = z.pick(SignInForm, { email: true })
const NewPasswordForm = z.pick(SignInForm, { password: true })

interface SignInOptions {
  /** Whether reset links arrive by e-mail, so that players can ask for one. */
  sendsMail: boolean
  /** Without it, players sign in on the host's own page. */
  google?: GoogleSignIn
}

/** Handles the pages on which players sign in, and the links that set a new password. */
export function createSignIn(gate: AccountGate, { sendsMail, google }: SignInOptions) {
  const { accounts } = gate

  return async function handleSignIn(request: VisitorRequest): Promise<Response> {
    const url = new URL(request.url)
    const isPost = request.method === 'POST'
    switch (url.pathname) {
      case signInPath:
        return isPost ? signInByForm() : beginSignIn()
      case googleReturnPath:
        return google ? returnFromGoogle(google) : notFound()
      case recoverPath:
        if (!sendsMail) return notFound()
        return isPost ? recoverByForm() : recoverPage(request)
      case newPasswordPath:
        return isPost ? resetByForm() : showNewPassword()
      case resetPath:
        return isPost ? followResetLink() : resetPage()
      default:
        return notFound()
    }

    function showSignIn(outcome?: Outcome, email?: string) {
      return signInPage(request, { outcome, email, hasGoogle: Boolean(google), canRecover: sendsMail })
    }

    /**
     * Sends players to Google if the site is registered there. If they have just come back from there without signing
     * in, they may have no Google account, so the host's own page lets them choose.
     */
    async function beginSignIn() {
      const outcome = googleOutcomes.find((known) => known === url.searchParams.get('outcome'))
      if (!google || outcome) return showSignIn(outcome)
      const wantsGoogle = url.searchParams.has(googleParameter) || pendingSignIns(request).length === 0
      return (wantsGoogle && (await google.begin(url))) || showSignIn('unfinished')
    }

    /** Signs in a player who comes back from Google. Otherwise leads to the host's own page, which says why not. */
    async function returnFromGoogle({ finish }: GoogleSignIn) {
      const pending = pendingSignIns(request).find(({ state }) => state === url.searchParams.get('state'))
      // It was begun in another browser, or too long ago.
      if (!pending) return redirect(`${signInPath}?outcome=unfinished`)
      const session = await enter().catch(outcomeOf)
      const response =
        typeof session === 'string'
          ? redirect(`${signInPath}?${pending.query}&outcome=${session}`)
          : await openGame(session, pending.query)
      response.headers.append('Set-Cookie', pendingCookie(pending, 0))
      return response

      async function enter() {
        gate.limit(request)
        const player = await finish(pending!, url)
        const session = player ? await signInWithGoogle(accounts, player) : 'unfinished'
        await accounts.flush?.()
        return session
      }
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
          (await gate.checkPassword(
            request,
            `${networkOf(request.ip)} ${data.email.toLowerCase()}`,
            async () =>
              (isNew && (await signUp(accounts, data.email, data.password))) ||
              // If the account exists, opens it: after a double click, the other request may have just created it.
              signIn(accounts, data.email, data.password),
          ))
      } catch (error) {
        return showSignIn(outcomeOf(error), email)
      }
      if (!session) return showSignIn(data && isNew ? 'taken' : 'wrong', email)
      return openGame(session, url.searchParams, form.get('state'))
    }

    /**
     * Sends a player back to the page where they began to sign in, with their session. `query` is the one with which
     * that page opened the sign-in. The page recognises the session by the `state`, which the form may have replaced.
     */
    async function openGame(session: Session, query: URLSearchParams, newState: string | null = null) {
      const state = newState ?? query.get('state')
      const issued = { ...(await gate.describeTokens(session)), ...(state && { state }) }
      if (query.get('response_mode') === 'web_message') return handOverPage(issued)
      return returnPage(pathToReturnTo(query.get('redirect_uri'), url.host), issued)
    }

    /** Sends players a link to set a new password. */
    async function recoverByForm() {
      const { data } = RecoverForm.safeParse(Object.fromEntries(new URLSearchParams(await readText(request))))
      try {
        const lang = languageOf(request)
        if (data) await gate.sendResetLink(request, data.email, { lang, path: newPasswordPath })
        return recoverPage(request, 'sent')
      } catch (error) {
        return recoverPage(request, outcomeOf(error))
      }
    }

    async function showNewPassword(outcome?: Outcome) {
      const email = await readRecovery(accounts, url.searchParams.get('token') ?? '')
      return newPasswordPage(request, { email, outcome: email ? outcome : 'expired', canRecover: sendsMail })
    }

    /** Sets a player's new password, and sends them back to the game, signed in. */
    async function resetByForm() {
      const form = new URLSearchParams(await readText(request))
      const { data } = NewPasswordForm.safeParse(Object.fromEntries(form))
      const token = url.searchParams.get('token') ?? ''
      try {
        const session =
          data &&
          (await gate.checkPassword(request, `reset ${networkOf(request.ip)}`, () =>
            resetPassword(accounts, token, data.password),
          ))
        if (!session) return showNewPassword('expired')
        const game = new URLSearchParams({ redirect_uri: localizePath('/jogo', languageOf(request)) })
        return openGame(session, game, form.get('state'))
      } catch (error) {
        return showNewPassword(outcomeOf(error))
      }
    }

    async function followResetLink() {
      const session = await redeemRecovery(accounts, url.searchParams.get('token') ?? '')
      // Opens only a path, so the browser stays on the host name under which it opened the link.
      const path = pathOf(url.searchParams.get('redirect_to'))
      if (session) return returnPage(path, { ...(await gate.describeTokens(session)), type: 'recovery' })
      const problem = {
        error: 'access_denied',
        error_code: 'otp_expired',
        error_description: 'Email link is invalid or has expired',
      }
      // Only the page itself can read the fragment.
      return redirect(`${path}#${new URLSearchParams(problem)}`)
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
