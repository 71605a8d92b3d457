import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { FaqPage } from '#content/FaqPage.tsx'
import { faqItems } from '#content/faq.ts'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'

const title = trilingual(
  'Perguntas frequentes sobre teste de internet',
  'Internet test FAQ',
  'Preguntas frecuentes sobre pruebas de internet',
)
const description = trilingual(
  'Respostas diretas sobre teste de velocidade, ping, jitter, perda de pacotes, Wi-Fi, Mbps e por que os resultados variam.',
  'Straight answers about speed tests, ping, jitter, packet loss, Wi-Fi, Mbps and why results vary.',
  'Respuestas directas sobre pruebas de velocidad, ping, jitter, pérdida de paquetes, Wi-Fi, Mbps y por qué varían los resultados.',
)

export const Route = createFileRoute('/faq')({
  head: (context) => {
    const lang = routeLanguage(context)
    return buildHead({ title, description, path: '/faq', faq: faqItems(lang) }, lang)
  },
  component: FaqPage,
})
