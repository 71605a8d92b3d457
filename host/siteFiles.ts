import { createHash } from 'node:crypto'
import { globSync, readFileSync, statSync } from 'node:fs'
import { extname, join } from 'node:path'
import { stripLanguagePrefix } from '#shell/languages.ts'

/** Larger ones, such as the Android package, go from the disk to the visitor. */
const largestKept = 1024 * 1024

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.txt': 'text/plain; charset=utf-8',
  '.json': 'application/json',
  '.webmanifest': 'application/manifest+json',
  '.woff2': 'font/woff2',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.ico': 'image/vnd.microsoft.icon',
  '.wav': 'audio/wav',
}
/** These keep their names and seldom change. A page that opens without a network needs them too. */
const looks = ['.png', '.ico', '.jpg', '.css', '.woff2']

/** How the build has compressed texts, and the endings of these files. */
export const encodings = { br: '.br', gzip: '.gz' }

/** A file, ready to be sent. */
export interface SiteFile {
  body: Uint8Array<ArrayBuffer>
  etag: string
  headers: Record<string, string>
}

/** Reads a folder's files, by their paths on the site. */
export function readSiteFiles(folder: string): Map<string, SiteFile> {
  const files = new Map<string, SiteFile>()
  for (const entry of globSync('**/*', { cwd: folder, withFileTypes: true })) {
    const file = join(entry.parentPath, entry.name)
    const { size, mtime } = statSync(file)
    if (!entry.isFile() || size > largestKept) continue
    const body = readFileSync(file)
    const etag = `"${createHash('sha256').update(body).digest('base64url')}"`
    const path = file.slice(folder.length).replaceAll('\\', '/')
    const headers = { ...headersOf(path), ETag: etag, 'Last-Modified': mtime.toUTCString() }
    files.set(path, { body, etag, headers })
  }
  return files
}

function headersOf(path: string): Record<string, string> {
  const [encoding, ending = ''] = Object.entries(encodings).find(([, ending]) => path.endsWith(ending)) ?? []
  const plainPath = path.slice(0, path.length - ending.length)
  const type = types[extname(plainPath)] ?? 'application/octet-stream'
  const isPage = type === types['.html']
  // Stores show the game inside of their own pages. Around any other page a frame could only be a trap.
  const isFramed = stripLanguagePrefix(plainPath) === '/jogo.html'
  return {
    'Content-Type': type,
    'Cache-Control': cachingOf(plainPath),
    ...(encoding && { 'Content-Encoding': encoding }),
    ...(!encoding && !isPage && { 'Accept-Ranges': 'bytes' }),
    ...(/^text|\/json/.test(type) && { Vary: 'Accept-Encoding' }),
    ...(isPage && !isFramed && { 'Content-Security-Policy': "frame-ancestors 'self'" }),
  }
}

export function cachingOf(path: string): string {
  // A hashed name never changes its content.
  if (path.startsWith('/assets/')) return 'max-age=31536000, immutable'
  return looks.includes(extname(path)) ? 'public, max-age=604800' : 'no-cache'
}
