import { isAdminPath } from '#shell/paths.ts'

/** The cache of complete HTML pages, by address, which the service worker serves offline. */
const publicPages = 'zq-pages-v2'
const adminPages = 'zq-adm-shell-v2'
const formerCaches = ['zq-pages', 'zq-adm-shell']

export function cacheNameFor(path: string): string {
  return isAdminPath(path) ? adminPages : publicPages
}

export async function cachePageHtml(path: string, html: string): Promise<void> {
  if (!globalThis.caches) return
  const cache = await caches.open(cacheNameFor(path))
  const headers = { 'content-type': 'text/html; charset=utf-8' }
  await cache.put(new URL(path, location.origin), new Response(html, { headers }))
}

/** Fetches and stores a page's HTML, unless it is stored already. */
export async function keepPage(path: string): Promise<void> {
  const cache = await caches.open(cacheNameFor(path))
  const address = new URL(path, location.origin)
  if (await cache.match(address)) return
  const answer = await fetch(path, { credentials: 'same-origin' })
  if (answer.ok && answer.headers.get('content-type')?.includes('text/html')) await cache.put(address, answer)
}

/** Stores the start page with all its files: the installed app opens there, even if installed from another page. */
export async function keepStartPage(): Promise<void> {
  const answer = await fetch('/', { credentials: 'same-origin' })
  // On the panel's own host name, this address redirects to the panel.
  if (!answer.ok || answer.redirected) return
  const html = await answer.text()
  const files = new Set(html.match(/\/assets\/[^"]+/g))
  // The service worker stores each file that passes through it. With one missing, the older page would be better.
  await Promise.all([...files].map((file) => fetch(file)))
  await cachePageHtml('/', html)
}

export async function deleteFormerCaches(): Promise<void> {
  await Promise.allSettled(formerCaches.map((name) => caches.delete(name)))
}
