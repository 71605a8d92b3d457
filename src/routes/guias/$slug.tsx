import { createFileRoute } from '@tanstack/react-router'
import { NotFoundPage } from '#app/NotFoundPage.tsx'
import { routeLanguage } from '#app/routerContext.ts'
import { GuidePage } from '#content/guides/GuidePage.tsx'
import { guideHead, loadGuide } from '#content/guides/guideRoute.ts'

export const Route = createFileRoute('/guias/$slug')({
  loader: ({ params }) => loadGuide(params.slug),
  // The text holds every language and changes only with a new build.
  staleTime: Number.POSITIVE_INFINITY,
  head: (context) => guideHead(context.loaderData?.guide, routeLanguage(context)),
  component: GuidePage,
  // Shown by this route itself, so that the page keeps the head above.
  notFoundComponent: NotFoundPage,
})
