import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { pingTestRun } from '#engine/figures.ts'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'
import { PingTestPage } from '#speedtest/tools/PingTestPage.tsx'

const title = trilingual(
  'Teste de ping e jitter online para jogos e chamadas',
  'Online ping & jitter test for gaming and calls',
  'Test de ping y jitter en línea para juegos y llamadas',
)
const description = trilingual(
  `Meça o ping (latência) e o jitter da sua conexão com ${pingTestRun.count} medições e entenda, em linguagem simples, se dá para jogar e fazer chamadas sem atraso.`,
  `Measure your connection’s ping (latency) and jitter with ${pingTestRun.count} measurements and learn, in plain language, whether you can play and make calls without lag.`,
  `Mide el ping (latencia) y el jitter de tu conexión con ${pingTestRun.count} mediciones y entiende, en lenguaje sencillo, si puedes jugar y hacer llamadas sin retraso.`,
)

export const Route = createFileRoute('/teste-ping')({
  head: async (context) => {
    const lang = routeLanguage(context)
    // Imported dynamically, so that other pages don't load these questions.
    const { pingFaq } = await import('#content/toolFaqs.data.ts')
    return buildHead({ title, description, path: '/teste-ping', faq: pingFaq[lang] }, lang)
  },
  component: PingTestPage,
})
