import { QueryClient } from '@tanstack/react-query'
import { type AnyRouter, createRouter } from '@tanstack/react-router'
import { PageErrorPage } from '#app/PageErrorPage.tsx'
import type { RouterContext } from '#app/routerContext.ts'
import { languageRewrite } from '#shell/languageRewrite.ts'
import { handleLoadFailure } from '#shell/missingCode.ts'
import { routeTree } from './routeTree.gen.ts'

/** Creates the router: one per page load, and one for each page that is prerendered. */
export function createAppRouter() {
  const context: RouterContext = { queryClient: new QueryClient(), i18n: { lang: 'pt' } }
  const router = createRouter({
    routeTree,
    context,
    rewrite: languageRewrite(context.i18n),
    scrollRestoration: () => !(staysInPlace ?? isPageScrolled()),
    scrollRestorationBehavior: 'instant',
    defaultPreloadStaleTime: 0,
    defaultErrorComponent: PageErrorPage,
    defaultOnCatch: (error) => void handleLoadFailure(location.pathname, error),
    trailingSlash: 'preserve',
    // Keeps query strings exactly as written. By default, the router would rewrite them, for example in links from
    // campaigns.
    parseSearch: (query) => ({ query }),
    stringifySearch: ({ query = '' }) => query,
  })
  let shownLang = context.i18n.lang
  /**
   * Whether the page keeps its scroll position: on the first load, or if only the language changes. Undefined before
   * the first load.
   */
  let staysInPlace: boolean | undefined
  router.subscribe('onBeforeLoad', ({ fromLocation, pathChanged }) => {
    const { lang } = context.i18n
    staysInPlace = !fromLocation || (lang !== shownLang && !pathChanged)
    // Makes links rebuild their cached URLs after a change of language.
    if (lang !== shownLang) router.update(router.options)
    shownLang = lang
  })
  if (typeof document !== 'undefined') {
    router.subscribe('onRendered', trackPagePosition)
    releaseClosedDialogs(router)
    restoreCachedPosition()
  }
  return router
}

/**
 * Makes the router store the page's scroll position when the visitor leaves, even if they don't scroll any more. By
 * itself, the router would ignore scrolling before hydration or before a change of language, and Back would lead to the
 * top of the page.
 */
function trackPagePosition(): void {
  document.dispatchEvent(new Event('scroll'))
}

/**
 * The router keeps references to all scrolled elements until another page opens, to restore their scroll positions.
 * During a long game, closed dialogs would therefore use up memory. Once a dialog has been removed, this makes the
 * router store all positions and release the elements.
 */
function releaseClosedDialogs(router: AnyRouter): void {
  const scrolled = new Set<Node>()
  const note = ({ target }: Event) => {
    if (Array.from(scrolled).some(({ isConnected }) => !isConnected)) {
      const { resolvedLocation: here, isLoading } = router.state
      // Do nothing while another page is loading: the router then drops its references to removed elements by itself.
      if (!here || isLoading) return
      const unchanged = { pathChanged: false, hrefChanged: false, hashChanged: false }
      router.emit({ type: 'onBeforeLoad', fromLocation: here, toLocation: here, ...unchanged })
      scrolled.clear()
      trackPagePosition()
    }
    scrolled.add(target as Node)
  }
  document.addEventListener('scroll', note, true)
}

/**
 * Restores the scroll position when the page returns from the back/forward cache. Safari would restore it only after
 * `pageshow`, when the router has already turned that off.
 */
function restoreCachedPosition(): void {
  let top = 0
  addEventListener('pagehide', () => {
    top = scrollY
  })
  addEventListener('pageshow', ({ persisted }) => persisted && scrollTo({ top, behavior: 'instant' }))
}

/**
 * Returns whether the browser has already restored the scroll position. After a reload, Safari hasn't yet, so the
 * router does it. Unlike `window`, `globalThis` also exists during prerendering.
 */
const isPageScrolled = () => globalThis.scrollY !== 0

export { createAppRouter as getRouter }

declare module '@tanstack/react-router' {
  interface Register {
    router: ReturnType<typeof createAppRouter>
  }
}
