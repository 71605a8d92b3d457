/*
 * Compresses text responses for browsers that accept Brotli or gzip. `compress` reads the whole
 * text into memory first, since both the choice of an encoding and the `Content-Length` depend on
 * sizes.
 */
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'
import { FastResponse } from 'srvx'

const minBytes = 1_000
const textTypes = /^(text\/|application\/json)/

const compressors = {
  // Brotli's default quality, 11, is far slower, and the response waits for the result.
  br: (text: ArrayBuffer) =>
    promisify(brotliCompress)(text, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: (text: ArrayBuffer) => promisify(gzip)(text),
}

/** Returns the best compression that the visitor's browser accepts, if any. */
export function encodingFor({ headers }: Request): keyof typeof compressors | undefined {
  const accepted = headers.get('accept-encoding') ?? ''
  return (['br', 'gzip'] as const).find((name) => accepted.includes(name))
}

/** Compresses a response that contains text, and sets its length. */
export async function compress(response: Response, request: Request): Promise<Response> {
  // Returns before the body is read, since a body can be read only once.
  if (!textTypes.test(response.headers.get('content-type') ?? '')) return response
  const headers = new Headers(response.headers)
  headers.append('Vary', 'Accept-Encoding')
  const text = await response.arrayBuffer()
  // A text of 999 bytes stays as it is, one of 1,000 may be compressed.
  const encoding = text.byteLength < minBytes ? undefined : encodingFor(request)
  if (encoding) headers.set('Content-Encoding', encoding)
  const body = encoding ? await compressors[encoding](text) : text
  headers.set('Content-Length', String(body.byteLength))
  return new FastResponse(body, { status: response.status, headers })
}
