import { createHash } from 'node:crypto'
import { globSync, readFileSync, statSync } from 'node:fs'
import { extname, join } from 'node:path'
import { staticMiddleware } from 'srvx/static'
import { stripLanguagePrefix } from '#shell/languages.ts'

/** Larger files, such as the Android package, are read from the disk for each request. */
const maxKeptBytes = 1024 * 1024

/** MIME types that the server library doesn't know, by file extension. */
const furtherTypes: Record<string, string> = {
  '.webmanifest': 'application/manifest+json',
  '.wav': 'audio/wav',
}
/**
 * Images, styles and fonts keep their file names and rarely change, so browsers cache them for a week. This also makes
 * them available to offline pages.
 */
const weekCachedExtensions = ['.png', '.ico', '.jpg', '.css', '.woff2']

/** The encodings in which the build compresses text files, with their file extensions. */
export const encodings = { br: '.br', gzip: '.gz' }

/** A file, ready to be sent. */
export interface SiteFile {
  body: Uint8Array<ArrayBuffer>
  etag: string
  headers: Record<string, string>
}

/** Reads a folder's files. Resolves with a map of the files, keyed by their paths on the site. */
export async function readSiteFiles(folder: string): Promise<Map<string, SiteFile>> {
  const files = new Map<string, SiteFile>()
  const typeOf = createTypeLookup(folder)
  for (const entry of globSync('**/*', { cwd: folder, withFileTypes: true })) {
    const file = join(entry.parentPath, entry.name)
    const { size, mtime } = statSync(file)
    if (!entry.isFile() || size > maxKeptBytes) continue
    const body = readFileSync(file)
    const etag = `"${createHash('sha256').update(body).digest('base64url')}"`
    const path = file.slice(folder.length).replaceAll('\\', '/')
    const headers = { ...(await headersOf(path, typeOf)), ETag: etag, 'Last-Modified': mtime.toUTCString() }
    files.set(path, { body, etag, headers })
  }
  return files
}

/**
 * Returns a function that resolves with a file's MIME type. It asks the server library only once per extension, so that
 * the host starts quickly.
 */
function createTypeLookup(folder: string) {
  const send = staticMiddleware({ dir: folder })
  const types = new Map(Object.entries(furtherTypes))
  return async (path: string): Promise<string> => {
    const ending = extname(path)
    if (!types.has(ending)) {
      const request = new Request(`http://localhost${encodeURI(path)}`, { method: 'HEAD' })
      const type = (await send(request, () => new Response())).headers.get('content-type')
      if (type) types.set(ending, type)
    }
    return types.get(ending) ?? 'application/octet-stream'
  }
}

async function headersOf(
  path: string,
  typeOf: (path: string) => Promise<string>,
): Promise<Record<string, string>> {
  const [encoding, ending = ''] = Object.entries(encodings).find(([, ending]) => path.endsWith(ending)) ?? []
  const plainPath = path.slice(0, path.length - ending.length)
  const type = await typeOf(plainPath)
  const isPage = type.startsWith('text/html')
  // Game stores embed the game in a frame. Other sites can't frame any other page, as protection against clickjacking.
  const isFramed = stripLanguagePrefix(plainPath) === '/jogo.html'
  return {
    'Content-Type': type,
    'Cache-Control': cacheControlOf(plainPath),
    ...(encoding && { 'Content-Encoding': encoding }),
    ...(!encoding && !isPage && { 'Accept-Ranges': 'bytes' }),
    ...(/^text|\/json/.test(type) && { Vary: 'Accept-Encoding' }),
    ...(isPage && !isFramed && { 'Content-Security-Policy': "frame-ancestors 'self'" }),
  }
}

export function cacheControlOf(path: string): string {
  // The name contains a hash of the content, so the content never changes.
  if (path.startsWith('/assets/')) return 'max-age=31536000, immutable'
  return weekCachedExtensions.includes(extname(path)) ? 'public, max-age=604800' : 'no-cache'
}
