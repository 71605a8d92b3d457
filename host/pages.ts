import { extname } from 'node:path'
import { Readable } from 'node:stream'
import { constants, createBrotliCompress, createGzip } from 'node:zlib'
import type { ServerRequest } from 'srvx'
import { staticMiddleware } from 'srvx/static'
import { notFound, streamed } from './answers.ts'

export type RenderPage = (request: Request) => Response | Promise<Response>

const yearSeconds = 31_536_000

/** Answers with the build's files and, for every address that can't be a file, with a rendered page. */
export function createPages(filesFolder: string, renderPage: RenderPage) {
  // A hashed name never changes its content; every other file is asked for again each time.
  const hashedFiles = staticMiddleware({
    dir: filesFolder,
    maxAge: yearSeconds,
    immutable: true,
    encodings: true,
  })
  const otherFiles = staticMiddleware({ dir: filesFolder, encodings: true })

  return async function answerPage(request: ServerRequest): Promise<Response> {
    const { pathname } = new URL(request.url)
    if (pathname.startsWith('/assets/')) return hashedFiles(request, notFound)
    const extension = extname(pathname)
    if (!extension) return compressed(fresh(await renderPage(request)), request)
    const file = fresh(await otherFiles(request, notFound))
    if (extension === '.webmanifest' && file.ok) file.headers.set('Content-Type', 'application/manifest+json')
    return file
  }
}

function fresh(answer: Response): Response {
  if (!answer.headers.has('cache-control')) answer.headers.set('Cache-Control', 'no-cache')
  return answer
}

/** Compresses a page without holding it back: what is rendered so far goes out at once. */
function compressed(page: Response, request: Request): Response {
  const accepted = request.headers.get('accept-encoding') ?? ''
  const encoding = /\bbr\b/.test(accepted) ? 'br' : /\bgzip\b/.test(accepted) ? 'gzip' : undefined
  const isText = page.headers.get('content-type')?.startsWith('text/')
  if (!page.body || !encoding || !isText || page.headers.has('content-encoding')) return page
  const compressor =
    encoding === 'br'
      ? createBrotliCompress({
          flush: constants.BROTLI_OPERATION_FLUSH,
          params: { [constants.BROTLI_PARAM_QUALITY]: 4 },
        })
      : createGzip({ flush: constants.Z_SYNC_FLUSH })
  const headers = new Headers(page.headers)
  headers.set('Content-Encoding', encoding)
  headers.append('Vary', 'Accept-Encoding')
  headers.delete('Content-Length')
  const body = Readable.fromWeb(page.body as import('node:stream/web').ReadableStream)
  body.on('error', (error) => compressor.destroy(error))
  return streamed(body.pipe(compressor), { status: page.status, headers })
}
