import { sessionStore } from './storage.ts'

declare global {
  interface Window {
    /** Set once the page's scripts run. */
    __isAlive?: boolean
  }
}

/**
 * A page whose code doesn't come is drawn, but nothing on it works: it is loaded anew once that code can be had. Safari
 * remembers for good what failed to be preloaded, until a plain request for it is answered: so all of it is asked for, also
 * where a working page lacks something. The function stands alone: its text goes into the page.
 */
function watchFirstCode(): void {
  let isAsking = false

  async function ask(): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve, 2000))
    const links = [...document.querySelectorAll<HTMLLinkElement>('link[rel=modulepreload]')]
    const answers = await Promise.all(links.map(({ href }) => fetch(href))).catch(() => null)
    const isThere = answers?.every(({ status }) => status < 500)
    if (!answers || !(isThere || window.__isAlive)) return ask()
    isAsking = false
    if (window.__isAlive || window.sessionStorage.getItem('zq:revived')) return
    window.sessionStorage.setItem('zq:revived', '1')
    location.reload()
  }

  const hear = () => {
    if (!isAsking) void ask()
    isAsking = true
  }
  addEventListener('vite:preloadError', hear)
  addEventListener('error', ({ target }) => (target as HTMLScriptElement).type === 'module' && hear(), true)
}

/** Set where a page was loaded anew for that, until its scripts run: what didn't help once won't help the next time. */
const revivedKey = 'zq:revived'

export function endFirstCodeWatch(): void {
  window.__isAlive = true
  sessionStore.remove(revivedKey)
}

/** Runs inline before the page's own scripts. */
export const firstCodeWatch = `(${watchFirstCode})()`
