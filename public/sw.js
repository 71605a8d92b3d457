// While there is a network, every page comes from it. Without one, what was opened before opens again.

addEventListener('install', (event) => {
  skipWaiting()
  // A measurement that had to wake the worker first would come out too slow.
  event.addRoutes?.({ condition: { urlPattern: '/api/*' }, source: 'network' })
})
addEventListener('activate', (event) => event.waitUntil(clients.claim()))

addEventListener('fetch', (event) => {
  const { request } = event
  const { origin, pathname } = new URL(request.url)
  if (request.method !== 'GET' || origin !== location.origin || pathname.startsWith('/~oauth')) return
  if (request.mode === 'navigate') event.respondWith(openPage(event, pathname))
  // A store that fails must not keep the site from working.
  else if (pathname.startsWith('/assets/')) event.respondWith(openFile(event).catch(() => fetch(request)))
})

/** The pages themselves write to these two caches as well. */
async function openPage(event, path) {
  const isPanel = path === '/adm' || path.startsWith('/adm/')
  const cacheName = isPanel ? 'zq-adm-shell-v2' : 'zq-pages-v2'
  const address = location.origin + path
  try {
    const page = await fetch(event.request)
    if (page.ok && page.headers.get('content-type')?.includes('text/html')) {
      const copy = page.clone()
      event.waitUntil(caches.open(cacheName).then((pages) => pages.put(address, copy)))
    }
    return page
  } catch (error) {
    if (path !== '/' && path.endsWith('/')) return Response.redirect(address.replace(/\/+$/, ''))
    const kept = await caches.match(address, { cacheName })
    if (kept) return kept
    throw error
  }
}

// A file under /assets/ never changes. It is kept in the cache of the period in which it was last used,
// and goes with that cache when the next period has passed as well.
const filesPrefix = 'zq-files-'
const periodMs = 45 * 24 * 60 * 60 * 1000

async function openFile(event) {
  const { request } = event
  const period = Math.floor(Date.now() / periodMs)
  const files = await caches.open(filesPrefix + period)
  const current = await files.match(request)
  if (current) return current

  const earlier = await caches.match(request)
  const file = earlier ?? (await fetch(request))
  if (file.ok) event.waitUntil(files.put(request, file.clone()))
  // Only with a network, where a file dropped too soon can be fetched again.
  if (!earlier) event.waitUntil(dropFilesBefore(period - 1))
  return file
}

async function dropFilesBefore(period) {
  const names = await caches.keys()
  const old = names.filter((name) => name.startsWith(filesPrefix) && Number(name.slice(filesPrefix.length)) < period)
  await Promise.all(old.map((name) => caches.delete(name)))
}
