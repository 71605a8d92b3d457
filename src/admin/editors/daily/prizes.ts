import { foldText } from '#admin/kit/foldText.ts'
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { type ItemCategory, itemCategory } from '#game/model/catalog/itemIds.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'

interface GrandPrize {
  id: string
  name: string
  type: 'skins' | ItemCategory
  /** Whether the item is never sold, only won as a reward. */
  daily: boolean
}

/** Everything that can be the grand prize of a cycle of daily rewards. */
export const GRAND_PRIZE_CHOICES: readonly GrandPrize[] = [
  ...skinCatalog.map(({ id, name, daily }) => ({
    id,
    name: name.pt,
    type: 'skins' as const,
    daily: Boolean(daily),
  })),
  ...CATALOG.map(({ id, name, daily }) => ({
    id,
    name: name.pt,
    type: itemCategory(id),
    daily: Boolean(daily),
  })),
]

export const PRIZE_GROUPS = [
  ['all', 'Todos'],
  ['skins', 'Roupas'],
  ['accessories', 'Acessórios'],
  ['trails', 'Rastros'],
  ['colors', 'Cores'],
  ['daily', 'Exclusivos diários'],
] as const
export type PrizeGroup = (typeof PRIZE_GROUPS)[number][0]

export function prizesOf(group: PrizeGroup, search = ''): readonly GrandPrize[] {
  return GRAND_PRIZE_CHOICES.filter(
    ({ id, name, type, daily }) =>
      (group === 'all' || (group === 'daily' ? daily : type === group)) &&
      foldText(`${name} ${id}`).includes(foldText(search)),
  )
}
