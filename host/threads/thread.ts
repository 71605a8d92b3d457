import { once } from 'node:events'
import { rmSync } from 'node:fs'
import { Agent, type ClientRequest } from 'node:http'
import { basename, join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { Worker } from 'node:worker_threads'
import type { ServerRequest } from 'srvx'
import { FairShares } from '../fairShares.ts'
import { Busy } from '../responses.ts'
import { networkOf } from '../visitor.ts'
import { passOn, responseTo } from './passOn.ts'
import { makeSocketFolder } from './socketFolder.ts'

const restartPauseMs = 5_000
const closingMs = 5_000

/**
 * One visitor's requests that a thread works on at a time, and those that wait until it can. Proxies lose their patience
 * after a minute, the work itself included.
 */
const shareOfVisitor = { atOnce: 5, waiting: 100, timeoutMs: 40_000 }
/** A larger answer counts until it is read, since the thread holds it that long. */
const smallAnswer = 64 * 1024
/** What everybody's may take together. Whoever came later would wait for seconds. */
const maxCalls = 1_000

export interface Thread<News> {
  /** What the thread says when it can answer for the first time. Rejects when it ends before. */
  ready: Promise<News>
  handler(request: ServerRequest): Promise<Response>
  close(): Promise<void>
}

/**
 * Answers requests by a program in a thread of its own. A thread that ends is started again; so is one that lets a
 * request wait too long and answers no others either.
 */
export function startThread<News = void>(
  program: URL,
  settings: object = {},
  timeoutMs = 30_000,
): Thread<News> {
  const ready = Promise.withResolvers<News>()
  const shares = new FairShares({ ...shareOfVisitor, refuse: () => new Busy() })
  /** What waits for an answer, and since when. */
  const calls = new Map<ClientRequest, number>()
  let lastAnswer = 0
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
      else console.error('A thread of the host failed and is started again:', error)
    })
    worker.on('exit', () => {
      worker = undefined
      rmSync(folder, { recursive: true, force: true })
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

  function endStuckCalls() {
    const tooEarly = performance.now() - timeoutMs
    for (const [call, since] of calls) {
      if (since > tooEarly) continue
      console.error(`${call.method} ${call.path.split('?')[0]} got no answer.`)
      if (lastAnswer > tooEarly) call.destroy()
      else return worker?.terminate()
    }
  }

  async function handler(request: ServerRequest): Promise<Response> {
    const leave = await shares.enter(networkOf(request.ip), request.signal)
    try {
      if (state !== 'ready' || calls.size >= maxCalls) throw new Busy()
      const { answer, response } = await ask(request)
      if (Number(answer.headers['content-length']) > smallAnswer) answer.once('close', leave)
      else leave()
      return response
    } catch (error) {
      leave()
      throw error
    }
  }

  async function ask(request: ServerRequest) {
    const call = passOn(request, { socketPath, agent })
    // A slow line may take its time with a body.
    const beginToWait = () => calls.set(call, performance.now())
    call.once('finish', beginToWait)
    try {
      const answer = await responseTo(call)
      lastAnswer = performance.now()
      return answer
    } catch (error) {
      request.signal.throwIfAborted()
      // Somebody has cleaned the folder of temporary files.
      if ((error as NodeJS.ErrnoException).code === 'ENOENT') worker?.terminate()
      throw new Busy()
    } finally {
      call.off('finish', beginToWait)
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
