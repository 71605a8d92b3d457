import { once } from 'node:events'
import { Readable } from 'node:stream'
import { setTimeout as wait } from 'node:timers/promises'
import { Worker } from 'node:worker_threads'
import type { ServerRequest } from 'srvx'
import { Busy, Refusal, streamed } from '../answers.ts'
import { type PassedRequest, takeRequest } from '../passedRequest.ts'
import { Turns } from '../turns.ts'
import { networkOf } from '../visitor.ts'
import type { FromThread, ToThread } from './messages.ts'

const restartPauseMs = 5_000
const closingMs = 5_000

/** One visitor's requests that a thread works on at a time, and those that wait for their turn. */
const shareOfVisitor = { atOnce: 5, waiting: 100 }
/** A larger answer keeps its turn until it is read, since the thread holds it that long. */
const smallAnswer = 64 * 1024
/** What everybody's may take together. Whoever came later would wait for seconds. */
const mostCalls = 1_000

export interface Thread<News> {
  /** What the thread says when it can answer for the first time. Rejects when it ends before. */
  ready: Promise<News>
  answer(request: ServerRequest): Promise<Response>
  close(): Promise<void>
}

/** An answer on its way. It gets its body when it begins. */
interface Call {
  request: PassedRequest
  since: number
  answer: PromiseWithResolvers<Response>
  hasBegun: boolean
  body?: Readable
  end(): void
}

/**
 * Answers requests by a program in a thread of its own. A thread that ends is started again; so is one that lets a
 * request wait too long and says nothing to the others either.
 */
export function startThread<News = void>(
  program: URL,
  settings: object = {},
  patienceMs = 30_000,
): Thread<News> {
  const ready = Promise.withResolvers<News>()
  const calls = new Map<number, Call>()
  const turns = new Turns({ ...shareOfVisitor, refuse: () => new Busy() })
  let lastId = 0
  /** When the thread last said anything. */
  let lastSign = 0
  let worker: Worker | undefined
  let state: 'opening' | 'ready' | 'starting again' | 'closing' = 'opening'
  start()
  const watch = setInterval(losePatience, patienceMs / 10).unref()

  function start() {
    const started = new Worker(program, { workerData: settings })
    worker = started
    started.on('message', (message: FromThread) => {
      lastSign = performance.now()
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

  function losePatience() {
    const tooEarly = performance.now() - patienceMs
    for (const [id, { request, since, hasBegun }] of calls) {
      if (hasBegun || since > tooEarly) continue
      console.error(`${request.method} ${new URL(request.url).pathname} got no answer.`)
      if (lastSign > tooEarly) breakOff(id)
      else return worker?.terminate()
    }
  }

  async function answer(request: ServerRequest): Promise<Response> {
    const endTurn = await turns.take(networkOf(request.ip))
    try {
      // Whoever left while he waited needs no answer.
      request.signal.throwIfAborted()
      return await ask('answer', await takeRequest(request, bodyLimit), endTurn)
    } catch (error) {
      endTurn()
      throw error
    }
  }

  async function bodyLimit(request: PassedRequest): Promise<number> {
    const limit = await ask('bodyLimit', request)
    const told: unknown = await limit.json()
    if (!limit.ok) throw new Refusal(limit.status, told as object)
    return told as number
  }

  async function ask(wants: 'answer' | 'bodyLimit', request: PassedRequest, end = () => {}) {
    if (state !== 'ready' || calls.size >= mostCalls) throw new Busy()
    lastId += 1
    const id = lastId
    tell({ id, wants, request }, request.body && [request.body])
    const answer = Promise.withResolvers<Response>()
    calls.set(id, { request, since: performance.now(), answer, hasBegun: false, end })
    return answer.promise
  }

  function tell(message: ToThread, transfer?: ArrayBuffer[]) {
    worker?.postMessage(message, transfer)
  }

  function hear(message: Exclude<FromThread, { news: unknown }>) {
    const { id } = message
    const call = calls.get(id)
    if (!call) {
      // Nobody waits for it any more.
      if ('status' in message && message.hasBody) tell({ id, wants: 'nothing' })
    } else if ('status' in message) {
      call.hasBegun = true
      if (message.hasBody) call.body = openBody(id)
      else end(id)
      const length = message.headers.find(([name]) => name === 'content-length')?.[1]
      if (!(Number(length) > smallAnswer)) call.end()
      call.answer.resolve(streamed(call.body ?? null, message))
    } else if ('piece' in message) {
      if (message.piece === null) end(id)
      call.body?.push(message.piece)
    } else breakOff(id)
  }

  function openBody(id: number): Readable {
    return new Readable({
      read: () => tell({ id, wants: 'more' }),
      destroy(error, done) {
        // The visitor left before the end.
        if (end(id)) tell({ id, wants: 'nothing' })
        done(error)
      },
    })
  }

  /** A body that was begun is cut, so that nobody takes the half of it for the whole. */
  function breakOff(id: number) {
    const call = calls.get(id)!
    end(id)
    if (call.body) call.body.destroy(new Error('The answer broke off'))
    else call.answer.reject(new Busy())
  }

  /** False when it had ended already. */
  function end(id: number): boolean {
    calls.get(id)?.end()
    return calls.delete(id)
  }

  return {
    ready: ready.promise,
    answer,
    async close() {
      state = 'closing'
      clearInterval(watch)
      if (!worker) return
      const ended = once(worker, 'exit')
      tell('close')
      await Promise.race([ended, wait(closingMs, undefined, { ref: false })])
      await worker?.terminate()
    },
  }
}
