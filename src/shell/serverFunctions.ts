import { backend, unknownCallerEvent } from './backend.ts'
import { withTimeout } from './network.ts'
import { whenNoTestRuns } from './testRunning.ts'

/** The addresses of the server functions that every page calls, the same for every build and host. */
export const functionIds = {
  reportCrm: '1f4114aadce9c40927ed6ab268786382c9d35193f398e89b276c089919ec51f2',
} as const

interface CallOptions {
  method?: 'GET' | 'POST'
  /** Send an access token, for functions that ask who calls: this one, or that of whoever is signed in. */
  session?: boolean | { access_token: string }
  /** Somebody has pressed for it. Anything else leaves the line to a running speed test. */
  isUrgent?: boolean
  /** So long it may take from when it has left. */
  longestMs?: number
  /** Ends the request. */
  signal?: AbortSignal
}

/** Calls a server function and gives its result. Rejects when the call fails, or with the `status` of a refusal. */
export async function callServerFunction<Result>(
  id: string,
  payload?: unknown,
  options: CallOptions = {},
): Promise<Result> {
  if (!options.isUrgent) await whenNoTestRuns()
  const answer = send<Result>(id, payload, options)
  return options.longestMs ? withTimeout(answer, options.longestMs) : answer
}

async function send<Result>(
  id: string,
  payload: unknown,
  { method = 'POST', session = false, signal }: CallOptions,
): Promise<Result> {
  const headers = new Headers(session ? await sessionHeaders(session) : undefined)
  const answer = await (method === 'GET' ? get() : post())
  if (session && answer.status === 401) window.dispatchEvent(new Event(unknownCallerEvent))
  const { status } = answer
  if (!answer.ok)
    throw Object.assign(new Error(`The server function answered with status ${status}`), { status })
  return answer.json() as Promise<Result>

  function get() {
    const query = payload === undefined ? '' : `?data=${encodeURIComponent(JSON.stringify(payload))}`
    return fetch(`/_serverFn/${id}${query}`, { headers, signal })
  }

  function post() {
    headers.set('Content-Type', 'application/json')
    const body = JSON.stringify({ data: payload })
    return fetch(`/_serverFn/${id}`, { method: 'POST', headers, body, signal })
  }
}

async function sessionHeaders(session: true | { access_token: string }): Promise<HeadersInit> {
  const sent = session === true ? (await (await backend()).auth.getSession()).data.session : session
  return sent ? { Authorization: `Bearer ${sent.access_token}` } : {}
}
