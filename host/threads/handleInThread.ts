import { once } from 'node:events'
import { createServer } from 'node:http'
import { parentPort, workerData } from 'node:worker_threads'
import { toNodeHandler } from 'srvx/node'
import { handleSafely } from '../handleSafely.ts'
import type { Handler } from '../responses.ts'

interface ThreadProgram {
  handler: Handler
  /** Sent to the main thread when this thread is ready. */
  news?: unknown
  close?: () => Promise<void>
}

/** Lets this thread handle the requests that the main thread passes on. Other programs can't connect to it. */
export async function handleInThread({ handler, news, close }: ThreadProgram): Promise<void> {
  const handle = toNodeHandler((request) => handleSafely(handler, request), { trustProxy: true })
  const server = createServer(handle).listen(workerData.socketPath)
  // Don't close idle connections here: the main thread does that.
  server.keepAliveTimeout = 0
  await once(server, 'listening')
  parentPort!.once('message', async () => {
    await close?.()
    process.exit()
  })
  parentPort!.postMessage(news)
}
