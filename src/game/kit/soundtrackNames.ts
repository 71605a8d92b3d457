import { adventureTrackOrder, classicTrackOrder } from '#game/audio/music.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** What the songs are called, by their number. */
export const soundtrackNames: readonly LocalizedString[] = [
  trilingual('Primeiros Saltos', 'First Hops', 'Primeros Saltos'),
  trilingual('Acima das Nuvens', 'Above the Clouds', 'Sobre las Nubes'),
  trilingual('Rumo à Órbita', 'Into Orbit', 'Hacia la Órbita'),
  trilingual('Cosmos Infinito', 'Endless Cosmos', 'Cosmos Infinito'),
  trilingual('Marcha Aventureira', 'Roguelike March', 'Marcha Aventurera'),
  trilingual('Desafio do Chefe', 'Boss Challenge', 'Desafío del Jefe'),
  trilingual('Bosque dos Segredos', 'Grove of Secrets', 'Bosque de los Secretos'),
  trilingual('Loja do Coelho', 'Zorbo Shop', 'Tienda del Conejo'),
  trilingual('Gruta das Cartas', 'Card Cave', 'Gruta de las Cartas'),
  trilingual('Trilha da Expedição', 'Expedition Trail', 'Senda de la Expedición'),
  trilingual('Câmara Mística', 'Mystic Chamber', 'Cámara Mística'),
  trilingual('Tema do Zorbo', 'Zorbo Theme', 'Tema de Zorbo'),
  trilingual('Chuva de Confetes', 'Confetti Shower', 'Lluvia de Confeti'),
]

/** The songs as the player of the soundtrack lists them. */
export const soundtrackGroups: readonly { title: LocalizedString; songs: readonly number[] }[] = [
  { title: trilingual('Menus', 'Menus', 'Menús'), songs: [11, 6, 7, 8, 12] },
  { title: trilingual('Clássico', 'Classic', 'Clásico'), songs: classicTrackOrder },
  { title: trilingual('Roguelike', 'Roguelike', 'Roguelike'), songs: adventureTrackOrder },
]
