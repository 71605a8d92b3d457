import type { IncomingMessage, Server, ServerResponse } from 'node:http'
import type { Socket } from 'node:net'
import { networkOf } from './visitor.ts'

/** One visitor may be a school behind one address: 200 browsers with six connections each. */
const maxConnections = 2_000
/** Twenty pages a second, with all of their files. */
const msPerRequest = 2
/** A body's chunk takes time however short it is. Slow lines bring long ones too, and a short one here and there. */
const msPerShortChunk = 1
const shortChunk = 1_000
/** So many ms' worth of requests may come at once. Later ones wait until they would have come one by one. */
const burstMs = 500
/** Whoever is further ahead than this is shown the door. */
const maxAheadMs = 5_000
/** A proxy that is hung up on before it has read its answer may take the host for out of order, for everybody. */
const farewellMs = 2_000
/** Browsers and proxies have their answer before they ask for more on the same connection. */
const maxWaiting = 20

/** Keeps one visitor's requests from taking all of the time, or all connections. */
export class FloodGate {
  /** When all that a visitor asked for would have come, one by one. Who asked last is last. */
  readonly #dues = new Map<string, number>()
  readonly #connections = new Map<string, Set<Socket>>()
  /** How many requests wait on all of a visitor's connections, or on one of a proxy's. */
  readonly #waiting = new WeakMap<Set<Socket> | Socket, number>()

  /** Watches connections, which are the visitors' own unless a proxy stands in front. */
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
   * Lets a request in, now or when it is its turn. Far too many cost the visitor his connections, unless they are a
   * proxy's, on which others come as well: `refuse` then answers.
   */
  enter(visitor: string, socket: Socket, answer: () => void, refuse?: () => void): void {
    const due = this.#count(visitor)
    const delay = this.#aheadMs(visitor)
    if (delay <= 0) answer()
    else if (delay < maxAheadMs) setTimeout(() => socket.destroyed || answer(), delay)
    else if (refuse) {
      // It took no time. Others at the same address would pay for it long after the flood.
      this.#dues.set(visitor, due - msPerRequest)
      refuse()
    } else this.#cut(visitor, socket)
  }

  /**
   * Keeps an answer from beginning before the earlier ones on its connection are on their way. They would all pile up here
   * for whoever asks on and on, and reads nothing. When too many of a visitor's requests wait, the next one costs its
   * connection.
   */
  inTurn(visitor: string, response: ServerResponse, answer: () => void): () => void {
    if (response.socket) return answer
    const { socket } = response.req
    const connections = this.#connections.get(visitor) ?? socket
    const waiting = () => this.#waiting.get(connections) ?? 0
    this.#waiting.set(connections, waiting() + 1)
    response.once('close', () => this.#waiting.set(connections, waiting() - 1))
    if (waiting() > maxWaiting) socket.destroy()
    return () => (response.socket ? answer() : response.once('socket', answer))
  }

  /**
   * Counts a body's short chunks, also those that come after the answer. Far too many cost the visitor his connections; of
   * a proxy's, only those that bring them, after `refuse` has answered.
   */
  countChunks(visitor: string, request: IncomingMessage, refuse?: () => void): void {
    const { push, socket } = request
    let isRefused = false
    // Most bodies are short, and come in one.
    let lengthBefore = shortChunk
    Object.assign(request, {
      push: (chunk: Buffer | null) => {
        const length = chunk?.length ?? shortChunk
        // The line cuts long chunks too, and leaves a short piece beside a long one.
        const isShort = lengthBefore + length < shortChunk
        lengthBefore = length
        if (isShort && !isRefused && !socket.destroyed) {
          const due = this.#count(visitor, msPerShortChunk)
          if (this.#aheadMs(visitor) > maxAheadMs) {
            // Others at the same address would pay for it long after the flood.
            this.#dues.set(visitor, due - msPerShortChunk)
            if (refuse) {
              isRefused = true
              refuse()
              setTimeout(() => socket.destroy(), farewellMs)
            } else this.#cut(visitor, socket)
          }
        }
        // The connection stands still until more is asked for.
        return !isRefused && push.call(request, chunk)
      },
      // Node would take the rest off the connection uncounted.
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
