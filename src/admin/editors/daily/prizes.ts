import { foldText } from '#admin/kit/foldText.ts'
import { CATALOG } from '#game/model/catalog/catalog.ts'
import { itemCategory } from '#game/model/catalog/itemIds.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'

interface GrandPrize {
  id: string
  name: string
  type: 'skins' | 'acc' | 'trails' | 'colors'
  /** Whether the item is never sold, only won as a reward. */
  daily: boolean
}

const typeOfCategory = { accessories: 'acc', trails: 'trails', colors: 'colors' } as const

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
    type: typeOfCategory[itemCategory(id)],
    daily: Boolean(daily),
  })),
]

export const PRIZE_GROUPS = [
  ['all', 'Todos'],
  ['skins', 'Roupas'],
  ['acc', 'Acessórios'],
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
