/*
 * Holds the newest release's note and derives the game's version from it, so that a new release
 * changes both in one place. The builder turns compact rows of translations into the objects that
 * the rest of the game reads, and releaseNotes.ts uses the same builder for the older releases,
 * placing this one first.
 */
import type { LocalizedString } from '#shell/languages.ts'

/**
 * Nothing checks the formats or the order described here; whoever writes a note has to keep to
 * them.
 */
export interface ReleaseNote {
  /** Three numbers. */
  version: string
  /** YYYY-MM-DD. */
  date: string
  /** The most important first. */
  items: readonly LocalizedString[]
}

/**
 * The three texts have the same type, so the compiler doesn't notice if two languages are swapped.
 * A missing one is an error.
 */
type Item = readonly [pt: string, en: string, es: string]

/**
 * Takes the items as separate arguments and keeps their order, so the most important must be
 * passed first. Without any, `items` is an empty array.
 */
export function releaseNote(version: string, date: string, ...items: readonly Item[]): ReleaseNote {
  // Position becomes language: ['O lobby ganhou novas músicas.', 'The lobby has new songs.', 'El
  // lobby tiene nuevas canciones.'] turns into an object with these texts under `pt`, `en` and
  // `es`.
  return { version, date, items: items.map(([pt, en, es]) => ({ pt, en, es })) }
}

/** Apart from the older ones: the game tells of it by itself, while those wait until somebody asks. */
export const newestRelease = releaseNote(
  '1.22.53',
  '2026-12-03',
  [
    'O Passe de Temporada chegou, com prêmios em cada nível.',
    'The season pass is here, with a reward at every level.',
    'Llegó el pase de temporada, con un premio en cada nivel.',
  ],
  [
    'A fazenda do lobby se enfeita para as festas de fim de ano.',
    'The farm in the lobby dresses up for the holidays.',
    'La granja del lobby se adorna para las fiestas de fin de año.',
  ],
  [
    'Roupas de Natal e de Ano-Novo na loja, por tempo limitado.',
    'Christmas and New Year outfits in the shop, for a limited time.',
    'Trajes de Navidad y Año Nuevo en la tienda, por tiempo limitado.',
  ],
  [
    'Vestir um conjunto completo dá um bônus em cada escalada.',
    'Wearing a full set gives a bonus on every climb.',
    'Vestir un conjunto completo da un bono en cada escalada.',
  ],
  [
    'Metas diárias, semanais e da temporada num só painel.',
    'Daily, weekly and season goals in a single panel.',
    'Metas diarias, semanales y de temporada en un solo panel.',
  ],
  [
    'O ranking mostra a roupa e as cartas de cada jogador.',
    'The ranking shows every player’s outfit and cards.',
    'El ranking muestra el traje y las cartas de cada jugador.',
  ],
  [
    'Compartilhe sua escalada como imagem, no formato de stories ou de conversa.',
    'Share your climb as a picture, made for stories or for chats.',
    'Comparte tu escalada como imagen, para historias o para chats.',
  ],
  [
    'O progresso se salva na nuvem a cada partida, também depois de jogar sem internet.',
    'Progress is saved in the cloud after every run, also after playing offline.',
    'El progreso se guarda en la nube tras cada partida, también después de jugar sin internet.',
  ],
  [
    'Celulares mais simples carregam o lobby em menos tempo.',
    'Simpler phones load the lobby in less time.',
    'Los celulares más sencillos cargan el lobby en menos tiempo.',
  ],
  [
    'Corrigido o som que sumia ao voltar de uma ligação.',
    'Fixed the sound that went missing after a phone call.',
    'Corregido el sonido que desaparecía al volver de una llamada.',
  ],
)

/** The game's version, wherever it is shown. */
export const GAME_VERSION = newestRelease.version
/** Holds the version of the last visit. */
export const SEEN_VERSION_KEY = 'zorboclimb.seen-version'
