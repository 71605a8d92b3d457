import { QueryClient } from '@tanstack/react-query'
import { type AnyRouter, createRouter } from '@tanstack/react-router'
import { PageErrorPage } from '#app/PageErrorPage.tsx'
import type { RouterContext } from '#app/routerContext.ts'
import { languageRewrite } from '#shell/languageRewrite.ts'
import { recordFailure } from '#shell/missingCode.ts'
import { routeTree } from './routeTree.gen.ts'

/** One router a page load, or one a request on the server. */
export function createAppRouter() {
  const context: RouterContext = { queryClient: new QueryClient(), i18n: { lang: 'pt' } }
  const router = createRouter({
    routeTree,
    context,
    rewrite: languageRewrite(context.i18n),
    scrollRestoration: () => !staysInPlace,
    scrollRestorationBehavior: 'instant',
    defaultPreloadStaleTime: 0,
    defaultErrorComponent: PageErrorPage,
    defaultOnCatch: (error) => void recordFailure(location.pathname, error),
    trailingSlash: 'preserve',
    // A query belongs to whoever linked here, such as a campaign. It stays as it was written.
    parseSearch: (query) => ({ query }),
    stringifySearch: ({ query = '' }) => query,
  })
  let shownLang = context.i18n.lang
  /** Readers keep their place when scripts take over a page that they had begun, and when only its language changes. */
  let staysInPlace = true
  router.subscribe('onBeforeLoad', ({ fromLocation, pathChanged }) => {
    const { lang } = context.i18n
    staysInPlace = !fromLocation || (lang !== shownLang && !pathChanged)
    // Links keep the address that they built once; after a change of language they must build it anew.
    if (lang !== shownLang) router.update(router.options)
    shownLang = lang
  })
  if (typeof document !== 'undefined') releaseClosedDialogs(router)
  return router
}

/**
 * For the way back, the router holds everything that was scrolled until another page comes. The game stays all evening, and
 * so would each dialog that was closed. Once one has gone, the router notes the places of the others and lets go of all.
 */
function releaseClosedDialogs(router: AnyRouter): void {
  const scrolled = new Set<Node>()
  const note = ({ target }: Event) => {
    if (Array.from(scrolled).some(({ isConnected }) => !isConnected)) {
      const { resolvedLocation: here, isLoading } = router.state
      // While a page is on its way, the router does so by itself.
      if (!here || isLoading) return
      const unchanged = { pathChanged: false, hrefChanged: false, hashChanged: false }
      router.emit({ type: 'onBeforeLoad', fromLocation: here, toLocation: here, ...unchanged })
      scrolled.clear()
      // A link may be followed in the same moment in which the page scrolls to it.
      document.dispatchEvent(new Event('scroll'))
    }
    scrolled.add(target as Node)
  }
  document.addEventListener('scroll', note, true)
}

export { createAppRouter as getRouter }

declare module '@tanstack/react-router' {
  interface Register {
    router: ReturnType<typeof createAppRouter>
  }
}
