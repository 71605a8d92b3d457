import { createServer, type IncomingMessage, type Server } from 'node:http'
import { type AddressInfo, Socket } from 'node:net'
import { toNodeHandler } from 'srvx/node'
import { FloodGate } from './floods.ts'
import { handleSafely } from './handleSafely.ts'
import type { Handler } from './responses.ts'
import { networkOf } from './visitor.ts'

/** Longer than the pause between two pings, so that no ping has to open a new connection. */
const keepAliveMs = 60_000
/**
 * How long a connection may stall during a request or response. Longer than a proxy's timeout of a minute: a proxy that
 * the host disconnects first would treat the host as down.
 */
const maxPauseMs = 90_000
/**
 * The maximum length of a path, without the query. The site's pages have short paths, and some regular expressions are
 * slow on long ones.
 */
const maxPathLength = 1_000
/** The maximum number of headers per request. Browsers send about twenty, and proxies add a dozen. */
const maxHeaders = 100
const maxPort = 65_535
/**
 * How many new connections may wait to be accepted. Any others are only retried after a second. Visitors who lose all
 * their connections often reopen them all at the same time.
 */
const maxPendingConnections = 4_096
const proxyHeaders = ['x-forwarded-for', 'x-forwarded-proto']

export interface ServerOptions {
  /** 0 or undefined for any free port. */
  port?: number
  /** Whether to try the next port if `port` is in use. */
  orNextPort?: boolean
  /** The host name or IP address to listen on. By default, only this machine can connect. */
  hostname?: string
  /** Whether a proxy in front of the host sends the visitor's real IP address and country. */
  trustProxy?: boolean
}

export interface OpenServer {
  url: string
  port: number
  close(): void
}

/** Listens on one port, and passes requests to the handler. Refuses floods and invalid requests. */
export async function openServer(
  options: ServerOptions,
  handler: Handler,
  pauseMs = maxPauseMs,
): Promise<OpenServer> {
  const { port = 0, orNextPort = false, hostname = '127.0.0.1', trustProxy = false } = options
  const handle = toNodeHandler((request) => handleSafely(handler, request), { trustProxy })
  const floodGate = new FloodGate()
  let hasNotedProxy = trustProxy
  // By default, Node itself refuses requests without a `Host` header, so they would bypass the flood gate. For unknown
  // `Expect` headers, see `checkExpectation` below.
  const server = createServer({ requireHostHeader: false }, (request, response) => {
    closeAfterBody(request)
    // Keeps browsers from guessing a file's type from its content.
    response.setHeader('X-Content-Type-Options', 'nosniff')
    // Ignored, because visitors could send it through a proxy that doesn't set it. Proxies have to pass on `Host`.
    delete request.headers['x-forwarded-host']
    // Uses only the last entry of each header, which our own proxy has added. The visitor may have sent the others.
    for (const name of trustProxy ? proxyHeaders : []) {
      const value = request.headers[name]
      if (value) request.headers[name] = String(value).split(',').at(-1)?.trim()
    }
    if (!hasNotedProxy && request.headers['x-forwarded-for']) {
      hasNotedProxy = true
      console.warn(
        'A request came through a proxy. If the proxy is yours, set TRUST_PROXY=1. Otherwise all visitors share the limits of one.',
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
      // Only HTTP/1.0 requests, such as a proxy's health checks, may lack a `Host` header.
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
    url: `http://${reachableHostname(hostname)}:${openPort}`,
    port: openPort,
    close() {
      server.close()
      server.closeAllConnections()
    },
  }
}

/**
 * Closes a connection only after the rest of its request was read, even if the response came earlier. A proxy that
 * can't finish sending would treat the host as down for seconds.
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
      server.listen({ port, host: hostname, backlog: maxPendingConnections }, resolve)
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
        `"${hostname}" isn't an address of this machine (${code}). Set HOST to one that is, or to 0.0.0.0 for all of them.`,
      )
    }
    throw new Error(`The host can't listen at ${hostname}, port ${port}: ${message}`)
  }
}

/** Returns the host name under which this machine can reach the host. */
function reachableHostname(hostname: string): string {
  if (hostname === '0.0.0.0' || hostname === '::') return 'localhost'
  return hostname.includes(':') ? `[${hostname}]` : hostname
}
