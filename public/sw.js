// While the site answers soon, every page comes from it. Otherwise, what was opened before opens again.

addEventListener('install', (event) => {
  skipWaiting()
  // A measurement that had to wake the worker first would come out too slow.
  event.addRoutes?.({ condition: { urlPattern: '/api/*' }, source: 'network' })
})
addEventListener('activate', (event) => event.waitUntil(clients.claim()))

addEventListener('fetch', (event) => {
  const { request } = event
  const { origin, pathname, search } = new URL(request.url)
  if (request.method !== 'GET' || origin !== location.origin || pathname.startsWith('/~oauth')) return
  if (request.mode === 'navigate') event.respondWith(openPage(event, pathname, search))
  // A store that fails must not keep the site from working.
  else if (pathname.startsWith('/assets/')) {
    const file = openFile(event).catch(() => fetchFresh(request))
    // Safari remembers on every later page, too, which code got no answer at all.
    event.respondWith(file.catch(() => new Response(null, { status: 503 })))
  } else if (/^\/(fonts|sfx)\/|\.png$/.test(pathname)) event.respondWith(openFreshFile(event))
})

/** So long may a visitor wait for what this device has kept: a device in a network may have a dead line. */
const timeoutMs = 4000

/** The pages themselves write to these two caches as well. */
async function openPage(event, path, query) {
  const isPanel = path === '/adm' || path.startsWith('/adm/')
  const cacheName = isPanel ? 'zq-adm-shell-v2' : 'zq-pages-v2'
  const address = location.origin + path
  const findKept = async () => {
    const tidyAddress = address.replace(/\/+$/, '')
    const page = await caches.match(tidyAddress, { cacheName })
    return page && path !== '/' && path.endsWith('/') ? Response.redirect(tidyAddress + query) : page
  }
  const keep = async (page) => {
    if (!page.headers.get('content-type')?.includes('text/html')) return
    const copy = page.clone()
    const pages = await caches.open(cacheName)
    await pages.put(address, copy)
  }
  return (await openFresh(event, findKept, keep)) ?? missingPage(path)
}

/** The site's answer, or else what was kept, if there is any. */
async function openFresh(event, find, keep) {
  const findKept = () => find().catch(() => undefined)
  const fresh = fetchFresh(event.request)
  const late = new Promise((resolve) => setTimeout(resolve, timeoutMs))
  try {
    // A page that comes later isn't kept either: nobody has loaded its files.
    const kept = await Promise.race([fresh.then(() => undefined), late.then(findKept)])
    if (kept) return kept
    const answer = await fresh
    if (answer.ok) event.waitUntil(keep(answer).catch(() => {}))
    return answer
  } catch {
    return findKept()
  }
}

async function fetchFresh(request) {
  const answer = await fetch(request)
  // So answers a proxy whose host is away.
  if (answer.status > 501) throw new Error(`Status ${answer.status}`)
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

/** Stands in for a page until the site answers: the browser's own error would stay, and call the site broken. */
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
<a href="/">${home}</a>
<script>
  // A sign-in in front of the site may lead to another one, where only the page itself can follow.
  const ask = () => fetch('', { method: 'HEAD', redirect: 'manual' })
  // Over a slow line a second reload would break off the first, and a download would begin again and again.
  new Promise((isBack) => setInterval(() => ask().then(({ status }) => status < 502 && isBack(), () => {}), 2000))
    .then(() => location.reload())
</script>`
  return new Response(html, { status: 503, headers: { 'content-type': 'text/html; charset=utf-8' } })
}

// A file under /assets/ never changes. It is kept in the cache of the period in which it was last used,
// and goes with that cache when the next period has passed as well.
const filesPrefix = 'zq-files-'
const periodMs = 45 * 24 * 60 * 60 * 1000

async function openFile(event) {
  const { request } = event
  const period = currentPeriod()
  const files = await caches.open(filesPrefix + period)
  const current = await files.match(request)
  if (current) return current

  const earlier = await caches.match(request)
  const file = earlier ?? (await fetchFresh(request))
  if (file.ok) event.waitUntil(files.put(request, file.clone()))
  // Only with a network, where a file dropped too soon can be fetched again.
  if (!earlier) event.waitUntil(dropFilesBefore(period - 1))
  return file
}

/** Fonts, pictures and sounds keep their names when they change: a kept one only stands in for what doesn't come. */
async function openFreshFile(event) {
  const { request } = event
  const findKept = () => caches.match(request)
  const keep = (file) => keepOnce(request, file.clone())
  return (await openFresh(event, findKept, keep)) ?? Response.error()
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
  await Promise.all(old.map((name) => caches.delete(name)))
}
