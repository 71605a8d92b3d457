import { accessTokenRejectedEvent, backend } from './backend.ts'
import { fetchFromHost, withTimeout } from './network.ts'
import { whenNoTestRuns } from './testRunning.ts'

/** The ids of the server functions that every page calls. They are the same for every build and host. */
export const functionIds = {
  reportCrm: '1f4114aadce9c40927ed6ab268786382c9d35193f398e89b276c089919ec51f2',
} as const

interface CallOptions {
  method?: 'GET' | 'POST'
  /**
   * Identifies the caller to the server function: `true` sends the signed-in user's token, a session sends its own
   * token.
   */
  session?: boolean | { access_token: string }
  /** Set if somebody is waiting for the result. Other calls wait for a running speed test to end. */
  isUrgent?: boolean
  /** The timeout, counted from when the request is sent. */
  timeoutMs?: number
  /** Aborts the request. */
  signal?: AbortSignal
}

/**
 * Calls a server function and resolves with its result. Rejects if the call fails. The error has a `status` if the
 * host refused the call.
 */
export async function callServerFunction<Result>(
  id: string,
  payload?: unknown,
  options: CallOptions = {},
): Promise<Result> {
  if (!options.isUrgent) await whenNoTestRuns()
  const result = send<Result>(id, payload, options)
  return options.timeoutMs ? withTimeout(result, options.timeoutMs) : result
}

async function send<Result>(
  id: string,
  payload: unknown,
  { method = 'POST', session = false, signal }: CallOptions,
): Promise<Result> {
  const headers = new Headers(session ? await sessionHeaders(session) : undefined)
  const response = await (method === 'GET' ? get() : post())
  if (session && response.status === 401) window.dispatchEvent(new Event(accessTokenRejectedEvent))
  const { status } = response
  if (!response.ok)
    throw Object.assign(new Error(`The server function responded with status ${status}`), { status })
  return response.json() as Promise<Result>

  function get() {
    const query = payload === undefined ? '' : `?data=${encodeURIComponent(JSON.stringify(payload))}`
    return fetchFromHost(`/_serverFn/${id}${query}`, { headers, signal })
  }

  function post() {
    headers.set('Content-Type', 'application/json')
    const body = JSON.stringify({ data: payload })
    return fetchFromHost(`/_serverFn/${id}`, { method: 'POST', headers, body, signal })
  }
}

async function sessionHeaders(session: true | { access_token: string }): Promise<HeadersInit> {
  const sent = session === true ? (await (await backend()).auth.getSession()).data.session : session
  return sent ? { Authorization: `Bearer ${sent.access_token}` } : {}
}
