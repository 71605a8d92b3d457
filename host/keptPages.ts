import { createHash } from 'node:crypto'
import { extname } from 'node:path'
import { FastResponse, type ServerRequest } from 'srvx'
import type { Answer } from './answers.ts'
import { encodingFor } from './compress.ts'

/** Some times what they need. Odd addresses of the same pages push out what nobody asked for in a long time. */
const mostBytes = 64 * 1024 * 1024
/** Larger files go from the disk to the visitor. */
const largestFile = 8 * 1024 * 1024
/** Pages, and what belongs to them, stay as they are while the host runs. Any other file may change. */
const shortlyMs = 1_000

interface Page {
  headers: [name: string, value: string][]
  etag: string
  body: Uint8Array<ArrayBuffer>
  until: number
}

/**
 * Keeps pages and files ready to be sent, since they are the same for everybody. Their maker learns of a visitor only
 * which address he asked for, or which part of its file, so nothing of his can get into what others see.
 */
export function keepPages(make: Answer): Answer {
  const kept = new Map<string, Page>()
  const underWay = new Map<string, Promise<unknown>>()
  let bytes = 0

  return async function answerPage(request) {
    if (request.method !== 'GET' && request.method !== 'HEAD') {
      return new FastResponse(null, { status: 405, headers: { Allow: 'GET, HEAD' } })
    }
    const address = new URL(request.url)
    const encoding = encodingFor(request) ?? ''
    const key = `${encoding} ${address.origin}${address.pathname}`
    // Of those who want a new page together, the first one gets it made and the others wait for him.
    let page = find(key)
    while (!page && underWay.has(key)) {
      await underWay.get(key)
      page = find(key)
    }
    if (page) return send(page, request)
    const made = makePage()
    underWay.set(
      key,
      made.catch(() => {}).finally(() => underWay.delete(key)),
    )
    return made

    async function makePage(): Promise<Response> {
      const answer = await make(askFor(address.origin + address.pathname))
      if (answer.status === 200 && !(Number(answer.headers.get('content-length')) > largestFile)) {
        const mayChange = extname(address.pathname) && !address.pathname.startsWith('/assets/')
        return send(keep(key, await readPage(answer, mayChange ? Date.now() + shortlyMs : Infinity)), request)
      }
      // A page that has moved takes the query along.
      const hasMoved = answer.status >= 300 && answer.status < 400
      return hasMoved && address.search ? make(askFor(address.href)) : answer
    }

    function askFor(url: string): ServerRequest {
      const headers = new Headers({ Host: address.host, 'Accept-Encoding': encoding })
      // Whoever lost the network in the middle of a large file goes on from there.
      for (const name of ['range', 'if-range']) {
        const wanted = request.headers.get(name)
        if (wanted) headers.set(name, wanted)
      }
      const asked = new Request(url, { headers, signal: request.signal })
      return Object.defineProperty(asked, 'ip', { value: request.ip })
    }
  }

  function find(key: string): Page | undefined {
    const page = kept.get(key)
    if (!page) return undefined
    drop(key, page)
    // The one that nobody wanted for the longest time comes first.
    return page.until > Date.now() ? keep(key, page) : undefined
  }

  function keep(key: string, page: Page): Page {
    kept.set(key, page)
    bytes += page.body.length
    for (const [oldest, other] of kept) {
      if (bytes <= mostBytes) break
      drop(oldest, other)
    }
    return page
  }

  function drop(key: string, page: Page) {
    kept.delete(key)
    bytes -= page.body.length
  }
}

async function readPage(answer: Response, until: number): Promise<Page> {
  const body = new Uint8Array(await answer.arrayBuffer())
  const etag = answer.headers.get('etag') ?? `"${createHash('sha256').update(body).digest('base64url')}"`
  answer.headers.set('ETag', etag)
  return { headers: [...answer.headers], etag, body, until }
}

/** A browser that has the page already is told only that. */
function send({ headers, etag, body }: Page, request: Request): Response {
  if (!request.headers.get('if-none-match')?.includes(etag)) return new FastResponse(body, { headers })
  return new FastResponse(null, { status: 304, headers: headers.filter(([name]) => staying.includes(name)) })
}

const staying = ['etag', 'last-modified', 'cache-control', 'vary']
