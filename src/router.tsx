import { QueryClient } from '@tanstack/react-query'
import { type AnyRouter, createRouter } from '@tanstack/react-router'
import { PageErrorPage } from '#app/PageErrorPage.tsx'
import type { RouterContext } from '#app/routerContext.ts'
import { languageRewrite } from '#shell/languageRewrite.ts'
import { recordFailure } from '#shell/missingCode.ts'
import { routeTree } from './routeTree.gen.ts'

/** Creates the router: one per page load, and on the server one per request. */
export function createAppRouter() {
  const context: RouterContext = { queryClient: new QueryClient(), i18n: { lang: 'pt' } }
  const router = createRouter({
    routeTree,
    context,
    rewrite: languageRewrite(context.i18n),
    scrollRestoration: () => !(staysInPlace ?? isBeingRead()),
    scrollRestorationBehavior: 'instant',
    defaultPreloadStaleTime: 0,
    defaultErrorComponent: PageErrorPage,
    defaultOnCatch: (error) => void recordFailure(location.pathname, error),
    trailingSlash: 'preserve',
    // Queries come with links from elsewhere, such as campaigns, and are kept as written.
    parseSearch: (query) => ({ query }),
    stringifySearch: ({ query = '' }) => query,
  })
  let shownLang = context.i18n.lang
  /** Whether the page keeps its scroll position, because only the language changes. Undefined for the first page. */
  let staysInPlace: boolean | undefined
  router.subscribe('onBeforeLoad', ({ fromLocation, pathChanged }) => {
    const { lang } = context.i18n
    staysInPlace = !fromLocation || (lang !== shownLang && !pathChanged)
    // Links cache their URLs, so a change of language has to make them build new ones.
    if (lang !== shownLang) router.update(router.options)
    shownLang = lang
  })
  if (typeof document !== 'undefined') releaseClosedDialogs(router)
  return router
}

/**
 * To restore scroll positions, the router holds on to everything that was scrolled until another page opens. The game
 * may stay open all evening, and its closed dialogs would pile up. So once one of them is gone, this makes the router
 * store all positions and let go of the elements.
 */
function releaseClosedDialogs(router: AnyRouter): void {
  const scrolled = new Set<Node>()
  const note = ({ target }: Event) => {
    if (Array.from(scrolled).some(({ isConnected }) => !isConnected)) {
      const { resolvedLocation: here, isLoading } = router.state
      // While another page is loading, the router does this itself.
      if (!here || isLoading) return
      const unchanged = { pathChanged: false, hrefChanged: false, hashChanged: false }
      router.emit({ type: 'onBeforeLoad', fromLocation: here, toLocation: here, ...unchanged })
      scrolled.clear()
      // Makes the router record the page's position again, in case a link is followed before the page scrolls any
      // further.
      document.dispatchEvent(new Event('scroll'))
    }
    scrolled.add(target as Node)
  }
  document.addEventListener('scroll', note, true)
}

/**
 * Whether the browser has already scrolled the page when its scripts start. After a reload, Safari leaves that to the
 * scripts. While pages are built, there is no window.
 */
const isBeingRead = () => globalThis.scrollY !== 0

export { createAppRouter as getRouter }

declare module '@tanstack/react-router' {
  interface Register {
    router: ReturnType<typeof createAppRouter>
  }
}
