/*
 * Turns a player's registry entry into Portuguese text. `recordRows` builds the label and value
 * pairs, and the small formatters before it cope with missing data, so that an incomplete entry
 * can still be shown. The rows draw on two sources, the entry's own properties and the nested
 * `stats`. Other functions derive the key for archiving and the channels for filtering. Nothing
 * here changes an entry or keeps state between calls.
 */
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import type { PlayerReport } from '#game/model/requests/playerReportSchema.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { CHANNELS, type Channel } from '#shell/channel.ts'
import { oneDecimal } from '#shell/kit/sparklinePath.ts'

export type PlayerStats = PlayerReport['stats']

/** An entry in the player registry: an account, or a device without one. */
export interface PlayerRecord {
  key: string
  /** The short id, which the player sees too. */
  short: string
  user_id?: string | null
  device?: string
  email?: string | null
  country?: string | null
  lang?: string | null
  installed?: boolean | null
  first_seen?: string | null
  last_run?: string | null
  updated_at?: string | null
  /**
   * May hold names outside `CHANNELS`: `playerChannels` drops those, while `recordRows` shows the
   * list as it is.
   */
  channels?: string[] | null
  /** The channel that the player used last. */
  channel?: string | null
  /** Whether the properties below come from the account's cloud save, rather than the device's last report. */
  cloud?: boolean
  coins?: number
  ruby?: number
  emerald?: number
  diamond?: number
  stars?: number
  skins?: string[]
  owned?: string[]
  relics?: string[]
  /** The key for restoring the player from the trash. */
  archived_key?: string | null
  stats?: Partial<PlayerStats> | null
}

/** Lists show only this many players: the most recently active ones. Searching finds the others. */
export const maxPlayers = 500

const unknown = 'Não informado'
const regionNames = new Intl.DisplayNames('pt-BR', { type: 'region' })

export function formatShortDateTime(time?: string | null): string {
  return time ? new Date(time).toLocaleString('pt-BR', { dateStyle: 'short', timeStyle: 'short' }) : '—'
}

export function countryFlag(code?: string | null): string {
  // Lowercase or longer codes get no flag, because the offset below only works for the letters A
  // to Z.
  if (!/^[A-Z]{2}$/.test(code ?? '')) return ''
  // Shifts each letter to its regional indicator symbol, and a pair of those is drawn as a flag.
  // For BR, B is 66 and becomes 127463 (U+1F1E7), and R is 82 and becomes 127479 (U+1F1F7).
  return String.fromCodePoint(...[...code!].map((letter) => letter.charCodeAt(0) + 127_397))
}

export function countryName(code?: string | null): string {
  if (!code) return unknown
  // `of` throws a RangeError for a malformed code, such as a single letter. The code itself is
  // shown then, so one bad entry doesn't break the whole record.
  try {
    return regionNames.of(code) ?? code
  } catch {
    return code
  }
}

export function catalogName(id?: string | null): string {
  if (!id || id === 'none') return 'Nenhum'
  // Ids are looked up across all three lists, so an id that occurs in two of them gets the name
  // from the earlier list. An id in none of them is shown as it is.
  const row = [...skinCatalog, ...CATALOG, ...relicTable].find((entry) => entry.id === id)
  return row?.name.pt ?? id
}

/** Returns the name of the most used item and its count. In a tie, the first one wins. */
export function mostUsed(uses?: Readonly<Record<string, number>>): string {
  const entries = Object.entries(uses ?? {})
  if (entries.length === 0) return '—'
  // Needs at least one entry, because `reduce` without an initial value throws on an empty array.
  // With { a: 2, b: 3, c: 3 }, b replaces a, and c doesn't replace b because 3 > 3 is false.
  const [id, count] = entries.reduce((most, entry) => (entry[1] > most[1] ? entry : most))
  return `${catalogName(id)} (${count}×)`
}

export function formatPlayTime(seconds?: number): string {
  if (!seconds) return '—'
  // 2700 seconds give 45 min, while 5400 seconds are formatted as 1.5 hours.
  return seconds < 3600 ? `${Math.round(seconds / 60)} min` : `${oneDecimal(seconds / 3600)} h`
}

/** Returns the key that identifies the player when moving them to the trash. */
export function playerArchiveKey({ user_id, device }: PlayerRecord): string | undefined {
  // The account comes first: an entry with both ids is archived by account. With neither, the
  // result is undefined.
  if (user_id) return `user:${user_id}`
  return device && `device:${device}`
}

export function playerChannels({ channels, channel }: PlayerRecord): Channel[] {
  // The last channel is added because `channels` may be missing or lack it. The set removes the
  // duplicate if it is there already.
  const used = new Set([...(channels ?? []), channel])
  return [...used].filter((name): name is Channel => CHANNELS.includes(name as Channel))
}

/**
 * Matches if the player has ever used the channel, not just if it was the last one. With `all`,
 * players without a known channel match too.
 */
export function playerMatchesChannel(record: PlayerRecord, filter: Channel | 'all'): boolean {
  return filter === 'all' || playerChannels(record).includes(filter)
}

/** Returns the rows of a player's record, as they are shown. */
export function recordRows(record: PlayerRecord): [label: string, value: string][] {
  const { stats: known, channels, cloud } = record
  const stats = known ?? {}
  // The zeros keep the sums below from becoming NaN when a count is missing.
  const { runsClassic = 0, runsAdv = 0, equipped } = stats
  const metres = (height?: number) => (height ? `${height} m` : '—')
  // A cloud save holds the ids, so names can be listed. Otherwise only the count from the device's
  // report is shown, where 0 stays 0 and just a missing count becomes a dash.
  const names = (ids: string[] | undefined, count: number | undefined) =>
    cloud ? ids?.map(catalogName).join(', ') || '—' : `${count ?? '—'}`
  const amount = (value?: number) => value ?? 0
  // A tie counts as Clássico. Without any runs, the row below shows a dash instead of this.
  const mode = runsAdv > runsClassic ? 'Roguelike' : 'Clássico'
  return [
    ['País', `${countryFlag(record.country)} ${countryName(record.country)}`.trim()],
    ['Idioma', record.lang ?? '—'],
    ['Aparelho', stats.device ? deviceKinds[stats.device] : unknown],
    ['Sistema operacional', stats.os ?? unknown],
    ['Navegador', stats.browser ?? unknown],
    ['Web app instalado', record.device ? (record.installed ? 'Sim' : 'Não') : '—'],
    ['Começou a jogar', formatShortDateTime(stats.firstPlay ?? record.first_seen)],
    ['Última partida', formatShortDateTime(record.last_run)],
    ['Última atividade', formatShortDateTime(record.updated_at)],
    ['Partidas', `${runsClassic + runsAdv} (Clássico ${runsClassic} · Roguelike ${runsAdv})`],
    ['Modo mais jogado', runsClassic + runsAdv === 0 ? '—' : mode],
    ['Tempo jogado', formatPlayTime(stats.playSec)],
    ['Recorde Clássico', metres(stats.bestH)],
    ['Recorde Roguelike', metres(stats.bestAdv)],
    ['Recorde de Perfects seguidos', stats.bestStreak ? `${stats.bestStreak} seguidos` : '—'],
    ['Roupa mais usada', mostUsed(stats.skin)],
    ['Acessório mais usado', mostUsed(stats.acc)],
    ['Rastro mais usado', mostUsed(stats.trail)],
    [
      'Usando agora',
      equipped ? [equipped.skin, equipped.acc, equipped.trail].map(catalogName).join(' · ') : '—',
    ],
    ['Conquistas', `${stats.ach ?? '—'}`],
    [
      cloud ? 'Saldos (nuvem)' : 'Saldos (aparelho)',
      `${amount(record.coins)} cenouras · ${amount(record.ruby)} rubis · ${amount(record.emerald)} esmeraldas · ${amount(record.diamond)} diamantes · ${amount(record.stars)} estrelas`,
    ],
    ['Plataformas acessadas', channels?.join(' · ') || '—'],
    ['Última plataforma', record.channel ?? '—'],
    ['Roupas', names(record.skins, stats.skins)],
    ['Acessórios e rastros', names(record.owned, stats.items)],
    ['Relíquias', names(record.relics, stats.relics)],
  ]
}

/**
 * Defined after `recordRows`, which is fine because it is read only when that function is called,
 * after the module has loaded.
 */
const deviceKinds = { mobile: 'Celular', tablet: 'Tablet', desktop: 'Computador' }
