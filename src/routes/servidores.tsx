import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'
import { ServersPage } from '#speedtest/tools/ServersPage.tsx'

const title = trilingual(
  'Servidores de teste disponíveis',
  'Available test servers',
  'Servidores de prueba disponibles',
)
const description = trilingual(
  'Veja os servidores reais usados pelo ZorboTest, com status verificado em tempo real a partir da sua conexão.',
  'See the real servers ZorboTest uses, with their status checked live from your connection.',
  'Mira los servidores reales que usa ZorboTest, con su estado verificado en tiempo real desde tu conexión.',
)

export const Route = createFileRoute('/servidores')({
  head: (context) => buildHead({ title, description, path: '/servidores' }, routeLanguage(context)),
  component: ServersPage,
})
