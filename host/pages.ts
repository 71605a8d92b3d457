import { extname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { FastResponse } from 'srvx'
import { staticMiddleware } from 'srvx/static'
import { findRedirect } from '#shell/redirects.ts'
import { encodingFor } from './compress.ts'
import { type Handler, notFound } from './responses.ts'
import { cacheControlOf, encodings, readSiteFiles, type SiteFile } from './siteFiles.ts'

/**
 * Resolves with a handler for the pages and files of a build. Reads all small files beforehand, so that a page view
 * takes no longer than a ping, and the next version can be built while the host runs.
 */
export async function openPages(
  buildFolder = fileURLToPath(new URL('../dist', import.meta.url)),
): Promise<Handler> {
  const folder = join(buildFolder, 'client')
  const files = await readSiteFiles(folder)
  const filesOnDisk = staticMiddleware({ dir: folder, encodings: true })
  // Some folders have their own 404 page. The most deeply nested ones are checked first.
  const missingPages = [...files.keys()]
    .filter((path) => path.endsWith('/404.html'))
    .sort((one, other) => other.length - one.length)
  // Pages that were open before an update still request files of the previous build.
  const earlierFiles = staticMiddleware({ dir: join(buildFolder, 'earlier'), encodings: true })

  return async function handlePage(request) {
    if (request.method !== 'GET' && request.method !== 'HEAD') {
      return new FastResponse(null, { status: 405, headers: { Allow: 'GET, HEAD' } })
    }
    const { hostname, pathname, search } = new URL(request.url)
    const moved = findRedirect(hostname, pathname + search)
    if (moved) {
      const headers = { Location: moved.href, 'Cache-Control': 'no-cache' }
      return new FastResponse(null, { status: moved.status, headers })
    }
    const extension = extname(pathname)
    if (!extension) {
      const page = findPage()
      return page ? send(page, request) : missingPage()
    }
    // Page URLs have no `.html`. Only the Android app requests one, `/jogo.html`.
    if (extension === '.html' && pathname !== '/jogo.html') return notFound()
    const file = request.headers.has('range') ? undefined : find(pathname)
    if (file) return send(file, request)
    const found = await filesOnDisk(request, () => earlierFiles(request, notFound))
    if (found.status < 400) found.headers.set('Cache-Control', cacheControlOf(pathname))
    return found

    function find(path: string): SiteFile | undefined {
      const encoding = encodingFor(request)
      return (encoding && files.get(path + encodings[encoding])) ?? files.get(path)
    }

    function findPage(): SiteFile | undefined {
      if (pathname === '/') return find('/index.html')
      // `index.html` and `404.html` can't be requested by name.
      return /\/(index|404)$/.test(pathname) ? undefined : find(`${pathname}.html`)
    }

    function missingPage(): Response {
      const nearest = missingPages.find((path) => pathname.startsWith(path.slice(0, -'404.html'.length)))
      const page = nearest && find(nearest)
      return page ? send(page, request, 404) : notFound()
    }
  }
}

/** Sends a file, or just status 304 if the browser already has it. */
function send({ body, etag, headers }: SiteFile, request: Request, status = 200): Response {
  const isKnown = status === 200 && request.headers.get('if-none-match')?.includes(etag)
  if (!isKnown) return new FastResponse(body, { status, headers })
  const { 'Content-Type': _, 'Content-Encoding': __, ...staying } = headers
  return new FastResponse(null, { status: 304, headers: staying })
}
