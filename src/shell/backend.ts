import type { SupabaseClient } from '@supabase/supabase-js'
import { isOffline, untilOnline, withTimeout } from './network.ts'
import { backendKey, backendUrl } from './settings.ts'
import { whenNoTestRuns } from './testRunning.ts'

/** So long a renewal of the session waits for the network. */
const renewalPatienceMs = 10_000
/** All other requests wait until the session is renewed. */
const longestRenewalMs = 20_000

let client: Promise<SupabaseClient> | undefined

/** The page's one client of the backend. Its code is fetched on first use, so the first page never carries it. */
export function backend(): Promise<SupabaseClient> {
  client ??= createBackendClient().catch((error) => {
    // The code could not be fetched, as happens offline: the next caller tries again.
    client = undefined
    throw error
  })
  return client
}

/** The local storage key under which the client keeps the signed-in session. */
export function backendSessionKey(): string {
  const project = new URL(backendAddress()).hostname.split('.')[0]
  return `sb-${project}-auth-token`
}

/** Reads rows as anybody may, in one plain request without the client, once no speed test runs. Rejects when that fails. */
export async function readAnonymously(query: string): Promise<unknown[]> {
  await whenNoTestRuns()
  const answer = await fetch(`${backendUrl}/rest/v1/${query}`, { headers: { apikey: backendKey } })
  if (!answer.ok) throw new Error(`The backend answered with status ${answer.status}`)
  return answer.json()
}

/**
 * Stores one row as anybody may, in one plain request without the client.
 * Answers whether it was stored. With `keepalive` the request outlives the page.
 */
export async function insertAnonymously(
  table: string,
  row: object,
  { keepalive = false } = {},
): Promise<boolean> {
  try {
    const answer = await fetch(`${backendUrl}/rest/v1/${table}`, {
      method: 'POST',
      headers: { apikey: backendKey, 'Content-Type': 'application/json', Prefer: 'return=minimal' },
      body: JSON.stringify(row),
      keepalive,
    })
    return answer.ok
  } catch {
    return false
  }
}

/** Sent on the window when the backend doesn't know the caller: a session may have ended elsewhere. */
export const unknownCallerEvent = 'zorbo-unknown-caller'

/** The client's way to the backend. */
async function fetchFromBackend(...[target, options]: Parameters<typeof fetch>): Promise<Response> {
  const address = String(target)
  const isRenewal = address.includes('grant_type=refresh_token')
  const ask = () =>
    fetch(target, isRenewal ? { ...options, signal: AbortSignal.timeout(longestRenewalMs) } : options)
  const answer = await ask().catch(async (error) => {
    if (!isRenewal || !isOffline()) throw error
    // The client would wait longer and longer before it tries again, also once there is a network.
    await withTimeout(untilOnline(), renewalPatienceMs)
    return ask()
  })
  if (!address.includes('/auth/v1/')) {
    if (answer.status === 401) window.dispatchEvent(new Event(unknownCallerEvent))
    return answer
  }
  if (answer.ok && address.includes('/auth/v1/token')) return withoutTime(answer)
  // The client ends a session whose renewal is turned down. It tries again where a server is out of order, and so it
  // should where one is only busy, or where something on the way has answered.
  return !isRenewal || answer.ok || isRefusal(answer) ? answer : new Response(null, { status: 503 })
}

/**
 * A new session without the time at which it expires by the backend's clock. The client then goes by its own, and renews
 * it neither too late nor, where that clock is ahead, at every call.
 */
async function withoutTime(answer: Response): Promise<Response> {
  const { expires_at: _, ...session } = await answer.json()
  return new Response(JSON.stringify(session), answer)
}

function isRefusal({ status, headers }: Response): boolean {
  const isJson = headers.get('Content-Type')?.includes('json')
  return isJson === true && [400, 401, 403, 404, 422].includes(status)
}

async function createBackendClient(): Promise<SupabaseClient> {
  const { createClient } = await import('@supabase/supabase-js')
  const client = createClient(backendAddress(), backendKey, {
    global: { fetch: fetchFromBackend },
    // Left to itself, the client signs in with whatever session an address carries.
    auth: { storageKey: backendSessionKey(), detectSessionInUrl: false },
  })
  // For a minute it answers with the failure of its last renewal. With the network back it is to ask anew, before
  // anybody else hears of that.
  const forgetFailure = () => {
    // biome-ignore lint/complexity/useLiteralKeys: it is protected, and known to the compiler only by this form
    client.auth['lastRefreshFailure'] = null
  }
  window.addEventListener('online', forgetFailure, { capture: true })
  return client
}

function backendAddress(): string {
  return backendUrl || location.origin
}
