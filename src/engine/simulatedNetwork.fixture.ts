import { vi } from 'vitest'

/**
 * What goes wrong with a request: an error status, no connection, no response, an empty response, or a network filter's
 * page instead.
 */
export type Fault = 'refuse' | 'fail' | 'hang' | 'empty' | 'filter'

export interface Line {
  /** Milliseconds until the response to a request. */
  latency?: number | ((url: URL) => number)
  /** Megabits per second that all streams share, at a given time. */
  mbps?: (time: number) => number
  /** Returns the fault of the nth request to a path, counted from 0. */
  fault?: (path: string, n: number) => Fault | undefined
  /** While this returns true, no data is transferred in either direction, and data in transit waits. */
  isDead?: () => boolean
  /**
   * The time (`performance.now()`) at which all open connections break, as after a change from Wi-Fi to mobile data.
   */
  breaksAt?: number
  /** The largest upload that a simulated proxy accepts, in bytes. */
  maxBytes?: number
  /** The content of the CDN's trace page. By default, there is none. */
  trace?: string
}

export interface SentRequest {
  path: string
  url: URL
  time: number
  bytes: number
}

const chunkBytes = 125_000

/**
 * Replaces `fetch` with simulated test servers behind a connection of known speed, timed by Vitest's fake timers.
 * Returns the list of requests, which grows as they are sent.
 */
export function simulateNetwork({
  latency = 20,
  mbps = () => 100,
  fault,
  isDead = () => false,
  breaksAt = 0,
  maxBytes = Number.POSITIVE_INFINITY,
  trace,
}: Line): SentRequest[] {
  const requests: SentRequest[] = []
  let freeAt = 0

  async function wait(duration: number) {
    do await new Promise((resolve) => setTimeout(resolve, duration))
    while (isDead())
  }

  /** Resolves when these bytes have been transferred. All streams share one queue. */
  async function carry(bytes: number) {
    const now = performance.now()
    const begin = Math.max(now, freeAt)
    freeAt = begin + (bytes * 8) / 1000 / mbps(begin)
    await wait(freeAt - now)
  }

  function download(bytes: number, signal: AbortSignal) {
    let left = bytes
    return new ReadableStream({
      type: 'bytes',
      start(controller) {
        signal.addEventListener('abort', () => left > 0 && controller.error(signal.reason))
      },
      async pull(controller) {
        if (left > 0) {
          const size = Math.min(left, chunkBytes)
          await carry(size)
          if (signal.aborted) return
          controller.enqueue(new Uint8Array(size))
          left -= size
        }
        if (left > 0) return
        controller.close()
        controller.byobRequest?.respond(0)
      },
    })
  }

  async function respond(url: URL, body: Blob | undefined, signal: AbortSignal): Promise<Response> {
    const path = url.pathname
    const sent = requests.filter((request) => request.path === path).length
    requests.push({ path, url, time: performance.now(), bytes: body?.size ?? 0 })
    const failure = fault?.(path, sent)
    if (failure === 'hang') return new Promise(() => {})
    await wait(typeof latency === 'number' ? latency : latency(url))
    if (failure === 'fail') throw new TypeError('Failed to fetch')
    if (failure === 'refuse') return new Response('no', { status: 503 })
    if (body && body.size > maxBytes) return new Response('no', { status: 413 })
    if (path === '/cdn-cgi/trace') return new Response(trace, { status: trace ? 200 : 404 })
    if (path === '/api/test/download') {
      if (failure === 'filter') return new Response('no', { headers: { 'content-type': 'text/html' } })
      return new Response(download(failure === 'empty' ? 0 : Number(url.searchParams.get('bytes')), signal))
    }
    for (let left = body?.size ?? 0; left > 0; left -= chunkBytes) await carry(Math.min(left, chunkBytes))
    return new Response('ok')
  }

  const broken = new AbortController()
  if (breaksAt) setTimeout(() => broken.abort(new TypeError('network error')), breaksAt - performance.now())

  vi.stubGlobal('fetch', (input: string, request: { body?: Blob; signal: AbortSignal }) => {
    const { body } = request
    const signal = broken.signal.aborted ? request.signal : AbortSignal.any([request.signal, broken.signal])
    if (signal.aborted) return Promise.reject(signal.reason)
    const aborted = new Promise<never>((_, reject) => {
      signal.addEventListener('abort', () => reject(signal.reason))
    })
    return Promise.race([aborted, respond(new URL(input, 'https://site.example'), body, signal)])
  })
  return requests
}

/** Returns whether the connection or the page is blocked at `time`, in milliseconds since the start. */
type BlockedCheck = (time: number) => boolean

/**
 * Replaces `fetch` with one endless download in a simulated Safari worker. In Safari, a worker's requests, data and
 * messages to itself all pass through the page, and wait while the page is blocked.
 */
export function simulateSafariWorkerDownload(mbps: number, lineRests: BlockedCheck, pageRests: BlockedCheck) {
  const start = performance.now()
  const waiting: (() => void)[] = []
  function passThroughPage(act: () => void) {
    waiting.push(act)
    if (!pageRests(performance.now() - start)) for (const act of waiting.splice(0)) act()
  }
  class Channel {
    port1: { onmessage?: (() => void) | null; close(): void } = { close() {} }
    port2 = { postMessage: () => passThroughPage(() => this.port1.onmessage?.()) }
  }
  vi.stubGlobal('MessageChannel', Channel)
  vi.stubGlobal('fetch', async (_: string, { signal }: { signal: AbortSignal }) => {
    while (pageRests(performance.now() - start)) await new Promise((resolve) => setTimeout(resolve, 10))
    const body = new ReadableStream({
      start(controller) {
        const every = 10
        const ticker = setInterval(() => {
          const chunk = !lineRests(performance.now() - start) && new Uint8Array((mbps * 1000 * every) / 8)
          passThroughPage(() => chunk && !signal.aborted && controller.enqueue(chunk))
        }, every)
        signal.addEventListener('abort', () => {
          clearInterval(ticker)
          controller.error(signal.reason)
        })
      },
    })
    return new Response(body)
  })
}
