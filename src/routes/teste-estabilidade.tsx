import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { stabilityDurationsText } from '#engine/figureTexts.ts'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'
import { StabilityTestPage } from '#speedtest/tools/StabilityTestPage.tsx'

const title = trilingual(
  'Teste de estabilidade da internet',
  'Internet stability test',
  'Prueba de estabilidad de internet',
)
const description = trilingual(
  `Acompanhe sua conexão por ${stabilityDurationsText.pt} e descubra se ela oscila, cai ou tem variação de ping que atrapalha chamadas e jogos.`,
  `Watch your connection for ${stabilityDurationsText.en} and find out whether it wavers, drops or has ping swings that ruin calls and games.`,
  `Sigue tu conexión durante ${stabilityDurationsText.es} y descubre si oscila, se cae o tiene variaciones de ping que arruinan llamadas y juegos.`,
)

export const Route = createFileRoute('/teste-estabilidade')({
  head: (context) => buildHead({ title, description, path: '/teste-estabilidade' }, routeLanguage(context)),
  component: StabilityTestPage,
})
