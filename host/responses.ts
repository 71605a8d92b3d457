import type { Readable } from 'node:stream'
import { FastResponse, type ServerRequest } from 'srvx'

export type Handler = (request: ServerRequest) => Response | Promise<Response>

/** Whatever goes wrong inside ends in an answer that tells the caller so, and nothing more. */
export async function handleSafely(handler: Handler, request: ServerRequest): Promise<Response> {
  try {
    return await handler(request)
  } catch (error) {
    if (error instanceof Refusal) return error.toResponse()
    // A visitor who left in the middle of a request is no fault of the host. Only the stack is told: the database's
    // errors carry the values of their query, and addresses may carry tokens.
    if (!request.signal.aborted) {
      console.error(`${request.method} ${new URL(request.url).pathname} failed:`, (error as Error).stack)
    }
    return json({ message: 'The host failed to answer' }, 500)
  }
}

/** A request that is refused, with the status and the body that tell why. */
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

/** More came than can be answered soon. */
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

/** Answers to calls are never kept by browsers or proxies. */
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

/** A body that Node streams by itself, several times faster than by way of a web stream. */
export function streamed(body: Readable | null, init: ResponseInit): Response {
  return new FastResponse(body as unknown as BodyInit, init)
}
