import { createFileRoute } from '@tanstack/react-router'
import { guideHead } from '#app/guideHead.ts'
import { NotFoundPage } from '#app/NotFoundPage.tsx'
import { loadGuide } from '#content/guides/guideRoute.ts'

/** There are no pages below a guide. Without this route, the router would show the guide for such URLs. */
export const Route = createFileRoute('/guias/$')({
  loader: ({ params }) => loadGuide(params._splat ?? ''),
  head: guideHead,
  notFoundComponent: NotFoundPage,
  // The not-found page is already loaded, and must not wait for a file of this route.
  codeSplitGroupings: [],
})
