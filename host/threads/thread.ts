import { once } from 'node:events'
import { rmSync } from 'node:fs'
import { Agent, type ClientRequest } from 'node:http'
import { basename, join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { Worker } from 'node:worker_threads'
import type { ServerRequest } from 'srvx'
import { ConcurrencyLimiter } from '../concurrencyLimiter.ts'
import { Busy } from '../responses.ts'
import { networkOf } from '../visitor.ts'
import { forwardRequest, readSmallBody, responseTo } from './forwardRequest.ts'
import { makeSocketFolder } from './socketFolder.ts'

const restartPauseMs = 5_000
const closingMs = 5_000

/**
 * Limits for one visitor: how many requests a thread handles at the same time, how many more may wait, and for how
 * long. Proxies time out after a minute, which includes the time it takes to handle the request. When a speed test ends,
 * its page sends five requests at once, and a whole class may finish at the same moment.
 */
const limitsPerVisitor = { concurrent: 5, waiting: 500, timeoutMs: 40_000 }
/** How many request bodies of a visitor may be arriving at the same time. Each takes up to 64 KB of memory. */
const arrivalsPerVisitor = { concurrent: 200, waiting: 0 }
/**
 * A larger response counts as one of the visitor's simultaneous requests until it has been read, because the thread
 * keeps it in memory.
 */
const smallResponseBytes = 64 * 1024
/** The maximum number of simultaneous requests from all visitors. With more, people would wait for seconds. */
const maxCalls = 1_000

export interface Thread<News> {
  /** Resolves with the thread's first message when it can handle requests. Rejects if it ends before that. */
  ready: Promise<News>
  handler(request: ServerRequest): Promise<Response>
  close(): Promise<void>
}

/**
 * Handles requests in a separate thread. The thread is restarted if it ends, or if a request waits too long and the
 * thread hasn't responded to any others either.
 */
export function startThread<News = void>(
  program: URL,
  settings: object = {},
  timeoutMs = 30_000,
): Thread<News> {
  const ready = Promise.withResolvers<News>()
  const refuse = () => new Busy()
  const arrivals = new ConcurrencyLimiter({ ...arrivalsPerVisitor, refuse })
  const limiter = new ConcurrencyLimiter({ ...limitsPerVisitor, refuse })
  /** When each request was completely sent. Contains only requests that are still waiting for a response. */
  const calls = new Map<ClientRequest, number>()
  let lastResponseTime = 0
  let worker: Worker | undefined
  const agent = new Agent({ keepAlive: true })
  let socketPath = ''
  let state: 'opening' | 'ready' | 'starting again' | 'closing' = 'opening'
  start()
  const watch = setInterval(endStuckCalls, timeoutMs / 10).unref()

  function start() {
    const folder = makeSocketFolder()
    socketPath = process.platform === 'win32' ? `\\\\.\\pipe\\${basename(folder)}` : join(folder, 'thread')
    worker = new Worker(program, { workerData: { ...settings, socketPath } })
    worker.on('message', (news: News) => {
      if (state !== 'closing') state = 'ready'
      ready.resolve(news)
    })
    worker.on('error', (error) => {
      if (state === 'opening') ready.reject(error)
      else console.error('A thread of the host failed and is being restarted:', error)
    })
    worker.on('exit', () => {
      worker = undefined
      rmSync(folder, { recursive: true, force: true })
      if (state === 'opening') ready.reject(new Error('A thread of the host ended while starting.'))
      else if (state !== 'closing') {
        setTimeout(startAgain, state === 'ready' ? 0 : restartPauseMs).unref()
        state = 'starting again'
      }
    })
  }

  function startAgain() {
    if (state !== 'closing') start()
  }

  function endStuckCalls() {
    const stuckBefore = performance.now() - timeoutMs
    for (const [call, since] of calls) {
      if (since > stuckBefore) continue
      console.error(`${call.method} ${call.path.split('?')[0]} got no response.`)
      if (lastResponseTime > stuckBefore) call.destroy()
      else return worker?.terminate()
    }
  }

  async function handler(request: ServerRequest): Promise<Response> {
    // All phones behind the same IP address count as one visitor, and some lose their connection in the middle of a
    // request. So a request only takes its turn when it has arrived.
    const visitor = networkOf(request.ip)
    const arrive = request.headers.has('content-length') ? await arrivals.enter(visitor) : undefined
    const body = await readSmallBody(request).finally(arrive)
    const leave = await limiter.enter(visitor, request.signal)
    try {
      if (state !== 'ready' || calls.size >= maxCalls) throw new Busy()
      const { message, response } = await ask(request, body)
      if (Number(message.headers['content-length']) > smallResponseBytes) message.once('close', leave)
      else leave()
      return response
    } catch (error) {
      leave()
      throw error
    }
  }

  async function ask(request: ServerRequest, body?: Buffer) {
    const call = forwardRequest(request, { socketPath, agent }, body)
    // Starts the timeout when the request's body has been sent, which may take a while on a slow connection.
    const startTimeout = () => calls.set(call, performance.now())
    call.once('finish', startTimeout)
    try {
      const message = await responseTo(call)
      lastResponseTime = performance.now()
      return message
    } catch (error) {
      request.signal.throwIfAborted()
      // The socket's file is missing, because somebody has cleared the temporary folder. A new thread creates a new
      // file.
      if ((error as NodeJS.ErrnoException).code === 'ENOENT') worker?.terminate()
      throw new Busy()
    } finally {
      call.off('finish', startTimeout)
      calls.delete(call)
    }
  }

  return {
    ready: ready.promise,
    handler,
    async close() {
      state = 'closing'
      clearInterval(watch)
      if (!worker) return
      const ended = once(worker, 'exit')
      worker.postMessage('close')
      await Promise.race([ended, wait(closingMs, undefined, { ref: false })])
      await worker?.terminate()
    },
  }
}
