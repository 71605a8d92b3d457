import { foldText } from '#admin/kit/foldText.ts'
import { EVENT_CALENDAR } from '#game/model/calendar/events.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import type { CatalogEntry } from './catalogEntries.ts'
import { type CatalogTab, categoryOptions, rarityOptions } from './classes.data.ts'

export interface CatalogFilters {
  query: string
  category: string
  season: string
  rarity: string
  status: string
}

export const CATALOG_FILTER_DEFAULTS: CatalogFilters = {
  query: '',
  category: 'all',
  season: 'all',
  rarity: 'all',
  status: 'all',
}

function isShownInShop({ id, daily }: Pick<CatalogEntry, 'id' | 'daily'>, { items }: LiveConfig): boolean {
  return !daily && items?.[id]?.off !== true
}

export function matchesCatalogFilters(
  entry: CatalogEntry,
  { query, category, season, rarity, status }: CatalogFilters,
  config: LiveConfig,
): boolean {
  return (
    foldText(`${entry.name} ${entry.id}`).includes(foldText(query.trim())) &&
    isOfCategory(entry, category) &&
    (season === 'all' || (season === 'permanent' ? !entry.season : isOfSeason(entry, season))) &&
    (rarity === 'all' || entry.rarity === rarity) &&
    (status === 'all' || (!entry.daily && isShownInShop(entry, config) === (status === 'on')))
  )
}

function isOfCategory({ category, clothed }: CatalogEntry, wanted: string): boolean {
  if (wanted === 'clothed') return clothed === true
  if (wanted === 'bare') return clothed === false
  return wanted === 'all' || category === wanted
}

function isOfSeason({ season }: CatalogEntry, wanted: string): boolean {
  return wanted === 'seasonal' ? Boolean(season) : season === wanted
}

interface FilterField {
  name: Exclude<keyof CatalogFilters, 'query'>
  label: string
  options: readonly (readonly [value: string, label: string])[]
}

/** Returns the filters that make sense on a tab. */
export function filterFields(tab: CatalogTab, entries: readonly CatalogEntry[]): FilterField[] {
  const categories = categoryOptions[tab]
  const seasons = EVENT_CALENDAR.filter(({ id }) => entries.some(({ season }) => season === id))
  return [
    ...(categories
      ? [{ name: 'category' as const, label: 'Tipo', options: [['all', 'Todos'] as const, ...categories] }]
      : []),
    {
      name: 'season',
      label: 'Temporada',
      options: [
        ['all', 'Todas'],
        ['permanent', 'Permanentes'],
        ['seasonal', 'Sazonais'],
        ...seasons.map(({ id, name }) => [id, name.pt] as const),
      ],
    },
    { name: 'rarity', label: 'Raridade', options: [['all', 'Todas'], ...rarityOptions[tab]] },
    {
      name: 'status',
      label: 'Na loja',
      options: [
        ['all', 'Todos'],
        ['on', 'Visíveis'],
        ['off', 'Ocultos'],
      ],
    },
  ]
}
