import { createRootRouteWithContext, redirect } from '@tanstack/react-router'
import { NotFoundPage } from '#app/NotFoundPage.tsx'
import { RootComponent } from '#app/RootComponent.tsx'
import { RootDocument } from '#app/RootDocument.tsx'
import { RootErrorPage } from '#app/RootErrorPage.tsx'
import type { RouterContext } from '#app/routerContext.ts'
import { sharedHead } from '#app/sharedHead.ts'

export const Route = createRootRouteWithContext<RouterContext>()({
  beforeLoad: ({ location: { pathname } }) => {
    // Each page has one address.
    if (pathname !== '/' && pathname.endsWith('/')) {
      throw redirect({ to: pathname.replace(/\/+$/, ''), search: true, statusCode: 301 })
    }
  },
  head: sharedHead,
  shellComponent: RootDocument,
  component: RootComponent,
  notFoundComponent: NotFoundPage,
  errorComponent: RootErrorPage,
})
