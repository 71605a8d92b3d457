import type { ServerRequest } from 'srvx'
import { NodeRequest } from 'srvx/node'
import { type Answer, Refusal } from './answers.ts'

/** The most bytes that a request's body may have. Whatever needs more than ordinary ones says so where it is answered. */
export const bodyBytes = {
  ordinary: 64 * 1024,
  /** A player's whole progress. */
  progress: 1024 * 1024,
  /** The live configuration. For operators only. */
  configuration: 16 * 1024 * 1024,
} as const

/** A request on its way to whoever answers it: in another thread, or beside the one who listens. */
export interface PassedRequest {
  method: string
  url: string
  headers: [name: string, value: string][]
  /** The visitor's address, which only the connection tells. */
  ip?: string
  body?: ArrayBuffer
}

/** Answers requests that were taken from their connection. */
export interface Service {
  answer: Answer
  /** The most bytes that a request's body may have, once it has more than an ordinary one. It refuses by an error. */
  bodyLimit(request: ServerRequest): number | Promise<number>
}

/** Takes a request from its connection. Only one with a large body is asked for its rights before that is read. */
export async function takeRequest(
  request: ServerRequest,
  bodyLimit: (head: PassedRequest) => Promise<number>,
): Promise<PassedRequest> {
  const { method, url, ip } = request
  const head = { method, url, ip, headers: [...request.headers] }
  const bytes = announcedBytes(request)
  if (bytes === 0) return head
  const most = bytes > bodyBytes.ordinary ? await bodyLimit(head) : bodyBytes.ordinary
  if (bytes > most) throw new Refusal(413, { message: 'The body is too large' })
  const { req } = request.runtime!.node!
  return { ...head, body: await new NodeRequest({ req, maxRequestBodySize: most }).arrayBuffer() }
}

/** How long the body is to be. One that doesn't say may be as long as an ordinary one. */
export function announcedBytes({ method, headers }: Request): number {
  if (method === 'GET' || method === 'HEAD') return 0
  if (headers.has('transfer-encoding')) return bodyBytes.ordinary
  return Number(headers.get('content-length') ?? 0)
}

/** The request as those who answer see it. */
export function openRequest({ method, url, headers, ip, body }: PassedRequest): ServerRequest | undefined {
  try {
    return Object.defineProperty(new Request(url, { method, headers, body }), 'ip', { value: ip })
  } catch {
    // There are methods, such as TRACE, that no page can send.
    return undefined
  }
}

/** Lets a service answer in the same thread. */
export function answerHere({ answer, bodyLimit }: Service): Answer {
  return async (request) => {
    const open = (passed: PassedRequest) => {
      const opened = openRequest(passed)
      if (!opened) throw new Refusal(400, { message: 'No page sends such a request' })
      return opened
    }
    return answer(open(await takeRequest(request, async (head) => bodyLimit(open(head)))))
  }
}
