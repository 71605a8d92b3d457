import { createFileRoute } from '@tanstack/react-router'
import { guideHead } from '#app/guideHead.ts'
import { NotFoundPage } from '#app/NotFoundPage.tsx'
import { GuidePage } from '#content/guides/GuidePage.tsx'
import { loadGuide } from '#content/guides/guideRoute.ts'

export const Route = createFileRoute('/guias/$slug')({
  loader: ({ params }) => loadGuide(params.slug),
  // Never loads a guide again: its text contains every language, and only changes with a new build.
  staleTime: Number.POSITIVE_INFINITY,
  head: guideHead,
  component: GuidePage,
  // Set on this route, so that the not-found page gets the head defined above.
  notFoundComponent: NotFoundPage,
})
