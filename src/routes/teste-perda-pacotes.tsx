import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'
import { PacketLossTestPage } from '#speedtest/tools/PacketLossTestPage.tsx'

const title = trilingual('Teste de perda de pacotes', 'Packet loss test', 'Prueba de pérdida de paquetes')
const description = trilingual(
  'Descubra se sua internet está perdendo dados no caminho. Veja quantas requisições foram enviadas e recebidas e entenda o impacto em jogos e chamadas.',
  'Find out whether your internet is losing data along the way. See how many requests were sent and received and what that means for games and calls.',
  'Descubre si tu internet está perdiendo datos en el camino. Mira cuántas solicitudes se enviaron y recibieron y entiende el impacto en juegos y llamadas.',
)

export const Route = createFileRoute('/teste-perda-pacotes')({
  head: async (context) => {
    const lang = routeLanguage(context)
    // Imported dynamically, so that other pages don't load these questions.
    const { packetLossFaq } = await import('#content/toolFaqs.data.ts')
    return buildHead({ title, description, path: '/teste-perda-pacotes', faq: packetLossFaq[lang] }, lang)
  },
  component: PacketLossTestPage,
})
