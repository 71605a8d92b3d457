import { createFileRoute } from '@tanstack/react-router'
import { institutionalHead } from '#app/institutionalHead.ts'
import { routeLanguage } from '#app/routerContext.ts'
import { ContactPage } from '#content/ContactPage.tsx'

export const Route = createFileRoute('/contato')({
  head: (context) => institutionalHead('contato', routeLanguage(context)),
  component: ContactPage,
})
