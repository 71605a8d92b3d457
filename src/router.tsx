import { QueryClient } from '@tanstack/react-query'
import { createRouter } from '@tanstack/react-router'
import type { RouterContext } from '#app/routerContext.ts'
import { languageRewrite } from '#shell/languageRewrite.ts'
import { routeTree } from './routeTree.gen.ts'

/** One router a page load, or one a request on the server. */
export function createAppRouter() {
  const context: RouterContext = { queryClient: new QueryClient(), i18n: { lang: 'pt' } }
  const router = createRouter({
    routeTree,
    context,
    rewrite: languageRewrite(context.i18n),
    scrollRestoration: true,
    defaultPreloadStaleTime: 0,
    trailingSlash: 'preserve',
  })
  // Links keep the address that they built once; after a change of language they must build it anew.
  let shownLang = context.i18n.lang
  router.subscribe('onBeforeLoad', () => {
    if (context.i18n.lang !== shownLang) router.update(router.options)
    shownLang = context.i18n.lang
  })
  return router
}

export { createAppRouter as getRouter }

declare module '@tanstack/react-router' {
  interface Register {
    router: ReturnType<typeof createAppRouter>
  }
}
