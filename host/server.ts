import { createServer, type IncomingMessage, type Server } from 'node:http'
import { type AddressInfo, Socket } from 'node:net'
import { toNodeHandler } from 'srvx/node'
import { FloodGate } from './floods.ts'
import { type Handler, handleSafely } from './responses.ts'
import { networkOf } from './visitor.ts'

/** Longer than the pauses between two pings, so that a ping never pays for a new connection. */
const keepAliveMs = 60_000
/**
 * So long may a connection stand still in the middle of a request or an answer. Proxies wait for a minute: one that was
 * hung up on before would take the host for out of order.
 */
const maxPauseMs = 90_000
/** Of an address without its query. A page's is short, and some of what reads them tries every start. */
const maxPathLength = 1_000
/** Browsers send some twenty, and proxies add a dozen. Node refuses more before it makes anything of them. */
const maxHeaders = 100
const maxPort = 65_535
/**
 * So many may wait to be let in, one each turn. Others beyond them would try again after a second, and whoever loses all of
 * his connections often opens them anew at once.
 */
const maxArriving = 4_096
const proxyHeaders = ['x-forwarded-for', 'x-forwarded-host', 'x-forwarded-proto']

export interface ServerOptions {
  /** 0 or nothing takes any free port. */
  port?: number
  /** Take the next port when that one is in use. */
  orNextPort?: boolean
  /** Who may connect: only this machine unless told otherwise. */
  hostname?: string
  /** Whether a proxy in front tells the visitor's real address and country. */
  trustProxy?: boolean
}

export interface OpenServer {
  url: string
  port: number
  close(): void
}

/** Listens at one address and hands every request over. */
export async function openServer(
  options: ServerOptions,
  handler: Handler,
  pauseMs = maxPauseMs,
): Promise<OpenServer> {
  const { port = 0, orNextPort = false, hostname = '127.0.0.1', trustProxy = false } = options
  const handle = toNodeHandler((request) => handleSafely(handler, request), { trustProxy })
  const floodGate = new FloodGate()
  let hasNotedProxy = trustProxy
  // Requests without a host, and those that expect something odd, come here as well. Node would answer them uncounted.
  const server = createServer({ requireHostHeader: false }, (request, response) => {
    closeAfterBody(request)
    // Whatever stands before the last entry was sent by the visitor; the last one was added by our own proxy.
    for (const name of trustProxy ? proxyHeaders : []) {
      const told = request.headers[name]
      if (told) request.headers[name] = String(told).split(',').at(-1)?.trim()
    }
    if (!hasNotedProxy && request.headers['x-forwarded-for']) {
      hasNotedProxy = true
      console.warn(
        'A proxy tells of its visitors. If it is yours, set TRUST_PROXY=1: without it they all share the limits of one.',
      )
    }
    const visitor = networkOf(
      (trustProxy && String(request.headers['x-forwarded-for'] ?? '')) || request.socket.remoteAddress,
    )
    const refuse = (status: number) => {
      if (!response.headersSent) response.writeHead(status, { Connection: 'close' }).end()
    }
    const refuseFlood = trustProxy ? () => refuse(429) : undefined
    floodGate.countChunks(visitor, request, refuseFlood)
    const handleNow = () => {
      // Only those of HTTP/1.0, such as a proxy's question whether the host is well, may leave it out.
      if (request.headers.host === undefined && request.httpVersion !== '1.0') return refuse(400)
      return request.url!.split('?', 1)[0]!.length > maxPathLength ? refuse(414) : handle(request, response)
    }
    const handleInTurn = floodGate.inTurn(visitor, response, handleNow)
    floodGate.enter(visitor, request.socket, handleInTurn, refuseFlood)
  })
  server.on('checkExpectation', (request, response) => server.emit('request', request, response))
  server.keepAliveTimeout = keepAliveMs
  server.timeout = pauseMs
  server.maxHeadersCount = maxHeaders
  if (!trustProxy) floodGate.watch(server)
  const openPort = await listen(server, port, hostname, orNextPort)
  return {
    url: `http://${addressName(hostname)}:${openPort}`,
    port: openPort,
    close() {
      server.close()
      server.closeAllConnections()
    },
  }
}

/**
 * Where a connection has to be closed after the answer, what still comes of the request is read to its end. A proxy that
 * can't send it would take the host for out of order, and ask it nothing for seconds.
 */
function closeAfterBody(request: IncomingMessage): void {
  const { socket } = request
  const close = () => Socket.prototype.destroySoon.call(socket)
  socket.destroySoon = () => {
    if (request.complete) return close()
    request.once('end', close)
    socket.end()
  }
}

async function listen(server: Server, port: number, hostname: string, orNextPort: boolean): Promise<number> {
  try {
    await new Promise<void>((resolve, reject) => {
      server.once('error', reject)
      server.listen({ port, host: hostname, backlog: maxArriving }, resolve)
    })
    return (server.address() as AddressInfo).port
  } catch (error) {
    const { code, message } = error as NodeJS.ErrnoException
    if (code === 'EADDRINUSE') {
      if (orNextPort && port < maxPort) return listen(server, port + 1, hostname, orNextPort)
      throw new Error(
        `Port ${port} is in use. Choose another one with PORT, or leave PORT out for the next free one.`,
      )
    }
    if (['ENOTFOUND', 'EAI_AGAIN', 'EADDRNOTAVAIL', 'EINVAL'].includes(code ?? '')) {
      throw new Error(
        `"${hostname}" is no address of this machine (${code}). HOST takes one, or 0.0.0.0 for all of them.`,
      )
    }
    throw new Error(`The host can't listen at ${hostname}, port ${port}: ${message}`)
  }
}

/** How this machine reaches itself where the host listens. */
function addressName(hostname: string): string {
  if (hostname === '0.0.0.0' || hostname === '::') return 'localhost'
  return hostname.includes(':') ? `[${hostname}]` : hostname
}
