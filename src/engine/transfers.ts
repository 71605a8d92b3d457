import { downloadFigures, uploadFigures } from './figures.ts'
import { randomToken } from './request.ts'
import type { Transfer } from './streams.ts'

/** Returns a transfer that requests a large body, and discards the data as it arrives. */
export function downloadStream(endpoint: string): Transfer {
  return async (signal, count) => {
    const url = `${endpoint}/api/test/download?bytes=${downloadFigures.requestBytes}&r=${randomToken()}`
    const response = await fetch(url, { cache: 'no-store', signal })
    // A network filter may replace the response with its own page and a successful status.
    const isPage = response.headers?.get('content-type')?.includes('html')
    if (!response.ok || !response.body || isPage) throw await refusal(response, count)
    const readChunk = chunkReader(response.body)
    let isEmpty = true
    for (let chunk = await readChunk(); !chunk.done; chunk = await readChunk()) {
      count(chunk.value.byteLength)
      isEmpty = false
    }
    // Count an empty response as an error. Otherwise the stream would send the next request without a pause.
    if (isEmpty) throw new Error('Empty download')
  }
}

const chunkBytes = 262_144

/**
 * Reuses one buffer if the browser can: at gigabits per second, a new one for every chunk would cause constant garbage
 * collection.
 */
function chunkReader(body: ReadableStream<Uint8Array<ArrayBuffer>>) {
  let reader: ReadableStreamBYOBReader
  try {
    reader = body.getReader({ mode: 'byob' })
  } catch {
    const plainReader = body.getReader()
    return () => plainReader.read()
  }
  let buffer = new ArrayBuffer(chunkBytes)
  return async () => {
    const chunk = await reader.read(new Uint8Array(buffer))
    if (chunk.value) buffer = chunk.value.buffer
    return chunk
  }
}

/** A completed request. Its times are those of `performance.now()`. */
export interface SentRequest {
  start: number
  end: number
  bytes: number
}

/** The largest request that the server or a proxy accepts. All streams of an upload share this limit. */
interface SizeLimit {
  bytes: number
}

/**
 * Returns a transfer that sends random bytes, twice as many each time, until a request takes long enough or a proxy
 * refuses its size. Completed requests are added to `sent`.
 */
export function uploadStream(endpoint: string, sent: SentRequest[], limit: SizeLimit): Transfer {
  const { firstRequestBytes, longRequest } = uploadFigures
  let wanted = firstRequestBytes
  return async (signal, count) => {
    const bytes = Math.min(wanted, limit.bytes)
    const start = performance.now()
    const response = await fetch(`${endpoint}/api/test/upload?r=${randomToken()}`, {
      method: 'POST',
      cache: 'no-store',
      headers: { 'content-type': 'application/octet-stream' },
      body: uploadPayload(bytes),
      signal,
    })
    if (!response.ok) {
      const error = await refusal(response, count)
      if (response.status !== tooLarge || bytes === firstRequestBytes) throw error
      limit.bytes = Math.min(limit.bytes, bytes / 2)
      return
    }
    await response.text()
    count(bytes)
    const end = performance.now()
    sent.push({ start, end, bytes })
    if (end - start < longRequest) wanted = bytes * 2
  }
}

/** The maximum number of random bytes that browsers create per call. */
const randomSliceBytes = 65_536

let randomBlock: Blob | undefined

/** Returns the first bytes of a random block. It is a blob, since browsers send parts of blobs without copying them. */
export function uploadPayload(bytes: number): Blob {
  randomBlock ??= createRandomBlock(uploadFigures.maxRequestBytes)
  return randomBlock.slice(0, bytes)
}

function createRandomBlock(bytes: number): Blob {
  const content = new Uint8Array(bytes)
  for (let start = 0; start < bytes; start += randomSliceBytes) {
    crypto.getRandomValues(content.subarray(start, start + randomSliceBytes))
  }
  return new Blob([content])
}

const tooLarge = 413

/** Resolves with a refused request's error. Discards the rest of the response, which would keep its connection busy. */
async function refusal(response: Response, count: (bytes: number) => void): Promise<Error> {
  count(0)
  await response.body?.cancel()
  return new Error(`HTTP ${response.status}`)
}
