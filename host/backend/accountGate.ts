import * as z from 'zod/mini'
import type { Lang } from '#shell/languages.ts'
import { ConcurrencyLimiter } from '../concurrencyLimiter.ts'
import { Busy, Refusal } from '../responses.ts'
import { networkOf } from '../visitor.ts'
import { type Session, startRecovery } from './accounts.ts'
import { Attempts } from './attempts.ts'
import type { Engine } from './database.ts'
import type { DeliverResetLink } from './resetLinks.ts'
import { type Tokens, tokenSeconds } from './tokens.ts'

/**
 * Limits within ten minutes: attempts for one account, and an IP address's requests overall. The second is high because
 * a school's 200 pupils may all sign in at the same time.
 */
const attemptsPerAccount = 10
const requestsPerAddress = 300
/** The same limits for reset links. They are lower, because the e-mails reach people who may not have asked for them. */
const linksPerAccount = 3
const linksPerAddress = 30
export const emailText = z.string().check(z.maxLength(254))
export const passwordText = z.string().check(z.maxLength(1000))
/** How many of one visitor's password checks may run at the same time, and how many more may wait. */
const passwordCheckLimits = { concurrent: 2, waiting: 100 }

interface AccountGateOptions {
  accounts: Engine
  tokens: Tokens
  /** The site's URL. Reset links point to it, never to a host name taken from a request. */
  getSiteUrl: () => string
  deliverResetLink: DeliverResetLink
}

export type VisitorRequest = Request & { ip?: string }

/** What the sign-in pages and the backend's client share: limits, sessions, and links to set a new password. */
export class AccountGate {
  readonly accounts: Engine
  readonly #options: AccountGateOptions
  readonly #attempts = new Attempts()
  readonly #passwordChecks = new ConcurrencyLimiter({ ...passwordCheckLimits, refuse: () => new Busy() })

  constructor(options: AccountGateOptions) {
    this.accounts = options.accounts
    this.#options = options
  }

  /** Throws if the visitor has sent too many requests, overall or for one of the purposes, each given with its limit. */
  limit(request: VisitorRequest, purposes: Record<string, number> = {}): void {
    const limits = { [networkOf(request.ip)]: requestsPerAddress, ...purposes }
    const isAllowed = Object.entries(limits).every(([key, limit]) => this.#attempts.allow(key, limit))
    if (!isAllowed) throw refusal(429, 'over_request_rate_limit', 'Request rate limit reached')
  }

  /** Runs a task that checks or stores a password, and limits how often one can fail for the same account. */
  async checkPassword<Result>(
    request: VisitorRequest,
    account: string,
    check: () => Promise<Result>,
  ): Promise<Result> {
    this.limit(request, { [account]: attemptsPerAccount })
    const leave = await this.#passwordChecks.enter(networkOf(request.ip), request.signal)
    try {
      const result = await check()
      if (result) this.#attempts.forget(account)
      return result
    } finally {
      leave()
    }
  }

  /**
   * Sends the owner of an account a link to set a new password. Does nothing if there is no account: the caller
   * responds the same way, so that nobody learns which e-mail addresses have one.
   */
  async sendResetLink(
    request: VisitorRequest,
    email: string,
    { lang, path, ...query }: { lang: Lang; path: string; redirect_uri?: string },
  ): Promise<void> {
    this.limit(request, {
      [`links from ${networkOf(request.ip)}`]: linksPerAddress,
      [`links to ${email.toLowerCase()}`]: linksPerAccount,
    })
    const token = await startRecovery(this.accounts, email)
    if (!token) return
    const link = new URL(path, this.#options.getSiteUrl())
    link.search = String(new URLSearchParams({ token, ...query }))
    // Sends it to the account's own address, which is in lower case. The typed one may belong to somebody else: a few
    // foreign letters turn into Latin ones in lower case, such as the Kelvin sign into "k".
    this.#options.deliverResetLink(email.toLowerCase(), link.href, lang)
  }

  /** Resolves with a session's tokens, as the backend's client expects them. */
  async describeTokens({ id, user, refreshToken }: Session) {
    return {
      access_token: await this.#options.tokens.sign(user.id, id, user.email),
      refresh_token: refreshToken,
      token_type: 'bearer',
      expires_in: tokenSeconds,
      expires_at: Math.floor(Date.now() / 1000) + tokenSeconds,
    }
  }
}

/** Creates an error that the backend's client understands. */
export function refusal(status: number, code: string, message: string): Refusal {
  return new Refusal(status, { code: status, error_code: code, msg: message })
}
