import { createServer, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo, Socket } from 'node:net'
import { toNodeHandler } from 'srvx/node'
import { type Answer, answerSafely } from './answers.ts'
import { networkOf } from './visitor.ts'

/** Longer than the pauses between two pings, so that a ping never pays for a new connection. */
const keepAliveMs = 60_000
/** So long may a connection stand still in the middle of a request or an answer. */
const longestPauseMs = 60_000
/** One visitor's, who may be many people behind one address. */
const mostConnections = 1_000
/** Browsers wait for each answer. Thousands of requests in one piece would keep everybody else waiting. */
const mostAskedAhead = 100
const highestPort = 65_535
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
  answer: Answer,
  pauseMs = longestPauseMs,
): Promise<OpenServer> {
  const { port = 0, orNextPort = false, hostname = '127.0.0.1', trustProxy = false } = options
  const handle = toNodeHandler((request) => answerSafely(answer, request), { trustProxy })
  const server = createServer((request, response) => {
    // Only the answer that is due has the connection.
    if (!response.socket && !mayAskAhead(request.socket, response)) return request.socket.destroy()
    // Whatever stands before the last entry was sent by the visitor; the last one was added by our own proxy.
    for (const name of trustProxy ? proxyHeaders : []) {
      const told = request.headers[name]
      if (told) request.headers[name] = String(told).split(',').at(-1)?.trim()
    }
    return handle(request, response)
  })
  server.keepAliveTimeout = keepAliveMs
  server.timeout = pauseMs
  // A proxy's connections are those of all visitors.
  if (!trustProxy) limitConnections(server)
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

const askedAhead = new WeakMap<Socket, number>()

function mayAskAhead(connection: Socket, response: ServerResponse): boolean {
  const count = (askedAhead.get(connection) ?? 0) + 1
  askedAhead.set(connection, count)
  response.once('close', () => askedAhead.set(connection, askedAhead.get(connection)! - 1))
  return count <= mostAskedAhead
}

function limitConnections(server: Server): void {
  const open = new Map<string, number>()
  server.on('connection', (socket: Socket) => {
    const visitor = networkOf(socket.remoteAddress)
    const count = open.get(visitor) ?? 0
    if (count === mostConnections) return socket.destroy()
    open.set(visitor, count + 1)
    socket.once('close', () => {
      const left = open.get(visitor)! - 1
      if (left > 0) open.set(visitor, left)
      else open.delete(visitor)
    })
  })
}

async function listen(server: Server, port: number, hostname: string, orNextPort: boolean): Promise<number> {
  try {
    await new Promise<void>((resolve, reject) => {
      server.once('error', reject)
      server.listen(port, hostname, resolve)
    })
    return (server.address() as AddressInfo).port
  } catch (error) {
    const { code, message } = error as NodeJS.ErrnoException
    if (code === 'EADDRINUSE') {
      if (orNextPort && port < highestPort) return listen(server, port + 1, hostname, orNextPort)
      throw new Error(`Port ${port} is in use.`)
    }
    if (['ENOTFOUND', 'EAI_AGAIN', 'EADDRNOTAVAIL', 'EINVAL'].includes(code ?? '')) {
      throw new Error(`"${hostname}" is no address of this machine (${code}).`)
    }
    throw new Error(`The host can't listen at ${hostname}, port ${port}: ${message}`)
  }
}

/** How this machine reaches itself where the host listens. */
function addressName(hostname: string): string {
  if (hostname === '0.0.0.0' || hostname === '::') return 'localhost'
  return hostname.includes(':') ? `[${hostname}]` : hostname
}
