import { once } from 'node:events'
import {
  type Agent,
  type ClientRequest,
  type IncomingHttpHeaders,
  type IncomingMessage,
  request as startRequest,
} from 'node:http'
import type { ServerRequest } from 'srvx'
import { maxBodyBytes } from '../bodies.ts'
import { streamed } from '../responses.ts'

/** Hop-by-hop headers, which apply to a single connection. The `Connection` header may name others. */
const hopByHopHeaders = /^(connection|keep-alive|te|trailer|transfer-encoding|upgrade|expect|proxy-.*)$/

/** Resolves with a small body once all of it has arrived. Undefined if it is large, or if its length isn't known. */
export async function readSmallBody(request: ServerRequest): Promise<Buffer | undefined> {
  const { req } = request.runtime!.node!
  const { 'content-length': length = '0', 'transfer-encoding': encoding } = req.headers
  if (encoding || Number(length) > maxBodyBytes.ordinary) return
  // Doesn't keep the pieces: each takes up hundreds of bytes, and a body may arrive byte by byte.
  const body = Buffer.alloc(Number(length))
  let end = 0
  for await (const piece of req) end += piece.copy(body, end)
  return body
}

/** Passes a request on to the server behind a local socket. The body is streamed if it hasn't been read yet. */
export function forwardRequest(
  request: ServerRequest,
  socket: { socketPath: string; agent: Agent },
  body?: Buffer,
): ClientRequest {
  const { protocol, host, pathname, search } = new URL(request.url)
  const { req, res } = request.runtime!.node!
  const { 'content-length': length = '0', ...others } = req.headers
  const headers = {
    ...withoutHopByHopHeaders(others),
    host,
    connection: 'keep-alive',
    'x-forwarded-for': request.ip ?? '',
    'x-forwarded-proto': protocol.slice(0, -1),
    // The length comes last, because it changes how Node encodes some of the headers after it.
    ...(others['transfer-encoding'] ? { 'transfer-encoding': 'chunked' } : { 'content-length': length }),
  }
  const forwarded = startRequest({
    ...socket,
    method: request.method,
    path: pathname + search,
    // If the headers are an array, Node writes them immediately. Invalid ones then fail in this call, not later, when
    // nobody would catch the error.
    headers: Object.entries(headers).flat() as string[],
  })
  // Ignored: if the request fails after its response has begun, the response breaks off as well.
  forwarded.on('error', () => {})
  // Ends the forwarded request if the visitor has left, or if the response came before the end of the body. The rest of
  // the body is still read, since the next request follows it on the same connection.
  res!.once('close', () => {
    if (res!.writableFinished && forwarded.writableFinished) return
    req.unpipe(forwarded).resume()
    forwarded.destroy()
  })
  if (body) return forwarded.end(body)
  // Sends the headers before the body, so that a body that is too long can be refused before it is sent.
  forwarded.flushHeaders()
  return req.pipe(forwarded)
}

/** Resolves with the response as soon as it begins. */
export async function responseTo(
  forwarded: ClientRequest,
): Promise<{ message: IncomingMessage; response: Response }> {
  const [message] = (await once(forwarded, 'response')) as [IncomingMessage]
  const headers = withoutHopByHopHeaders(message.headers) as HeadersInit
  return { message, response: streamed(message, { status: message.statusCode, headers }) }
}

function withoutHopByHopHeaders(headers: IncomingHttpHeaders): IncomingHttpHeaders {
  const named = new Set(headers.connection?.toLowerCase().split(/[\s,]+/))
  return Object.fromEntries(
    Object.entries(headers).filter(([name]) => !hopByHopHeaders.test(name) && !named.has(name)),
  )
}
