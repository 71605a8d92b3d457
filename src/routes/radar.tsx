import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'
import { RadarPage } from '#speedtest/tools/RadarPage.tsx'

const title = trilingual(
  'Teste de ping para jogos: Valorant, LoL, CS2, Roblox e Fortnite',
  'Gaming ping test: Valorant, LoL, CS2, Roblox and Fortnite',
  'Test de ping para juegos: Valorant, LoL, CS2, Roblox y Fortnite',
)
const description = trilingual(
  'Meça agora o tempo de resposta da sua internet até Netflix, YouTube, Steam, Riot Games, Roblox, Discord, Teams e outros serviços populares.',
  'Measure right now how fast your internet gets an answer from Netflix, YouTube, Steam, Riot Games, Roblox, Discord, Teams and other popular services.',
  'Mide ahora el tiempo de respuesta de tu internet hasta Netflix, YouTube, Steam, Riot Games, Roblox, Discord, Teams y otros servicios populares.',
)

export const Route = createFileRoute('/radar')({
  head: async (context) => {
    const lang = routeLanguage(context)
    // Imported dynamically, so that other pages don't load these questions.
    const { radarFaq } = await import('#content/toolFaqs.data.ts')
    return buildHead({ title, description, path: '/radar', faq: radarFaq[lang] }, lang)
  },
  component: RadarPage,
})
