import { createFileRoute } from '@tanstack/react-router'
import { institutionalHead } from '#app/institutionalHead.ts'
import { routeLanguage } from '#app/routerContext.ts'
import { AboutPage } from '#content/AboutPage.tsx'

export const Route = createFileRoute('/sobre')({
  head: (context) => institutionalHead('sobre', routeLanguage(context)),
  component: AboutPage,
})
