import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { TermsPage } from '#content/TermsPage.tsx'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'

const title = trilingual('Termos de uso', 'Terms of use', 'Términos de uso')
const description = trilingual(
  'Condições de uso do ZorboTest, limites dos testes e uso aceitável dos servidores.',
  'The conditions for using ZorboTest, the limits of the tests and acceptable use of the servers.',
  'Condiciones de uso de ZorboTest, límites de las pruebas y uso aceptable de los servidores.',
)

export const Route = createFileRoute('/termos')({
  head: (context) => buildHead({ title, description, path: '/termos' }, routeLanguage(context)),
  component: TermsPage,
})
