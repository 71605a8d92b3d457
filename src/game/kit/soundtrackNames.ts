import { adventureTrackOrder, classicTrackOrder } from '#game/audio/music.ts'
import { listBySongNumber, songNumber } from '#game/audio/songIds.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** The names of the songs, by their number. */
export const soundtrackNames: readonly LocalizedString[] = listBySongNumber({
  hops: trilingual('Primeiros Saltos', 'First Hops', 'Primeros Saltos'),
  clouds: trilingual('Acima das Nuvens', 'Above the Clouds', 'Sobre las Nubes'),
  orbit: trilingual('Rumo à Órbita', 'Into Orbit', 'Hacia la Órbita'),
  cosmos: trilingual('Cosmos Infinito', 'Endless Cosmos', 'Cosmos Infinito'),
  march: trilingual('Marcha Aventureira', 'Roguelike March', 'Marcha Aventurera'),
  boss: trilingual('Desafio do Chefe', 'Boss Challenge', 'Desafío del Jefe'),
  grove: trilingual('Bosque dos Segredos', 'Grove of Secrets', 'Bosque de los Secretos'),
  shop: trilingual('Loja do Coelho', 'Zorbo Shop', 'Tienda del Conejo'),
  cave: trilingual('Gruta das Cartas', 'Card Cave', 'Gruta de las Cartas'),
  expedition: trilingual('Trilha da Expedição', 'Expedition Trail', 'Senda de la Expedición'),
  chamber: trilingual('Câmara Mística', 'Mystic Chamber', 'Cámara Mística'),
  theme: trilingual('Tema do Zorbo', 'Zorbo Theme', 'Tema de Zorbo'),
  confetti: trilingual('Chuva de Confetes', 'Confetti Shower', 'Lluvia de Confeti'),
})

/** The songs in the order of the soundtrack player. */
export const soundtrackGroups: readonly { title: LocalizedString; songs: readonly number[] }[] = [
  {
    title: trilingual('Menus', 'Menus', 'Menús'),
    songs: (['theme', 'grove', 'shop', 'cave', 'confetti'] as const).map(songNumber),
  },
  { title: trilingual('Clássico', 'Classic', 'Clásico'), songs: classicTrackOrder },
  { title: trilingual('Roguelike', 'Roguelike', 'Roguelike'), songs: adventureTrackOrder },
]
