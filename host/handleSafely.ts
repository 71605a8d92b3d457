import type { ServerRequest } from 'srvx'
import { problemPage } from './backend/signInPages.ts'
import { signInFolder } from './backend/signInUrls.ts'
import { type Handler, Refusal } from './responses.ts'

/** With a longer query, people get JSON instead of a page: reading it several times would delay everybody's pings. */
const maxQueryLength = 2_000

/**
 * Runs a handler. A thrown `Refusal` sets the response; any other error becomes status 500, without details. People who
 * are signing in see a page, other requests get JSON.
 */
export async function handleSafely(handler: Handler, request: ServerRequest): Promise<Response> {
  try {
    return await handler(request)
  } catch (error) {
    const refusal = error instanceof Refusal ? error : logFailure(error as Error, request)
    const { pathname, search } = new URL(request.url)
    const isSigningIn = pathname.startsWith(signInFolder) && search.length <= maxQueryLength
    return isSigningIn ? problemPage(request, refusal.status) : refusal.toResponse()
  }
}

/** Logs an unexpected error, and returns what the visitor may know about it. */
function logFailure({ stack }: Error, request: ServerRequest): Refusal {
  // Doesn't log requests that the visitor has aborted. Logs only path and stack, because database errors contain their
  // query's values, and URLs may contain tokens.
  if (!request.signal.aborted)
    console.error(`${request.method} ${new URL(request.url).pathname} failed:`, stack)
  return new Refusal(500, { message: 'The host failed to respond' })
}
