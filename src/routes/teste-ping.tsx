import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { pingFaq } from '#content/toolFaqs.data.ts'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'
import { PingTestPage } from '#speedtest/tools/PingTestPage.tsx'

const title = trilingual(
  'Teste de ping e jitter online para jogos e chamadas',
  'Online ping & jitter test for gaming and calls',
  'Test de ping y jitter en línea para juegos y llamadas',
)
const description = trilingual(
  'Meça o ping (latência) e o jitter da sua conexão com 30 medições e entenda, em linguagem simples, se dá para jogar e fazer chamadas sem atraso.',
  "Measure your connection's ping (latency) and jitter with 30 measurements and learn, in plain language, whether you can play and call without delay.",
  'Mide el ping (latencia) y el jitter de tu conexión con 30 mediciones y entiende, en lenguaje sencillo, si puedes jugar y hacer llamadas sin retraso.',
)

export const Route = createFileRoute('/teste-ping')({
  head: (context) => {
    const lang = routeLanguage(context)
    return buildHead({ title, description, path: '/teste-ping', faq: pingFaq[lang] }, lang)
  },
  component: PingTestPage,
})
