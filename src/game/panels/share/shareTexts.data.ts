import type { Localized } from '#shell/languages.ts'

/** The texts on shared pictures. */
export const SHARE_TEXTS = {
  pt: {
    title: 'Cheguei a',
    score: 'pontos',
    carrots: 'Cenouras',
    perfect: 'Perfect',
    time: 'Tempo',
    platforms: 'Plataformas',
    rank: 'Ranking',
    dare: 'Duvido você bater!',
    play: 'Jogue grátis em',
  },
  en: {
    title: 'I reached',
    score: 'points',
    carrots: 'Carrots',
    perfect: 'Perfect',
    time: 'Time',
    platforms: 'Platforms',
    rank: 'Ranking',
    dare: "Bet you can't beat it!",
    play: 'Play free at',
  },
  es: {
    title: 'Llegué a',
    score: 'puntos',
    carrots: 'Zanahorias',
    perfect: 'Perfect',
    time: 'Tiempo',
    platforms: 'Plataformas',
    rank: 'Ranking',
    dare: '¡A que no me superas!',
    play: 'Juega gratis en',
  },
} satisfies Localized<Record<string, string>>
