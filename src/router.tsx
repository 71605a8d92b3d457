import { QueryClient } from '@tanstack/react-query'
import { createRouter } from '@tanstack/react-router'
import type { RouterContext } from '#app/routerContext.ts'
import { languageRewrite } from '#shell/languageRewrite.ts'
import { routeTree } from './routeTree.gen.ts'

/** One router a page load, or one a request on the server. */
export function createAppRouter() {
  const context: RouterContext = { queryClient: new QueryClient(), i18n: { lang: 'pt' } }
  return createRouter({
    routeTree,
    context,
    rewrite: languageRewrite(context.i18n),
    scrollRestoration: true,
    defaultPreloadStaleTime: 0,
    trailingSlash: 'preserve',
  })
}

export { createAppRouter as getRouter }

declare module '@tanstack/react-router' {
  interface Register {
    router: ReturnType<typeof createAppRouter>
  }
}
