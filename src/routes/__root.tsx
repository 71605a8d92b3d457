import { createRootRouteWithContext, redirect } from '@tanstack/react-router'
import { NotFoundPage } from '#app/NotFoundPage.tsx'
import { RootComponent } from '#app/RootComponent.tsx'
import { RootDocument } from '#app/RootDocument.tsx'
import { RootErrorPage } from '#app/RootErrorPage.tsx'
import type { RouterContext } from '#app/routerContext.ts'
import { sharedHead } from '#app/sharedHead.ts'
import { findRedirect } from '#shell/redirects.ts'

export const Route = createRootRouteWithContext<RouterContext>()({
  beforeLoad: ({ location }) => {
    const moved = findRedirect(globalThis.location?.hostname ?? '', location.publicHref)
    if (moved) throw redirect({ href: moved.href, statusCode: moved.status })
  },
  head: sharedHead,
  shellComponent: RootDocument,
  component: RootComponent,
  notFoundComponent: NotFoundPage,
  errorComponent: RootErrorPage,
})
