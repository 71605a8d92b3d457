import { once } from 'node:events'
import {
  type Agent,
  type ClientRequest,
  type IncomingHttpHeaders,
  type IncomingMessage,
  request as startRequest,
} from 'node:http'
import type { ServerRequest } from 'srvx'
import { streamed } from '../responses.ts'

/** What speaks only of the connection on which it comes. `connection` names more of it. */
const ofConnection = /^(connection|keep-alive|te|trailer|transfer-encoding|upgrade|expect|proxy-.*)$/

/** Sends a request, with its body as it comes, to whoever listens at a socket of this machine. */
export function passOn(request: ServerRequest, socket: { socketPath: string; agent: Agent }): ClientRequest {
  const { protocol, host, pathname, search } = new URL(request.url)
  const { req, res } = request.runtime!.node!
  const { 'content-length': length = '0', ...others } = req.headers
  const headers = {
    ...passable(others),
    host,
    connection: 'keep-alive',
    'x-forwarded-for': request.ip ?? '',
    'x-forwarded-host': host,
    'x-forwarded-proto': protocol.slice(0, -1),
    // It comes last: once Node knows a length, it encodes some of the others anew.
    ...(others['transfer-encoding'] ? { 'transfer-encoding': 'chunked' } : { 'content-length': length }),
  }
  const passed = startRequest({
    ...socket,
    method: request.method,
    path: pathname + search,
    // Of a list the head is made at once. One that can't be sent fails here, and not when the body ends and nobody listens.
    headers: Object.entries(headers).flat() as string[],
  })
  // One that fails after its answer has begun breaks that off as well.
  passed.on('error', () => {})
  // Whoever leaves needs no answer, and nobody needs the rest of a body that was answered before its end. It is read all
  // the same: the next request on the connection stands behind it.
  res!.once('close', () => {
    if (res!.writableFinished && passed.writableFinished) return
    req.unpipe(passed).resume()
    passed.destroy()
  })
  // A body that is too long is refused before it begins. One that is here already goes along with its head.
  if (!req.complete) passed.flushHeaders()
  req.pipe(passed)
  return passed
}

/** The answer, as soon as it begins. */
export async function responseTo(
  passed: ClientRequest,
): Promise<{ answer: IncomingMessage; response: Response }> {
  const [answer] = (await once(passed, 'response')) as [IncomingMessage]
  const headers = passable(answer.headers) as HeadersInit
  return { answer, response: streamed(answer, { status: answer.statusCode, headers }) }
}

function passable(headers: IncomingHttpHeaders): IncomingHttpHeaders {
  const named = new Set(headers.connection?.toLowerCase().split(/[\s,]+/))
  return Object.fromEntries(
    Object.entries(headers).filter(([name]) => !ofConnection.test(name) && !named.has(name)),
  )
}
