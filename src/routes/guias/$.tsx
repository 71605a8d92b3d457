import { createFileRoute } from '@tanstack/react-router'
import { guideHead } from '#app/guideHead.ts'
import { NotFoundPage } from '#app/NotFoundPage.tsx'
import { loadGuide } from '#content/guides/guideRoute.ts'

/** Shows the not-found page for URLs below a guide. Without this route, the router would show the guide. */
export const Route = createFileRoute('/guias/$')({
  loader: ({ params }) => loadGuide(params._splat ?? ''),
  head: guideHead,
  notFoundComponent: NotFoundPage,
  // Keeps this route in the main bundle, which also contains the not-found page. Otherwise, the page would have to wait
  // for another file.
  codeSplitGroupings: [],
})
