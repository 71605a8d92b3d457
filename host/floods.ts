import type { IncomingMessage, Server, ServerResponse } from 'node:http'
import type { Socket } from 'node:net'
import { networkOf } from './visitor.ts'

/**
 * The maximum number of connections per visitor. A school may share one IP address: 200 browsers with six connections
 * each need 1,200.
 */
const maxConnections = 2_000
/**
 * The minimum average interval between a visitor's requests. It allows twenty pages per second with all their files.
 */
const msPerRequest = 2
/**
 * The minimum average interval between short chunks of a visitor's uploads. Normal uploads have few of them, even on
 * slow connections.
 */
const msPerShortChunk = 1
const shortChunk = 1_000
/**
 * How far visitors may run ahead of the allowed rate: a burst of 1,250 requests is handled immediately, and later ones
 * wait. If a class of 35 opens the site and starts the speed test within seconds, waiting pings would make its
 * connection look slow.
 */
const burstMs = 2_500
/** Visitors whose requests would have to wait longer than this are refused or disconnected. */
const maxAheadMs = 5_000
/**
 * How long a refused proxy has to read the response. If it were disconnected sooner, it might treat the host as down.
 */
const refusalMs = 2_000
/**
 * The maximum number of pipelined requests. Browsers and proxies wait for a response before they reuse its connection.
 */
const maxWaiting = 20

/** Keeps a single visitor from using up the host's time or connections. */
export class FloodGate {
  /**
   * A time for each visitor. Each request moves it forward, and while it is in the future, new requests have to wait.
   * Visitors are sorted by their latest request, oldest first.
   */
  readonly #dues = new Map<string, number>()
  readonly #connections = new Map<string, Set<Socket>>()
  /** The number of waiting requests per visitor, or per connection if the host is behind a proxy. */
  readonly #waiting = new WeakMap<Set<Socket> | Socket, number>()

  /** Limits each visitor's connections. Not for hosts behind a proxy, where all connections are the proxy's. */
  watch(server: Server): void {
    server.on('connection', (socket: Socket) => {
      const visitor = networkOf(socket.remoteAddress)
      const open = this.#connections.get(visitor) ?? new Set()
      if (open.size === maxConnections || this.#aheadMs(visitor) > maxAheadMs) return socket.destroy()
      this.#connections.set(visitor, open.add(socket))
      socket.once('close', () => {
        open.delete(socket)
        if (open.size === 0) this.#connections.delete(visitor)
      })
    })
  }

  /**
   * Calls `handle` as soon as the visitor's rate allows it. Visitors who send far too many requests lose all their
   * connections. Behind a proxy, whose connections also carry other visitors' requests, `refuse` is called instead.
   */
  enter(visitor: string, socket: Socket, handle: () => void, refuse?: () => void): void {
    const due = this.#count(visitor)
    const delay = this.#aheadMs(visitor)
    if (delay <= 0) handle()
    else if (delay < maxAheadMs) setTimeout(() => socket.destroyed || handle(), delay)
    else if (refuse) {
      // Doesn't count the refused request. Otherwise others at the same address would be refused long after the flood.
      this.#dues.set(visitor, due - msPerRequest)
      refuse()
    } else this.#cut(visitor, socket)
  }

  /**
   * Returns a function that calls `handle` once earlier responses on the connection have been sent. Otherwise,
   * responses would pile up in memory for a visitor who keeps sending requests without reading. Closes the connection
   * if too many of the visitor's requests are waiting.
   */
  inTurn(visitor: string, response: ServerResponse, handle: () => void): () => void {
    if (response.socket) return handle
    const { socket } = response.req
    const connections = this.#connections.get(visitor) ?? socket
    const waiting = () => this.#waiting.get(connections) ?? 0
    this.#waiting.set(connections, waiting() + 1)
    response.once('close', () => this.#waiting.set(connections, waiting() - 1))
    if (waiting() > maxWaiting) socket.destroy()
    return () => (response.socket ? handle() : response.once('socket', handle))
  }

  /**
   * Counts a request body's short chunks, even those that arrive after the response was sent. Visitors who send far too
   * many lose all their connections. Behind a proxy, `refuse` is called, and only the connection with these chunks is
   * closed.
   */
  countChunks(visitor: string, request: IncomingMessage, refuse?: () => void): void {
    const { push, socket } = request
    let isRefused = false
    // The first chunk never counts as short, because most bodies consist of a single short chunk.
    let lengthBefore = shortChunk
    Object.assign(request, {
      push: (chunk: Buffer | null) => {
        const length = chunk?.length ?? shortChunk
        // The network may split a long chunk, so a short chunk right after a long one doesn't count.
        const isShort = lengthBefore + length < shortChunk
        lengthBefore = length
        if (isShort && !isRefused && !socket.destroyed) {
          const due = this.#count(visitor, msPerShortChunk)
          if (this.#aheadMs(visitor) > maxAheadMs) {
            // Doesn't count the refused chunk. Otherwise others at the same address would be refused long after the
            // flood.
            this.#dues.set(visitor, due - msPerShortChunk)
            if (refuse) {
              isRefused = true
              refuse()
              setTimeout(() => socket.destroy(), refusalMs)
            } else this.#cut(visitor, socket)
          }
        }
        // If this returns `false`, Node stops reading from the connection.
        return !isRefused && push.call(request, chunk)
      },
      // Node calls this to discard the rest of a body. By default, it would skip `push`, which counts the chunks.
      _dump: () => request.resume(),
    })
  }

  #count(visitor: string, ms = msPerRequest): number {
    const due = Math.max(this.#dues.get(visitor) ?? 0, performance.now() - burstMs) + ms
    this.#dues.delete(visitor)
    this.#dues.set(visitor, due)
    this.#forget()
    return due
  }

  #cut(visitor: string, socket: Socket): void {
    socket.destroy()
    for (const other of this.#connections.get(visitor) ?? []) other.destroy()
  }

  #aheadMs(visitor: string): number {
    return (this.#dues.get(visitor) ?? 0) - performance.now()
  }

  #forget(): void {
    for (const [visitor, due] of this.#dues) {
      if (due > performance.now() - burstMs) return
      this.#dues.delete(visitor)
    }
  }
}
