import type { Readable } from 'node:stream'
import { FastResponse, type ServerRequest } from 'srvx'

export type Handler = (request: ServerRequest) => Response | Promise<Response>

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
