import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { GuideIndexPage } from '#content/guides/GuideIndexPage.tsx'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'

const title = trilingual(
  'Guias para entender sua internet',
  'Guides to understand your internet',
  'Guías para entender tu internet',
)
const description = trilingual(
  'Explicações simples sobre ping, jitter, Wi-Fi, velocidade, Mbps e como resolver lentidão — sem jargão.',
  'Simple explanations of ping, jitter, Wi-Fi, speed, Mbps and how to fix a slow connection — no jargon.',
  'Explicaciones simples sobre ping, jitter, Wi-Fi, velocidad, Mbps y cómo resolver la lentitud, sin jerga.',
)

export const Route = createFileRoute('/guias/')({
  head: (context) => buildHead({ title, description, path: '/guias' }, routeLanguage(context)),
  component: GuideIndexPage,
})
