/*
 * Holds the note on the newest release and derives the game's version from it, so a new note here
 * also changes the version that players see. `releaseNotes.data.ts` imports this note and the
 * `releaseNote` helper and puts the note at the top of its list. Keep the import in that
 * direction, or the older notes would be loaded along with this one. When a new release replaces
 * the note, the previous one has to move to that list to stay in the history.
 */
import type { LocalizedString } from '#shell/languages.ts'

/**
 * Versions can't be sorted as text: '1.22.5' would come after '1.22.17', although it is older. The
 * order of releases is their order in `RELEASE_NOTES`.
 */
export interface ReleaseNote {
  /** Three numbers, such as `1.22.53`. */
  version: string
  /** YYYY-MM-DD. */
  date: string
  /** Most important first. */
  items: readonly LocalizedString[]
}

/**
 * The languages are told apart by position alone, so swapped texts still compile and would be
 * shown in the wrong language.
 */
type Item = readonly [pt: string, en: string, es: string]

/**
 * Takes any number of items and keeps their order; without items, the list is empty. The version
 * and date are passed on unchecked. For example, the item `['Oi', 'Hi', 'Hola']` becomes `{ pt:
 * 'Oi', en: 'Hi', es: 'Hola' }`.
 */
export function releaseNote(version: string, date: string, ...items: readonly Item[]): ReleaseNote {
  return { version, date, items: items.map(([pt, en, es]) => ({ pt, en, es })) }
}

/**
 * The notes on the newest release are always loaded, because they are announced after an update. The notes on older
 * releases are loaded only on request.
 */
export const newestRelease = releaseNote(
  '1.22.53',
  '2026-12-03',
  [
    'O Passe de Temporada chegou, com um prêmio em cada nível.',
    'The Season Pass is here, with a reward at every level.',
    'Llegó el Pase de Temporada, con un premio en cada nivel.',
  ],
  [
    'A fazenda do lobby está enfeitada para as festas de fim de ano.',
    'The lobby farm is decorated for the holidays.',
    'La granja del lobby está decorada para las fiestas de fin de año.',
  ],
  [
    'Roupas de Natal e de Ano-Novo na loja, por tempo limitado.',
    'Christmas and New Year outfits in the shop, for a limited time.',
    'Trajes de Navidad y Año Nuevo en la tienda, por tiempo limitado.',
  ],
  [
    'Vestir um conjunto completo dá um bônus em cada escalada.',
    'Wearing a full set gives you a bonus on every climb.',
    'Vestir un conjunto completo te da un bono en cada escalada.',
  ],
  [
    'Metas diárias, semanais e da temporada num só painel.',
    'Daily, weekly and season goals in a single panel.',
    'Metas diarias, semanales y de temporada en un solo panel.',
  ],
  [
    'O ranking mostra a roupa e as cartas de cada jogador.',
    'The ranking shows each player’s outfit and cards.',
    'El ranking muestra el traje y las cartas de cada jugador.',
  ],
  [
    'Compartilhe sua escalada como imagem, no formato certo para stories ou conversas.',
    'Share your climb as an image, sized for stories or chats.',
    'Comparte tu escalada como imagen, en el formato ideal para historias o chats.',
  ],
  [
    'O progresso é salvo na nuvem a cada partida, mesmo depois de jogar sem internet.',
    'Progress is saved to the cloud after every run, even after playing offline.',
    'El progreso se guarda en la nube tras cada partida, incluso después de jugar sin internet.',
  ],
  [
    'O lobby carrega mais rápido em celulares mais simples.',
    'The lobby loads faster on low-end phones.',
    'El lobby carga más rápido en celulares de gama baja.',
  ],
  [
    'Corrigido o som que sumia ao voltar de uma ligação.',
    'Fixed the sound disappearing after a phone call.',
    'Corregido el sonido que desaparecía al volver de una llamada.',
  ],
)

/** The game's version, as players see it. */
export const GAME_VERSION = newestRelease.version

/** Local storage key for the game's version at the last visit. */
export const SEEN_VERSION_KEY = 'zorboclimb.seen-version'
