import type { IncomingMessage } from 'node:http'
import type { ServerRequest } from 'srvx'
import { NodeRequest } from 'srvx/node'

/**
 * What may go wrong on the way, for tests:
 * a number answers with that status; `cut` breaks the connection before anything happens, `lost` after the request
 * did its work; `stall` never answers; `twice` delivers the request two times.
 */
export type Fault = number | 'cut' | 'lost' | 'stall' | 'twice'

/** Decides each request's fault; nothing lets it pass. */
export type FaultRule = (path: string, method: string) => Fault | undefined

type Handler = (request: ServerRequest) => Promise<Response>

export async function handleWithFault(
  fault: Fault,
  handler: Handler,
  request: ServerRequest,
): Promise<Response> {
  if (typeof fault === 'number') return new Response(null, { status: fault })
  if (fault === 'stall') return new Promise(() => {})
  const connection = request.runtime!.node!.req as IncomingMessage & { rawBody?: Buffer }
  if (fault === 'twice') {
    connection.rawBody = Buffer.from(await request.arrayBuffer())
    await handler(new NodeRequest({ req: connection }))
    return handler(new NodeRequest({ req: connection }))
  }
  if (fault === 'lost') await handler(request)
  connection.socket.destroy()
  return new Response()
}
