import type { Readable } from 'node:stream'
import { FastResponse, type ServerRequest } from 'srvx'
import { problemPage } from './backend/signInPages.ts'
import { signInFolder } from './backend/signInUrls.ts'

export type Handler = (request: ServerRequest) => Response | Promise<Response>

/**
 * Runs a handler. A thrown `Refusal` sets the response; any other error becomes status 500, without details. People who
 * are signing in see a page, other requests get JSON.
 */
export async function handleSafely(handler: Handler, request: ServerRequest): Promise<Response> {
  try {
    return await handler(request)
  } catch (error) {
    const refusal = error instanceof Refusal ? error : logFailure(error as Error, request)
    const isSigningIn = new URL(request.url).pathname.startsWith(signInFolder)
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

/** Thrown to refuse a request, with the status and body of the response. */
export class Refusal extends Error {
  readonly status: number
  readonly body: object

  constructor(status: number, body: object) {
    super(`Refused with status ${status}`)
    this.status = status
    this.body = body
  }

  toResponse(): Response {
    return json(this.body, this.status)
  }
}

/** Thrown if the host is too busy to respond soon. */
export class Busy extends Refusal {
  constructor() {
    super(503, { message: 'The host is busy. Try again in a moment.' })
  }

  override toResponse(): Response {
    const response = super.toResponse()
    response.headers.set('Retry-After', '1')
    return response
  }
}

/** Creates a JSON response, which browsers and proxies never cache. */
export function json(body: unknown, status = 200): Response {
  return jsonText(JSON.stringify(body), status)
}

export function jsonText(text: string, status = 200): Response {
  return new FastResponse(text, {
    status,
    headers: { 'Content-Type': 'application/json; charset=utf-8', 'Cache-Control': 'no-store' },
  })
}

export function notFound(): Response {
  return new FastResponse('Not found\n', {
    status: 404,
    headers: { 'Content-Type': 'text/plain; charset=utf-8', 'Cache-Control': 'no-cache' },
  })
}

/** Creates a response whose body Node streams itself, several times faster than through a web stream. */
export function streamed(body: Readable | null, init: ResponseInit): Response {
  return new FastResponse(body as unknown as BodyInit, init)
}
