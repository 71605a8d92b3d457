import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { PrivacyPage } from '#content/PrivacyPage.tsx'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'

const title = trilingual('Política de privacidade', 'Privacy policy', 'Política de privacidad')
const description = trilingual(
  'Como o ZorboTest trata dados técnicos dos testes, analytics, publicidade e armazenamento local.',
  'How ZorboTest handles technical test data, analytics, advertising and local storage.',
  'Cómo trata ZorboTest los datos técnicos de las pruebas, la analítica, la publicidad y el almacenamiento local.',
)

export const Route = createFileRoute('/privacidade')({
  head: (context) => buildHead({ title, description, path: '/privacidade' }, routeLanguage(context)),
  component: PrivacyPage,
})
