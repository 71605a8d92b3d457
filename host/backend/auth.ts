import * as z from 'zod/mini'
import { isOneOf } from '#game/model/rawData.ts'
import { readText } from '../bodies.ts'
import { parseJson } from '../json.ts'
import { json, notFound } from '../responses.ts'
import { networkOf } from '../visitor.ts'
import { type AccountGate, emailText, passwordText, refusal, type VisitorRequest } from './accountGate.ts'
import {
  changePassword,
  endSessions,
  renewSession,
  type Session,
  sessionUser,
  signIn,
  signOutScopes,
  type User,
} from './accounts.ts'
import { minPasswordLength } from './passwords.ts'
import { resetPath } from './signInUrls.ts'
import { type CallerOptions, isSignedIn, type SignedInCaller, type Tokens } from './tokens.ts'

/** Handles accounts the way the backend's client expects: password sign-in, sessions and forgotten passwords. */
export function createAuth(gate: AccountGate, tokens: Tokens) {
  const { accounts } = gate

  return async function handleAuth(request: VisitorRequest): Promise<Response> {
    const url = new URL(request.url)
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
      const account = `${networkOf(request.ip)} ${email.toLowerCase()}`
      const session = await gate.checkPassword(request, account, () => signIn(accounts, email, password))
      if (!session) throw refusal(400, 'invalid_credentials', 'Invalid login credentials')
      return json(await describeSession(session))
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
      const { password, current_password = '' } = change
      const isChanged = await gate.checkPassword(request, caller.userId, () =>
        changePassword(accounts, caller, password, current_password),
      )
      if (!isChanged) throw refusal(400, 'invalid_credentials', 'The current password is wrong')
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
      // Only the panel calls this, and it is only in Portuguese. Ignores the query's `redirect_to`, because the e-mail
      // would show anybody's words in its link.
      await gate.sendResetLink(request, email, { lang: 'pt', path: resetPath })
      return json({})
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
  }

  async function describeSession(session: Session) {
    return { ...(await gate.describeTokens(session)), user: describeUser(session.user) }
  }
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
