import { createRootRouteWithContext } from '@tanstack/react-router'
import { NotFoundPage } from '#app/NotFoundPage.tsx'
import { RootComponent } from '#app/RootComponent.tsx'
import { RootDocument } from '#app/RootDocument.tsx'
import { RootErrorPage } from '#app/RootErrorPage.tsx'
import type { RouterContext } from '#app/routerContext.ts'
import { sharedHead } from '#app/sharedHead.ts'

export const Route = createRootRouteWithContext<RouterContext>()({
  head: sharedHead,
  shellComponent: RootDocument,
  component: RootComponent,
  notFoundComponent: NotFoundPage,
  errorComponent: RootErrorPage,
})
