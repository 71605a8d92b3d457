import { once } from 'node:events'
import { Readable } from 'node:stream'
import { setTimeout as wait } from 'node:timers/promises'
import { Worker } from 'node:worker_threads'
import type { ServerRequest } from 'srvx'
import { streamed } from '../answers.ts'
import type { FromThread, ToThread } from './messages.ts'

const restartPauseMs = 5_000
const closingMs = 5_000

export interface Thread<News> {
  /** What the thread says when it can answer for the first time. Rejects when it ends before. */
  ready: Promise<News>
  answer(request: ServerRequest): Promise<Response>
  close(): Promise<void>
}

/** An answer on its way. It gets its body when it begins. */
interface Call {
  begin(answer: Response): void
  patience: NodeJS.Timeout
  body?: Readable
}

/**
 * Answers requests by a program in a thread of its own. A thread that ends is started again; so is one that lets a
 * request wait too long, since everything else there waits too.
 */
export function startThread<News = void>(
  program: URL,
  settings: object = {},
  patienceMs = 30_000,
): Thread<News> {
  const ready = Promise.withResolvers<News>()
  const calls = new Map<number, Call>()
  let lastId = 0
  let worker: Worker | undefined
  let state: 'opening' | 'ready' | 'starting again' | 'closing' = 'opening'
  start()

  function start() {
    const started = new Worker(program, { workerData: settings })
    worker = started
    started.on('message', (message: FromThread) => {
      if ('news' in message) {
        if (state !== 'closing') state = 'ready'
        ready.resolve(message.news as News)
      } else hear(message)
    })
    started.on('error', (error) => {
      if (state === 'opening') ready.reject(error)
      else console.error('A thread of the host failed and is started again:', error)
    })
    started.on('exit', () => {
      worker = undefined
      for (const id of calls.keys()) breakOff(id)
      if (state === 'opening') ready.reject(new Error('A thread of the host ended at its start.'))
      else if (state !== 'closing') {
        setTimeout(startAgain, state === 'ready' ? 0 : restartPauseMs).unref()
        state = 'starting again'
      }
    })
  }

  function startAgain() {
    if (state !== 'closing') start()
  }

  async function answer(request: ServerRequest): Promise<Response> {
    const { method, url, ip } = request
    const body = method === 'GET' || method === 'HEAD' ? undefined : await request.arrayBuffer()
    if (state !== 'ready') return unavailable()
    lastId += 1
    const id = lastId
    tell({ id, method, url, ip, headers: [...request.headers], body }, body && [body])
    return new Promise((resolve) => {
      const patience = setTimeout(() => {
        console.error(`${method} ${new URL(url).pathname} got no answer, so its thread is started again.`)
        worker?.terminate()
      }, patienceMs)
      calls.set(id, { begin: resolve, patience })
    })
  }

  function tell(message: ToThread, transfer?: ArrayBuffer[]) {
    worker?.postMessage(message, transfer)
  }

  function hear(message: Exclude<FromThread, { news: unknown }>) {
    const { id } = message
    const call = calls.get(id)
    if (!call) return
    if ('status' in message) {
      clearTimeout(call.patience)
      if (message.hasBody) call.body = openBody(id)
      else calls.delete(id)
      call.begin(streamed(call.body ?? null, message))
    } else if ('piece' in message) {
      if (message.piece === null) calls.delete(id)
      call.body?.push(message.piece)
    } else breakOff(id)
  }

  function openBody(id: number): Readable {
    return new Readable({
      read: () => tell({ id, wants: 'more' }),
      destroy(error, done) {
        // The visitor left before the end.
        if (calls.delete(id)) tell({ id, wants: 'nothing' })
        done(error)
      },
    })
  }

  /** A body that was begun is cut, so that nobody takes the half of it for the whole. */
  function breakOff(id: number) {
    const { patience, body, begin } = calls.get(id)!
    calls.delete(id)
    clearTimeout(patience)
    if (body) body.destroy(new Error('The answer broke off'))
    else begin(unavailable())
  }

  return {
    ready: ready.promise,
    answer,
    async close() {
      state = 'closing'
      if (!worker) return
      const ended = once(worker, 'exit')
      tell('close')
      await Promise.race([ended, wait(closingMs, undefined, { ref: false })])
      await worker?.terminate()
    },
  }
}

function unavailable(): Response {
  return new Response('The host is busy. Try again in a moment.\n', {
    status: 503,
    headers: { 'Content-Type': 'text/plain; charset=utf-8', 'Cache-Control': 'no-store', 'Retry-After': '1' },
  })
}
