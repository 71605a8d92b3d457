import { fetchFromHost } from '#shell/network.ts'
import { isAdminPath } from '#shell/paths.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'

/** The cache of complete HTML pages, by URL, which the service worker serves offline. */
const publicPageCache = 'zq-pages-v2'
const adminPageCache = 'zq-adm-shell-v2'
const formerCaches = ['zq-pages', 'zq-adm-shell']

export function cacheNameFor(path: string): string {
  return isAdminPath(path) ? adminPageCache : publicPageCache
}

export async function cachePageHtml(path: string, html: string): Promise<void> {
  if (!globalThis.caches) return
  const cache = await caches.open(cacheNameFor(path))
  const headers = { 'content-type': 'text/html; charset=utf-8' }
  await cache.put(new URL(path, location.origin), new Response(html, { headers }))
}

/** Stores a page for offline visits, unless some version of it is stored already, with its files. */
export async function cachePageIfMissing(path: string): Promise<void> {
  const pages = await caches.open(cacheNameFor(path))
  const page = await pages.match(new URL(path, location.origin))
  if (!page || !(await hasFiles(await page.text()))) await cacheNewestPage(path)
}

/** Resolves with whether all files of a page are stored. The service worker opens only such pages. */
async function hasFiles(html: string): Promise<boolean> {
  const files = await Promise.all(listFiles(html).map((file) => caches.match(file)))
  return files.every(Boolean)
}

/**
 * Stores the newest version of a page once all its files are stored. If one is missing, the page isn't stored either:
 * it wouldn't work. Waits until no speed test is running.
 */
export async function cacheNewestPage(path: string): Promise<void> {
  await whenNoTestRuns()
  const page = await fetchFromHost(path, { credentials: 'same-origin' })
  // Don't store a redirected page: on the panel's host name, `/` leads to the panel.
  if (!page.ok || page.redirected || !page.headers.get('content-type')?.includes('text/html')) return
  const html = await page.clone().text()
  const files = await caches.open(getFileCacheName())
  for (const file of listFiles(html)) {
    await whenNoTestRuns()
    if (await files.match(file)) continue
    const response = await fetch(file)
    if (!response.ok) return
    await files.put(file, response)
  }
  const pages = await caches.open(cacheNameFor(path))
  await pages.put(new URL(path, location.origin), page)
}

function listFiles(html: string): string[] {
  return [...new Set(html.match(/\/assets\/[^"]+/g))]
}

/** Returns the name of the service worker's current cache for files: see `public/sw.js`. */
function getFileCacheName(): string {
  return `zq-files-${Math.floor(Date.now() / (45 * 24 * 60 * 60 * 1000))}`
}

export async function deleteFormerCaches(): Promise<void> {
  await Promise.allSettled(formerCaches.map((name) => caches.delete(name)))
}
