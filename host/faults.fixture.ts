import type { IncomingMessage } from 'node:http'
import type { ServerRequest } from 'srvx'
import { NodeRequest } from 'srvx/node'

/**
 * What tests can make go wrong with a request. A number responds with that status; `cut` breaks the connection before
 * the host handles the request, `lost` after it; `stall` never responds; `twice` delivers the request twice.
 */
export type Fault = number | 'cut' | 'lost' | 'stall' | 'twice'

/** Returns the fault for a request, or undefined for none. */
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
