import { createFileRoute } from '@tanstack/react-router'
import { institutionalHead } from '#app/institutionalHead.ts'
import { routeLanguage } from '#app/routerContext.ts'
import { MethodologyPage } from '#content/MethodologyPage.tsx'

export const Route = createFileRoute('/metodologia')({
  head: (context) => institutionalHead('metodologia', routeLanguage(context)),
  component: MethodologyPage,
})
