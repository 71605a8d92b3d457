/*
 * Runs a real OpenID Connect provider on a local port, so that tests can go through whole
 * sign-ins. It starts in two steps, because each side needs the other's URL: the site needs the
 * issuer to start, and the provider needs the site's URL for its redirect URI. Until `register`
 * swaps the request handler, the answer is 500, which tests can use as an outage.
 */
import { generateKeyPairSync } from 'node:crypto'
import { once } from 'node:events'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import type { AddressInfo } from 'node:net'
// @ts-expect-error: the package has no types.
import Provider, { interactionPolicy } from 'oidc-provider'
import { vi } from 'vitest'
import type { GoogleClient } from './googleSignIn.ts'
import { googleReturnPath } from './signInUrls.ts'

/**
 * The fields are named like the claims, because they are spread into them unchanged.
 */
interface Account {
  email: string
  email_verified: boolean
}

/** An OpenID Connect server that takes Google's place. */
export interface GoogleServer {
  client: GoogleClient
  /** Registers a site. Without it, every request fails. */
  register(siteUrl: string): void
  close(): void
}

const keys = [generateKeyPairSync('rsa', { modulusLength: 2048 }).privateKey.export({ format: 'jwk' })]

/** Starts the server, with its accounts by id. Its page has a link for each account, and one to cancel. */
export async function startGoogleServer(accounts: Record<string, Account>): Promise<GoogleServer> {
  // The server calls this variable through a closure, so the handler that `register` assigns later
  // takes effect without a restart.
  let handle = (_: IncomingMessage, response: ServerResponse): unknown => response.writeHead(500).end()
  // Port 0 lets the system choose a free port, so the issuer is known only once the server
  // listens.
  const server = createServer((request, response) => handle(request, response)).listen(0, '127.0.0.1')
  await once(server, 'listening')
  const issuer = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  const client = { id: 'zorbo', secret: 'a secret', issuer }

  function register(siteUrl: string): void {
    // Hides warnings that the server isn't configured for production.
    for (const method of ['info', 'warn'] as const) vi.spyOn(console, method).mockReturnValue()
    // `begin` asks for the prompt `select_account`, which the base policy lacks. At index 0, it
    // comes before the login.
    const policy = interactionPolicy.base()
    policy.add(new interactionPolicy.Prompt({ name: 'select_account', requestable: true }), 0)
    const provider = new Provider(issuer, {
      clients: [
        {
          client_id: client.id,
          client_secret: client.secret,
          token_endpoint_auth_method: 'client_secret_post',
          redirect_uris: [siteUrl + googleReturnPath],
        },
      ],
      jwks: { keys },
      cookies: { keys: ['a key'] },
      scopes: ['openid', 'email'],
      claims: { email: ['email', 'email_verified'] },
      // Like Google, puts the e-mail address into the ID token.
      conformIdTokenClaims: false,
      features: { devInteractions: { enabled: false } },
      interactions: { policy, url: (_: unknown, { uid }: { uid: string }) => `/choose/${uid}` },
      // The claims are read from `accounts` at each sign-in, so a test can change an address while
      // the id stays the same.
      findAccount: (_: unknown, id: string) => ({
        accountId: id,
        claims: () => ({ sub: id, ...accounts[id] }),
      }),
      // Grants the scopes right away, so that the provider doesn't stop to ask for consent.
      async loadExistingGrant({ oidc }: { oidc: Record<string, { clientId: string; accountId: string }> }) {
        const grant = new provider.Grant({
          clientId: oidc.client!.clientId,
          accountId: oidc.session!.accountId,
        })
        grant.addOIDCScope('openid email')
        await grant.save()
        return grant
      },
    })
    const respond = provider.callback()
    handle = (request, response) => {
      // `/choose/u1` has no choice and gets the list, `/choose/u1/ana` chooses `ana`, and
      // `/choose/u1/` has an empty choice, which cancels.
      const [, page, , choice] = request.url!.split('/')
      if (page !== 'choose') return respond(request, response)
      if (choice === undefined) return response.end(listAccounts(request.url!))
      // Both prompts need a result here, otherwise the provider would ask again.
      const chosen = { login: { accountId: choice }, select_account: {} }
      provider.interactionFinished(request, response, choice ? chosen : { error: 'access_denied' })
    }
  }

  function listAccounts(path: string): string {
    const links = Object.entries(accounts).map(
      ([id, { email }]) => `<a href="${path}/${id}">${email}</a><br>`,
    )
    return `<!doctype html><h1>Choose an account</h1>${links.join('')}<a href="${path}/">Cancel</a>`
  }

  return { client, register, close: () => server.close() }
}
