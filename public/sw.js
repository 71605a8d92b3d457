// Pages come from the site while it responds in time. Otherwise, those that were opened before come from the cache.

addEventListener('install', (event) => {
  skipWaiting()
  // Measurements bypass the worker: waking it first would make them too slow.
  event.addRoutes?.({ condition: { urlPattern: '/api/*' }, source: 'network' })
})
addEventListener('activate', (event) => event.waitUntil(clients.claim()))

addEventListener('fetch', (event) => {
  const { request } = event
  const { origin, pathname, search } = new URL(request.url)
  if (request.method !== 'GET' || origin !== location.origin || pathname.startsWith('/~oauth')) return
  if (request.mode === 'navigate') event.respondWith(openPage(event, pathname, search))
  else if (pathname.startsWith('/assets/')) {
    // Tries again: the cache may have failed, or a silent line may be back.
    const file = openFile(request).catch(() => download(request))
    // Safari refuses a script on later pages too if it once got no response at all.
    event.respondWith(file.catch(() => new Response(null, { status: 503 })))
  } else if (/^\/(fonts|sfx)\/|\.png$/.test(pathname)) event.respondWith(openFreshFile(event))
})

/** How long visitors wait for the site before they get a cached page: a device may be connected to a dead network. */
const timeoutMs = 4000

// Pages use the same caches: change these names and the period in `src/shell/worker/pageCaches.ts` too.
const sitePages = 'zq-pages-v2'
const panelPages = 'zq-adm-shell-v2'
// Files under /assets/ never change. Each is stored in the cache of the period in which it was last used. That cache
// is deleted once the following period is over as well, except for what cached pages need.
const filesPrefix = 'zq-files-'
const periodMs = 45 * 24 * 60 * 60 * 1000

/** Responds with a page, from the site or from a cache. */
async function openPage(event, path, query) {
  // People reload a page whose files don't arrive. It then needs new requests: the line of the earlier ones may be dead.
  arrivals.clear()
  const isPanel = path === '/adm' || path.startsWith('/adm/')
  const cacheName = isPanel ? panelPages : sitePages
  const address = location.origin + path
  const findKept = async () => {
    const tidyAddress = address.replace(/\/+$/, '')
    const page = await caches.match(tidyAddress, { cacheName })
    if (!page || !(await hasFiles(page.clone()))) return undefined
    return path !== '/' && path.endsWith('/') ? Response.redirect(tidyAddress + query) : page
  }
  const keep = async (page) => {
    if (!page.headers.get('content-type')?.includes('text/html')) return
    const copy = page.clone()
    // Frees space first. The site responds, so a file that is deleted too soon can be downloaded again.
    await (cleanup ??= dropFilesBefore(currentPeriod() - 1).catch(() => {}))
    for (const path of await listFiles(copy.clone())) await openFile(new Request(path))
    // Keeps the previous version until all files of the new one are stored: the visitor may leave before that, or the
    // device may be full.
    if (!(await hasFiles(copy.clone()))) return
    const pages = await caches.open(cacheName)
    await pages.put(address, copy)
  }
  const fresh = fetchFresh(event.request, AbortSignal.timeout(maxPageMs))
  return (await openFresh(event, fresh, findKept, keep)) ?? missingPage(path)
}

/** Resolves with whether a cached page's files are cached too. Earlier versions of this worker deleted some. */
async function hasFiles(page) {
  const files = await Promise.all((await listFiles(page)).map((path) => caches.match(path)))
  return files.every(Boolean)
}

/** Resolves with the paths of the scripts and styles without which a page doesn't work. */
async function listFiles(page) {
  return [...new Set((await page.text()).match(/\/assets\/[^"]+/g))]
}

/** Resolves with the site's response, or else with the cached one, if there is any. */
async function openFresh(event, fresh, find, keep) {
  const findKept = () => find().catch(() => undefined)
  const late = new Promise((resolve) => setTimeout(resolve, timeoutMs))
  try {
    // If the cached one is used, a late response isn't stored: the files of its version would have to be downloaded over
    // a slow line.
    const kept = await Promise.race([fresh.then(() => undefined), late.then(findKept)])
    if (kept) return kept
    const answer = await fresh
    if (answer.ok) event.waitUntil(keep(answer).catch(() => {}))
    return answer
  } catch {
    return findKept()
  }
}

async function fetchFresh(request, signal) {
  const answer = await fetch(request, { signal })
  // A proxy responds like this while its host is down.
  if (answer.status > 501) throw new Error(`Status ${answer.status}`)
  return answer
}

// If a connection silently dies, its requests stay open for many minutes, and six of them block all later ones. So pages
// and files stop waiting after a minute. Browsers don't end these requests when the page cancels its own.

const maxPageMs = 60_000
/** How long the line may be silent during downloads. Two attempts take a minute. */
const maxSilenceMs = 30_000

/** Cancels all downloads. */
let canceller = new AbortController()
let silence

/**
 * Cancels all downloads unless it is called again in time. A single download may take minutes: on a slow line, it waits
 * for the others.
 */
function expectTraffic() {
  clearTimeout(silence)
  silence = setTimeout(() => {
    canceller.abort()
    canceller = new AbortController()
  }, maxSilenceMs)
}

/** Resolves with a file once all of it has arrived. */
async function download(request) {
  expectTraffic()
  const answer = await fetchFresh(request, canceller.signal)
  await answer.clone().body?.pipeTo(new WritableStream({ write: expectTraffic }))
  return answer
}

const apologies = {
  pt: {
    heading: 'Sem conexão com o ZorboTest',
    text: 'Esta página ainda não foi salva neste aparelho. Ela abre assim que a conexão voltar.',
    home: 'Voltar ao início',
  },
  en: {
    heading: 'No connection to ZorboTest',
    text: 'This page isn’t saved on this device yet. It will open as soon as you’re back online.',
    home: 'Back to home',
  },
  es: {
    heading: 'Sin conexión con ZorboTest',
    text: 'Esta página todavía no está guardada en este dispositivo. Se abrirá en cuanto vuelva la conexión.',
    home: 'Volver al inicio',
  },
}

/** Returns a page to show until the site responds. The browser's own error page would stay, and blame the site. */
function missingPage(path) {
  const lang = /^\/(en|es)(?=\/|$)/.exec(path)?.[1] ?? 'pt'
  const { heading, text, home } = apologies[lang]
  const html = `<!doctype html>
<html lang="${lang}">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>ZorboTest</title>
<style>
  :root { color-scheme: light dark }
  body { max-width: 26rem; margin: 0 auto; padding: 20vh 1.25rem; font: 1.0625rem/1.6 system-ui, sans-serif; text-align: center; text-wrap: balance }
  h1 { font-size: 1.5rem; line-height: 1.3 }
  a { display: inline-block; margin-top: 1rem; padding: 0.75rem 1.75rem; border-radius: 2rem; background: #0e7490; color: #fff; font-weight: 600; text-decoration: none }
</style>
<h1>${heading}</h1>
<p>${text}</p>
<a href="/${lang === 'pt' ? '' : lang}">${home}</a>
<script>
  // Redirects aren't followed: they may lead to a login on another site, which only a page can open.
  const ask = () => fetch('', { method: 'HEAD', redirect: 'manual', signal: AbortSignal.timeout(4000) })
  // Reloads only once: over a slow line, a second reload would cancel the first, again and again.
  new Promise((isBack) => setInterval(() => ask().then(({ status }) => status < 502 && isBack(), () => {}), 2000))
    .then(() => location.reload())
  // After a link, Back only changes the address, and the previous page may be saved.
  addEventListener('popstate', () => location.reload())
</script>`
  return new Response(html, { status: 503, headers: { 'content-type': 'text/html; charset=utf-8' } })
}

/** Settles once old files are deleted. That happens once each time the browser starts this worker. */
let cleanup

/**
 * Files under /assets/ that are being stored, by URL. Pages and this worker often need the same file at the same time, and
 * Safari would download it twice.
 */
const arrivals = new Map()

async function openFile(request) {
  const files = await caches.open(filesPrefix + currentPeriod())
  const current = await files.match(request)
  if (current) return current

  const { url } = request
  if (!arrivals.has(url)) arrivals.set(url, storeFile(request).finally(() => arrivals.delete(url)))
  return (await arrivals.get(url)).clone()
}

async function storeFile(request) {
  const file = (await caches.match(request)) ?? (await download(request))
  // Fails if the device is full.
  if (file.ok) await keepOnce(request, file.clone()).catch(() => {})
  return file
}

/** Fonts, pictures and sounds keep their names when they change, so the cache is only a fallback for them. */
async function openFreshFile(event) {
  const { request } = event
  const findKept = () => caches.match(request)
  const keep = (file) => keepOnce(request, file.clone())
  const fresh = download(request).catch(() => download(request))
  return (await openFresh(event, fresh, findKept, keep)) ?? Response.error()
}

async function keepOnce(request, file) {
  const files = await caches.open(filesPrefix + currentPeriod())
  if (!(await files.match(request))) await files.put(request, file)
}

function currentPeriod() {
  return Math.floor(Date.now() / periodMs)
}

async function dropFilesBefore(period) {
  const names = await caches.keys()
  const old = names.filter((name) => name.startsWith(filesPrefix) && Number(name.slice(filesPrefix.length)) < period)
  if (!old.length) return
  const pages = await Promise.all([sitePages, panelPages].map(async (name) => (await caches.open(name)).matchAll()))
  const needed = new Set((await Promise.all(pages.flat().map(listFiles))).flat())
  for (const name of old) {
    const files = await caches.open(name)
    for (const request of await files.keys()) {
      const { pathname } = new URL(request.url)
      // Fonts, pictures and sounds are few, and pages don't name all of them.
      if (/\.(js|css)$/.test(pathname) && !needed.has(pathname)) await files.delete(request)
    }
    // Moves the others one by one: a full device has no space for two copies of them all.
    for (const request of await files.keys()) {
      await keepOnce(request, await files.match(request))
      await files.delete(request)
    }
    await caches.delete(name)
  }
}
