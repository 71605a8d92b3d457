import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { ZorboClimbLandingPage } from '#content/ZorboClimbLandingPage.tsx'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'

const title = trilingual(
  'Zorbo Climb — jogue na web ou baixe para Android',
  'Zorbo Climb — play on the web or download for Android',
  'Zorbo Climb — juega en la web o descarga para Android',
)
const description = trilingual(
  'Conheça o Zorbo Climb, o jogo de pulos do ZorboTest. Jogue no navegador, instale como app ou baixe o APK para jogar sem internet.',
  'Meet Zorbo Climb, ZorboTest’s jumping game. Play in your browser, install it as an app or download the APK to play offline.',
  'Conoce Zorbo Climb, el juego de saltos de ZorboTest. Juega en el navegador, instálalo como app o descarga el APK para jugar sin internet.',
)

export const Route = createFileRoute('/zorbo-climb')({
  head: (context) => buildHead({ title, description, path: '/zorbo-climb' }, routeLanguage(context)),
  component: ZorboClimbLandingPage,
})
