import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'
import { MbpsCalculatorPage } from '#speedtest/tools/MbpsCalculatorPage.tsx'

const title = trilingual(
  'Calculadora Mbps para MB/s — converter grátis',
  'Mbps to MB/s converter — calculator',
  'Calculadora Mbps a MB/s — convertir',
)
const description = trilingual(
  'Converta Mbps em MB/s (e o contrário) e entenda de uma vez a diferença entre megabits e megabytes, com exemplos do dia a dia.',
  'Convert Mbps to MB/s (and back) and finally understand the difference between megabits and megabytes, with everyday examples.',
  'Convierte Mbps a MB/s (y al revés) y entiende de una vez la diferencia entre megabits y megabytes, con ejemplos del día a día.',
)

export const Route = createFileRoute('/calculadora-mbps')({
  head: async (context) => {
    const lang = routeLanguage(context)
    // Imported dynamically, so that other pages don't load these questions.
    const { calculatorFaq } = await import('#content/toolFaqs.data.ts')
    return buildHead({ title, description, path: '/calculadora-mbps', faq: calculatorFaq[lang] }, lang)
  },
  component: MbpsCalculatorPage,
})
