import { randomBytes } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import { Readable } from 'node:stream'
import { finished } from 'node:stream/promises'
import { setImmediate as nextTurn, setTimeout as wait } from 'node:timers/promises'
import { FastResponse, type ServerRequest } from 'srvx'
import { json, notFound, streamed } from './responses.ts'
import { networkOf } from './visitor.ts'

/**
 * Random bytes, which every download repeats. Proxies can't compress them, and the host needn't allocate memory for
 * each request.
 */
const noise = randomBytes(262_144)
const maxBytes = 100_000_000
/** How many bytes of a download the operating system buffers, even if the visitor reads nothing. */
const socketBufferBytes = 5_000_000
/** If a visitor has more waiting chunks than this, the host pauses before sending each one. */
const maxWaitingWithoutPause = 30

/** The first chunks of one visitor's downloads, which are sent one by one. */
interface Queue {
  waiting: number
  lastTurn: Promise<void>
}
const queues = new Map<string, Queue>()

/** Pages of other sites may also measure against this host and read exact timings. */
const headers = {
  'Access-Control-Allow-Origin': '*',
  'Timing-Allow-Origin': '*',
  'Cache-Control': 'no-store, no-transform',
  // Stops proxies from buffering the response, in memory or on disk, faster than the visitor downloads it.
  'X-Accel-Buffering': 'no',
}

/** Handles the requests of the speed test, under `/api/test/`. */
export function handleMeasurement(request: ServerRequest): Response | Promise<Response> {
  const { pathname, search } = new URL(request.url)
  switch (`${request.method} ${pathname.slice('/api/test/'.length)}`) {
    case 'GET ping':
      return new FastResponse('ok', { headers: { ...headers, 'Content-Type': 'text/plain' } })
    case 'GET download':
      return download(Number(new URLSearchParams(search).get('bytes')), networkOf(request.ip))
    case 'POST upload':
      return upload(request)
    case 'OPTIONS ping':
    case 'OPTIONS download':
    case 'OPTIONS upload':
      return allowOtherOrigins()
    default:
      return notFound()
  }
}

function download(wanted: number, visitor: string): Response {
  if (!Number.isInteger(wanted) || wanted < 1) return json({ error: '"bytes" must be a whole number' }, 400)
  const bytes = Math.min(wanted, maxBytes)
  return streamed(Readable.from(generateNoise(bytes, visitor), { objectMode: false }), {
    headers: { ...headers, 'Content-Type': 'application/octet-stream', 'Content-Length': String(bytes) },
  })
}

async function* generateNoise(bytes: number, visitor: string) {
  for (let sent = 0; sent < bytes; sent += noise.length) {
    if (sent < socketBufferBytes) await takeTurn(visitor)
    yield noise.subarray(0, bytes - sent)
  }
}

/**
 * Waits until a chunk may be sent. The first chunks of a visitor's downloads go out one by one, so that other visitors'
 * pings get through in between. If many chunks are waiting, also pauses before each one, so that a proxy on this
 * machine gets time to run.
 */
async function takeTurn(visitor: string): Promise<void> {
  const queue = queues.get(visitor) ?? { waiting: 0, lastTurn: Promise.resolve() }
  queues.set(visitor, queue)
  queue.waiting += 1
  queue.lastTurn = queue.lastTurn.then(() => (queue.waiting > maxWaitingWithoutPause ? wait(1) : nextTurn()))
  await queue.lastTurn
  queue.waiting -= 1
  if (queue.waiting === 0) queues.delete(visitor)
}

async function upload(request: ServerRequest): Promise<Response> {
  let bytes = 0
  const body = request.runtime!.node!.req as IncomingMessage
  body.on('data', (chunk: Buffer) => {
    bytes += chunk.length
  })
  await finished(body, { writable: false })
  return FastResponse.json({ bytes }, { headers })
}

function allowOtherOrigins(): Response {
  return new FastResponse(null, {
    status: 204,
    headers: {
      ...headers,
      'Access-Control-Allow-Methods': 'GET, POST',
      'Access-Control-Allow-Headers': 'Content-Type',
      'Access-Control-Max-Age': '86400',
    },
  })
}
