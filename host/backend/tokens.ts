import { createHmac } from 'node:crypto'
import { errors, jwtVerify, SignJWT } from 'jose'
import { Refusal } from '../answers.ts'
import type { Caller } from './database.ts'
import { problem } from './tableQuery.ts'

export const tokenSeconds = 3_600
const audience = 'authenticated'

/** Who calls, as an access token proves it. */
export interface SignedIn extends Caller {
  role: 'authenticated'
  userId: string
  sessionId: string
}

export interface Tokens {
  sign(userId: string, sessionId: string, email: string): Promise<string>
  /** The refresh token that takes the place of this one. */
  following(refreshToken: string): string
  /** The caller of a request; anonymous unless it carries a token. A token that doesn't hold is refused. */
  callerOf(request: Request, options?: CallerOptions): Promise<Caller | SignedIn>
}

export interface CallerOptions {
  /** Takes a token that was good once, too. */
  evenExpired?: boolean
}

export function createTokens(secret: Uint8Array): Tokens {
  return {
    sign: (userId, sessionId, email) =>
      new SignJWT({ role: audience, session_id: sessionId, email })
        .setProtectedHeader({ alg: 'HS256', typ: 'JWT' })
        .setSubject(userId)
        .setAudience(audience)
        .setIssuedAt()
        .setExpirationTime(`${tokenSeconds}s`)
        .sign(secret),
    following: (refreshToken) => createHmac('sha256', secret).update(refreshToken).digest('base64url'),
    async callerOf(request, { evenExpired = false } = {}) {
      const token = /^Bearer (.+)$/i.exec(request.headers.get('authorization') ?? '')?.[1]
      // The backend's client sends the public key in the place of a token when nobody is signed in.
      if (!token || token === request.headers.get('apikey')) return { role: 'anon' }
      try {
        const clockTolerance = evenExpired ? Number.MAX_SAFE_INTEGER : 0
        const { payload } = await jwtVerify(token, secret, {
          algorithms: ['HS256'],
          audience,
          clockTolerance,
        })
        return { role: audience, userId: payload.sub!, sessionId: String(payload.session_id) }
      } catch (error) {
        const expired = error instanceof errors.JWTExpired
        throw new Refusal(
          401,
          problem(expired ? 'PGRST303' : 'PGRST301', expired ? 'JWT expired' : 'JWT invalid'),
        )
      }
    },
  }
}

export function isSignedIn(caller: Caller | SignedIn): caller is SignedIn {
  return caller.role === 'authenticated'
}
