import { createFileRoute } from '@tanstack/react-router'
import { guideHead } from '#app/guideHead.ts'
import { NotFoundPage } from '#app/NotFoundPage.tsx'
import { loadGuide } from '#content/guides/guideRoute.ts'

/** There is nothing below a guide. Without this route, the router would show the guide there. */
export const Route = createFileRoute('/guias/$')({
  loader: ({ params }) => loadGuide(params._splat ?? ''),
  head: guideHead,
  notFoundComponent: NotFoundPage,
  // The page is there already. It must not wait for a file of its own.
  codeSplitGroupings: [],
})
