import { globSync } from 'node:fs'
import { extname, join } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import type { ServerRequest } from 'srvx'
import { staticMiddleware } from 'srvx/static'
import { stripLanguagePrefix } from '#shell/languages.ts'
import { type Answer, notFound } from './answers.ts'
import { compress } from './compress.ts'

type RenderPage = (request: Request) => Response | Promise<Response>

const yearSeconds = 31_536_000
/** Icons and fonts keep their names and seldom change. A page that opens without a network needs them too. */
const lookExtensions = ['.png', '.ico', '.jpg', '.css', '.woff2']
const looksCaching = 'public, max-age=604800'

export interface PagesOptions {
  /**
   * What the build has made: `client` with the browsers' files, `earlier` with those of the builds before, and `server`
   * with the renderer of pages.
   */
  buildFolder?: string
  /** Renders pages in the place of the build's renderer. */
  renderPage?: RenderPage
}

/** Answers with the build's files and, for every address that can't be a file, with a rendered page. */
export async function openPages(options: PagesOptions = {}): Promise<Answer> {
  const buildFolder = options.buildFolder ?? fileURLToPath(new URL('../dist', import.meta.url))
  const renderPage = options.renderPage ?? (await loadRenderer(buildFolder))
  const filesFolder = join(buildFolder, 'client')
  // A hashed name never changes its content.
  const hashed = { maxAge: yearSeconds, immutable: true, encodings: true }
  const hashedFiles = staticMiddleware({ dir: filesFolder, ...hashed })
  const earlierFiles = staticMiddleware({ dir: join(buildFolder, 'earlier'), ...hashed })
  const otherFiles = staticMiddleware({ dir: filesFolder, encodings: true })

  return async function answerPage(request: ServerRequest): Promise<Response> {
    const { pathname } = new URL(request.url)
    if (pathname.startsWith('/assets/')) {
      return hashedFiles(request, () => earlierFiles(request, notFound))
    }
    const extension = extname(pathname)
    if (!extension) return finishPage(await renderPage(request), request)
    const file = await otherFiles(request, notFound)
    const isKept = file.ok || file.status === 304
    const isLook = isKept && lookExtensions.includes(extension)
    file.headers.set('Cache-Control', isLook ? looksCaching : 'no-cache')
    if (extension === '.webmanifest' && file.ok) file.headers.set('Content-Type', 'application/manifest+json')
    return file
  }
}

async function loadRenderer(buildFolder: string): Promise<RenderPage> {
  const folder = join(buildFolder, 'server')
  const load = (file: string) => import(pathToFileURL(join(folder, file)).href)
  const built = await load('server.js')
  // Otherwise each page's code would be read at its first visit, and one that could not be read then is gone for good.
  await Promise.all(globSync('assets/*.js', { cwd: folder }).map(load))
  return built.default.fetch
}

async function finishPage(page: Response, request: Request): Promise<Response> {
  const headers = new Headers(page.headers)
  if (!headers.has('cache-control')) headers.set('Cache-Control', 'no-cache')
  // Stores show the game inside of their own pages. Around any other page a frame could only be a trap.
  if (stripLanguagePrefix(new URL(request.url).pathname) !== '/jogo') {
    headers.set('Content-Security-Policy', "frame-ancestors 'self'")
  }
  return compress(new Response(page.body, { status: page.status, headers }), request)
}
