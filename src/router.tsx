import { QueryClient } from '@tanstack/react-query'
import { createRouter } from '@tanstack/react-router'
import { PageErrorPage } from '#app/PageErrorPage.tsx'
import type { RouterContext } from '#app/routerContext.ts'
import { languageRewrite } from '#shell/languageRewrite.ts'
import { noteFailure } from '#shell/missingCode.ts'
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
    defaultOnCatch: (error) => void noteFailure(location.pathname, error),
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
  return router
}

export { createAppRouter as getRouter }

declare module '@tanstack/react-router' {
  interface Register {
    router: ReturnType<typeof createAppRouter>
  }
}
