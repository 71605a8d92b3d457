import { createFileRoute } from '@tanstack/react-router'
import { GamePage } from '#app/GamePage.tsx'
import { routeLanguage } from '#app/routerContext.ts'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'

const title = trilingual(
  'Zorbo Climb — jogo de pulo do coelhinho',
  'Zorbo Climb — zorbo jumping arcade',
  'Zorbo Climb — juego de saltos del conejito',
)
const description = trilingual(
  'Ajude o Zorbo a subir até o espaço: pulos precisos, cartas roguelike, roupas e trilha chiptune.',
  'Help Zorbo climb all the way to space: precise jumps, roguelike cards, outfits and a chiptune soundtrack.',
  'Ayuda a Zorbo a subir hasta el espacio: saltos precisos, cartas roguelike, trajes y banda sonora chiptune.',
)

export const Route = createFileRoute('/jogo')({
  head: (context) => {
    const head = buildHead({ title, description, path: '/jogo' }, routeLanguage(context))
    head.meta.push(
      { name: 'robots', content: 'noindex' },
      { name: 'apple-mobile-web-app-title', content: 'Zorbo Climb' },
    )
    head.links.push(
      { rel: 'manifest', href: '/jogo.webmanifest?v=4' },
      { rel: 'apple-touch-icon', href: '/jogo-apple-touch-icon.png?v=4' },
      { rel: 'icon', href: '/jogo-icon-192.png?v=4', type: 'image/png' },
    )
    return head
  },
  component: GamePage,
})
