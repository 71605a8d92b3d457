import { languages, localizePath, stripLanguagePrefix } from '#shell/languages.ts'
import { fetchFromHost } from '#shell/network.ts'
import { isPreviewHost } from '#shell/previewHost.ts'
import { RELOAD_RETRY_EVENT, reloadBlocked } from '#shell/reloadGuard.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { cacheNewestPage, cachePageIfMissing, deleteFormerCaches } from './pageCaches.ts'

export const WORKER_SCRIPT_PATH = '/sw.js'

/** Registers the site's service worker, or removes it from pages that must not have one, such as previews. */
export async function registerServiceWorker({ autoReload = true } = {}): Promise<void> {
  if (typeof window === 'undefined' || !('serviceWorker' in navigator)) return
  try {
    if (isPreviewContext()) return await unregisterServiceWorkers()
    const { serviceWorker } = navigator
    if (serviceWorker.controller && autoReload) reloadOnceUpdated(serviceWorker)
    const registration = await serviceWorker.register(WORKER_SCRIPT_PATH, {
      scope: '/',
      updateViaCache: 'none',
    })
    keepUpdated(registration)
    await serviceWorker.ready
    if (window.caches) await deleteFormerCaches()
    void cacheOpenPage()
    // Wait until the service worker controls this page. Before that, the worker doesn't see the page's requests.
    if (serviceWorker.controller) warmUp()
    else serviceWorker.addEventListener('controllerchange', warmUp, { once: true })
  } catch {
    // Ignored: private windows and some browser settings don't allow service workers.
  }
}

/**
 * Registers a service worker that does nothing, for the thread that runs speed tests, whose script is in the same
 * folder. Otherwise, the thread's uploads would pass through the site's service worker, and browsers would keep copies
 * of them.
 */
export async function registerIdleServiceWorker(): Promise<void> {
  try {
    if (!isPreviewContext()) await navigator.serviceWorker?.register('/assets/sw.js')
  } catch {
    // Ignored: without it, speed tests only take up more memory.
  }
}

/** Stores the open page for offline visits, unless it is stored already. */
export async function cacheOpenPage(): Promise<void> {
  const path = location.pathname
  if (!('serviceWorker' in navigator) || /^\/(adm|~oauth)/.test(path)) return
  try {
    // Stops here if the page isn't allowed to have a service worker, because `ready` then never resolves.
    await navigator.serviceWorker.ready
    await cachePageIfMissing(path)
    // The installed game starts on this page, even if it was installed in another language.
    if (stripLanguagePrefix(path) === '/jogo') await cachePageIfMissing('/jogo')
  } catch {
    // Ignored: the next visit tries again.
  }
}

export async function unregisterServiceWorkers(): Promise<void> {
  const registrations = await navigator.serviceWorker.getRegistrations()
  const ours = registrations.filter(({ active, installing, waiting }) =>
    (active ?? installing ?? waiting)?.scriptURL.endsWith(WORKER_SCRIPT_PATH),
  )
  await Promise.all(ours.map((registration) => registration.unregister()))
}

/**
 * Returns whether the page must not have a service worker: in a frame, on preview hosts, and with `sw=off` in the URL.
 */
export function isPreviewContext(): boolean {
  try {
    if (window.self !== window.top) return true
  } catch {
    return true
  }
  return isPreviewHost(location.hostname) || new URLSearchParams(location.search).get('sw') === 'off'
}

/**
 * Reloads the page once an updated service worker has taken over. Waits until a reload wouldn't interrupt anything,
 * such as a test or a climb.
 */
export function reloadOnceUpdated(container: EventTarget, reload = () => location.reload()): void {
  let updated = false
  let reloading = false
  const tryReload = () => {
    if (!updated || reloading || reloadBlocked()) return
    reloading = true
    reload()
  }
  container.addEventListener('controllerchange', () => {
    updated = true
    tryReload()
  })
  window.addEventListener(RELOAD_RETRY_EVENT, () => queueMicrotask(tryReload))
}

function keepUpdated(registration: ServiceWorkerRegistration): void {
  const check = () => {
    if (navigator.onLine) registration.update().catch(() => {})
  }
  check()
  window.addEventListener('online', check)
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') check()
  })
}

/** Fetches the files that this page loaded before it had a service worker, so that the worker can store them. */
async function warmUp(): Promise<void> {
  await whenNoTestRuns()
  const urls = new Set([location.href])
  for (const { name } of performance.getEntriesByType('resource')) {
    if (isCacheable(name)) urls.add(name)
  }
  for (const url of urls) fetchFromHost(url, { credentials: 'same-origin' }).catch(() => {})
  // Also store the home page: the installed app opens there, even if it was installed from another page. The offline
  // page leads to the one in the visitor's language, which may change.
  for (const lang of languages) cacheNewestPage(localizePath('/', lang)).catch(() => {})
}

/**
 * Returns whether a URL that the page has already loaded may be fetched again for the cache. Only files may: fetching a
 * backend or server function URL again would repeat the call.
 */
function isCacheable(url: string): boolean {
  const { origin, pathname } = new URL(url)
  return origin === location.origin && !/^\/(api\/|_serverFn\/|~oauth|rest\/v1\/|auth\/v1\/)/.test(pathname)
}
