import { createFileRoute } from '@tanstack/react-router'
import { guideHead } from '#app/guideHead.ts'
import { NotFoundPage } from '#app/NotFoundPage.tsx'
import { loadGuide } from '#content/guides/guideRoute.ts'

/** Shows the not-found page for URLs below a guide. Without this route, the router would show the guide. */
export const Route = createFileRoute('/guias/$')({
  loader: ({ params }) => loadGuide(params._splat ?? ''),
  head: guideHead,
  notFoundComponent: NotFoundPage,
  // Doesn't split this route's code: the not-found page is already loaded, and would have to wait for another file.
  codeSplitGroupings: [],
})
