import { createHmac, randomBytes } from 'node:crypto'
import { errors, jwtVerify, SignJWT } from 'jose'
import { Refusal } from '../responses.ts'
import type { Caller, Sql } from './database.ts'
import { problem } from './tableQuery.ts'

export const tokenSeconds = 3_600
const audience = 'authenticated'

/** A caller who has proved their identity with an access token. */
export interface SignedInCaller extends Caller {
  role: 'authenticated'
  userId: string
  sessionId: string
}

export interface Tokens {
  sign(userId: string, sessionId: string, email: string): Promise<string>
  /** Returns the refresh token that replaces this one. */
  following(refreshToken: string): string
  /** Resolves with a request's caller, who is anonymous without a token. Rejects if the token is invalid. */
  callerOf(request: Request, options?: CallerOptions): Promise<Caller | SignedInCaller>
}

export interface CallerOptions {
  /** Whether to accept expired tokens too. */
  evenExpired?: boolean
}

/**
 * Reads the key that signs sessions and ranking tickets, or creates it if there is none. All hosts share it, and it
 * outlives restarts.
 */
export async function readSecret(database: Sql, former?: string): Promise<Uint8Array> {
  const secret = /^[0-9a-f]{64}$/.test(former ?? '') ? former : randomBytes(32).toString('hex')
  await database.query('insert into auth.host_secret (secret) values ($1) on conflict do nothing', [secret])
  const { rows } = await database.query<{ secret: string }>('select secret from auth.host_secret')
  return Buffer.from(rows[0]!.secret, 'hex')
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
      // If nobody is signed in, the backend's client sends the public key instead of a token.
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

export function isSignedIn(caller: Caller | SignedInCaller): caller is SignedInCaller {
  return caller.role === 'authenticated'
}
