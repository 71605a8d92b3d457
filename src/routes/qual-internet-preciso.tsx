import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'
import { NeedEstimatorPage } from '#speedtest/tools/NeedEstimatorPage.tsx'

const title = trilingual(
  'Qual internet eu preciso? Calculadora de velocidade',
  'What internet speed do I need? Calculator',
  '¿Qué internet necesito? Calculadora de velocidad',
)
const description = trilingual(
  'Responda algumas perguntas sobre sua casa e receba uma estimativa de quantos Mbps de download e upload você precisa.',
  'Answer a few questions about your home and get an estimate of how many Mbps of download and upload you need.',
  'Responde algunas preguntas sobre tu casa y recibe una estimación de cuántos Mbps de descarga y subida necesitas.',
)

export const Route = createFileRoute('/qual-internet-preciso')({
  head: (context) =>
    buildHead({ title, description, path: '/qual-internet-preciso' }, routeLanguage(context)),
  component: NeedEstimatorPage,
})
