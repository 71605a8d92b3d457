import { createFileRoute } from '@tanstack/react-router'
import { guideHead } from '#app/guideHead.ts'
import { NotFoundPage } from '#app/NotFoundPage.tsx'
import { GuidePage } from '#content/guides/GuidePage.tsx'
import { loadGuide } from '#content/guides/guideRoute.ts'

export const Route = createFileRoute('/guias/$slug')({
  loader: ({ params }) => loadGuide(params.slug),
  // The text holds every language and changes only with a new build.
  staleTime: Number.POSITIVE_INFINITY,
  head: guideHead,
  component: GuidePage,
  // Shown by this route itself, so that the page keeps the head above.
  notFoundComponent: NotFoundPage,
})
