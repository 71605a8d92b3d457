import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'
import { ToolsHubPage } from '#speedtest/tools/ToolsHubPage.tsx'

const title = trilingual(
  'Ferramentas para entender sua internet',
  'Tools to understand your internet',
  'Herramientas para entender tu internet',
)
const description = trilingual(
  'Teste de velocidade, ping, estabilidade, perda de pacotes, meu IP, calculadora de Mbps e mais — todas gratuitas e sem cadastro.',
  'Speed test, ping, stability, packet loss, my IP, Mbps calculator and more — all free, with no sign-up.',
  'Prueba de velocidad, ping, estabilidad, pérdida de paquetes, mi IP, calculadora de Mbps y más: todo gratis y sin registro.',
)

export const Route = createFileRoute('/ferramentas')({
  head: (context) => buildHead({ title, description, path: '/ferramentas' }, routeLanguage(context)),
  component: ToolsHubPage,
})
