import { extname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { FastResponse } from 'srvx'
import { staticMiddleware } from 'srvx/static'
import { findRedirect } from '#shell/redirects.ts'
import { encodingFor } from './compress.ts'
import { type Handler, notFound } from './responses.ts'
import { cachingOf, encodings, readSiteFiles, type SiteFile } from './siteFiles.ts'

/**
 * Answers with the files of a build, pages among them. They are read now, so that a view costs no more than a ping, and
 * so that the next version can be built beside the running host.
 */
export async function openPages(
  buildFolder = fileURLToPath(new URL('../dist', import.meta.url)),
): Promise<Handler> {
  const folder = join(buildFolder, 'client')
  const files = await readSiteFiles(folder)
  const filesOnDisk = staticMiddleware({ dir: folder, encodings: true })
  // Some folders have their own page for what is missing: the deepest come first.
  const missingPages = [...files.keys()]
    .filter((path) => path.endsWith('/404.html'))
    .sort((one, other) => other.length - one.length)
  // Pages that were open before an update go on asking for theirs.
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
    // Pages have addresses without it. The Android app alone takes the game's as a file.
    if (extension === '.html' && pathname !== '/jogo.html') return notFound()
    const file = request.headers.has('range') ? undefined : find(pathname)
    if (file) return send(file, request)
    const found = await filesOnDisk(request, () => earlierFiles(request, notFound))
    if (found.status < 400) found.headers.set('Cache-Control', cachingOf(pathname))
    return found

    function find(path: string): SiteFile | undefined {
      const encoding = encodingFor(request)
      return (encoding && files.get(path + encodings[encoding])) ?? files.get(path)
    }

    function findPage(): SiteFile | undefined {
      if (pathname === '/') return find('/index.html')
      // These files are pages under no address of their own.
      return /\/(index|404)$/.test(pathname) ? undefined : find(`${pathname}.html`)
    }

    function missingPage(): Response {
      const nearest = missingPages.find((path) => pathname.startsWith(path.slice(0, -'404.html'.length)))
      const page = nearest && find(nearest)
      return page ? send(page, request, 404) : notFound()
    }
  }
}

/** A browser that has the file already is told only that. */
function send({ body, etag, headers }: SiteFile, request: Request, status = 200): Response {
  const isKnown = status === 200 && request.headers.get('if-none-match')?.includes(etag)
  if (!isKnown) return new FastResponse(body, { status, headers })
  const { 'Content-Type': _, 'Content-Encoding': __, ...staying } = headers
  return new FastResponse(null, { status: 304, headers: staying })
}
