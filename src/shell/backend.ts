import type { SupabaseClient, SupabaseClientOptions } from '@supabase/supabase-js'
import { fetchFromHost, isOffline, waitUntilOnline, withTimeout } from './network.ts'
import { backendKey, backendUrl } from './settings.ts'
import { localStore, waitForOtherTabsWrites } from './storage.ts'
import { whenNoTestRuns } from './testRunning.ts'

/** How long a session renewal waits for the network to return. */
const networkTimeoutMs = 10_000
/**
 * Timeout for account requests. Without it, a stuck session renewal would block all other requests, and a sign-in form
 * could wait indefinitely. It is long because the host checks only a few passwords at a time.
 */
const authTimeoutMs = 20_000
/** On a slow line, the client's code may take longer. It then serves the next caller. */
const codeTimeoutMs = 60_000
/** Chromium ends a `keepalive` request only 30 seconds after it was aborted. */
const insertTimeoutMs = 30_000

let client: Promise<SupabaseClient> | undefined

/** The page's only backend client. Its code is fetched on first use, which keeps it out of the first page load. */
export function backend(): Promise<SupabaseClient> {
  client ??= createBackendClient().catch((error) => {
    // Let the next caller try again if the code couldn't be fetched, for example offline.
    client = undefined
    throw error
  })
  return client
}

/** Returns the local storage key under which the client stores the signed-in session. */
export function backendSessionKey(): string {
  const project = new URL(clientUrl()).hostname.split('.')[0]
  return `sb-${project}-auth-token`
}

/**
 * Reads public rows with `fetch` instead of the backend's client, once no speed test is running. Rejects on failure.
 */
export async function readAnonymously(query: string): Promise<unknown[]> {
  await whenNoTestRuns()
  const response = await fetchFromHost(`${backendUrl}/rest/v1/${query}`, { headers: { apikey: backendKey } })
  if (!response.ok) throw new Error(`The backend responded with status ${response.status}`)
  return response.json()
}

/**
 * Stores one row without signing in, with a plain request instead of the client. Resolves with whether it was stored.
 * With `keepalive`, the request outlives the page.
 */
export async function insertAnonymously(
  table: string,
  row: object,
  { keepalive = false } = {},
): Promise<boolean> {
  try {
    const response = await fetch(`${backendUrl}/rest/v1/${table}`, {
      method: 'POST',
      headers: { apikey: backendKey, 'Content-Type': 'application/json', Prefer: 'return=minimal' },
      body: JSON.stringify(row),
      keepalive,
      signal: AbortSignal.timeout(insertTimeoutMs),
    })
    return response.ok
  } catch {
    return false
  }
}

/** Dispatched on the window when the backend rejects the access token: the session may have ended elsewhere. */
export const accessTokenRejectedEvent = 'zorbo-unknown-caller'

/** The `fetch` function that the backend client uses. */
async function fetchFromBackend(...[target, options]: Parameters<typeof fetch>): Promise<Response> {
  const url = String(target)
  const isAuth = url.includes('/auth/v1/')
  const isRenewal = url.includes('grant_type=refresh_token')
  const session = localStore.read(backendSessionKey())
  const send = () =>
    fetchFromHost(target, isAuth ? { ...options, signal: AbortSignal.timeout(authTimeoutMs) } : options)
  const response = await send().catch(async (error) => {
    if (!isRenewal || !isOffline()) throw error
    // Wait for the network. Otherwise the client would retry at ever longer intervals, even after the network has
    // returned.
    await withTimeout(waitUntilOnline(), networkTimeoutMs)
    return send()
  })
  if (!isAuth) {
    if (response.status === 401) window.dispatchEvent(new Event(accessTokenRejectedEvent))
    return response
  }
  if (response.ok) return url.includes('/auth/v1/token') ? withoutExpiryTime(response) : response
  await waitForOtherTabsWrites()
  // The client ends the stored session if a request fails with a status that doesn't look temporary. A 503 prevents this
  // if a renewal fails without a real refusal, for example because of a busy server or a proxy, or if another tab has
  // stored a newer session since any other request.
  const mayEndSession = isRenewal ? isRefusal(response) : localStore.read(backendSessionKey()) === session
  return mayEndSession ? response : new Response(null, { status: 503 })
}

/**
 * Removes the expiry time, which follows the backend's clock, so that the client computes a new one from the device's
 * clock. If the two clocks differ, the client would otherwise renew the session too late, or before every call.
 */
async function withoutExpiryTime(response: Response): Promise<Response> {
  const { expires_at: _, ...session } = await response.json()
  return new Response(JSON.stringify(session), response)
}

function isRefusal({ status, headers }: Response): boolean {
  const isJson = headers.get('Content-Type')?.includes('json')
  return isJson === true && [400, 401, 403, 404, 422].includes(status)
}

/** Returns another client, whose session is neither stored nor shared with other tabs. */
export function createTemporaryClient(): Promise<SupabaseClient> {
  return createClient({ storageKey: 'temporary', persistSession: false, autoRefreshToken: false })
}

async function createClient(auth: SupabaseClientOptions<'public'>['auth']): Promise<SupabaseClient> {
  const library = await withTimeout(import('@supabase/supabase-js'), codeTimeoutMs)
  return library.createClient(clientUrl(), backendKey, {
    global: { fetch: fetchFromBackend },
    // With `detectSessionInUrl`, the client would accept any session in the page's URL, even an attacker's.
    auth: { ...auth, detectSessionInUrl: false },
  })
}

async function createBackendClient(): Promise<SupabaseClient> {
  const client = await createClient({ storageKey: backendSessionKey() })
  // After a failed renewal, the client returns the same error for a minute without a new request. Clear that error when
  // the network returns, before any other `online` listener runs.
  const forgetFailure = () => {
    // biome-ignore lint/complexity/useLiteralKeys: TypeScript allows access to a protected member only in this form
    client.auth['lastRefreshFailure'] = null
  }
  window.addEventListener('online', forgetFailure, { capture: true })
  return client
}

function clientUrl(): string {
  return backendUrl || location.origin
}
