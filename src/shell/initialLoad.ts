import { sessionStore } from './storage.ts'

declare global {
  interface Window {
    /** Set once the page's scripts run. */
    __isAlive?: boolean
  }
}

/**
 * If a page's code fails to load, the page is visible but nothing on it works. This waits until the code can be
 * fetched, then reloads the page. It requests all preloaded files, even if the page works: after a failed preload,
 * Safari never loads the file until a plain request for it succeeds. The function must be self-contained, because its
 * source text goes into the page.
 */
function watchInitialLoad(): void {
  let isWaiting = false

  async function reloadWhenAvailable(): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve, 2000))
    const links = [...document.querySelectorAll<HTMLLinkElement>('link[rel=modulepreload]')]
    // A slow line needs several rounds. Browsers keep the files that arrived.
    const fetchFile = ({ href }: HTMLLinkElement) => fetch(href, { signal: AbortSignal.timeout(60_000) })
    const responses = await Promise.all(links.map(fetchFile)).catch(() => null)
    const areAvailable = responses?.every(({ status }) => status < 500)
    if (!responses || !(areAvailable || window.__isAlive)) return reloadWhenAvailable()
    isWaiting = false
    if (window.__isAlive || window.sessionStorage.getItem('zq:revived')) return
    window.sessionStorage.setItem('zq:revived', '1')
    location.reload()
  }

  const handleFailure = () => {
    if (!isWaiting) void reloadWhenAvailable()
    isWaiting = true
  }
  addEventListener('vite:preloadError', handleFailure)
  addEventListener(
    'error',
    ({ target }) => (target as HTMLScriptElement).type === 'module' && handleFailure(),
    true,
  )
}

/**
 * Session storage key, set when missing code causes a reload, and removed once the page's scripts run. While it is set,
 * the page isn't reloaded again: if one reload didn't help, another won't.
 */
const reloadedKey = 'zq:revived'

export function endInitialLoadWatch(): void {
  window.__isAlive = true
  sessionStore.remove(reloadedKey)
}

/** Runs inline, before the page's script files. */
export const initialLoadScript = `(${watchInitialLoad})()`
