import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { builtInCards, type CardCategory } from './cards.data.ts'
import { cardIcons } from './icons.data.ts'

export interface CardDef {
  id: string
  cat: CardCategory
  /** The highest level, 1 to 3. */
  max: number
  name: LocalizedString
  /**
   * Describes the effect at level 1. `bad` describes the drawback, which treasures and some custom cards don't have.
   */
  desc: LocalizedString
  bad?: LocalizedString
  icon: readonly string[]
  /** The id of the card whose icon is shown if this card has none. */
  iconFrom?: string
  refill?: boolean
  treasure?: boolean
  minAlt?: number
}

/** The levels of a run's cards, by card id. */
export type CardLevels = Readonly<Record<string, number>>

/**
 * The deck: the built-in cards, then operators' custom cards. Operators' changes are written into these rows, so don't
 * keep copies.
 */
export const cardTable: CardDef[] = builtInCards.map((card) => ({
  ...card,
  desc: card.desc[0]!,
  bad: card.bad?.[0],
  icon: cardIcons[card.id],
}))

export function findCard(id: string): CardDef | undefined {
  return cardTable.find((card) => card.id === id)
}

/** Returns the description of the next level, for a card at `level`. */
export function cardDescText(card: CardDef, level: number): LocalizedString {
  if (level <= 0 || card.treasure) return card.desc
  const next = Math.min(level, card.max - 1)
  return (next > 0 && cardLevelDescs.get(card.id)?.[next]) || card.desc
}

/** Returns the drawback of the next level, for a card at `level`. */
export function cardDrawbackText(card: CardDef, level: number): LocalizedString | undefined {
  if (!card.bad || level <= 0 || card.refill || card.treasure) return card.bad
  return cardLevelDrawbacks.get(card.id)?.[level] ?? card.bad
}

/** The built-in descriptions for every level, by card id. Operators can only change the text for level 1. */
export const cardLevelDescs: ReadonlyMap<string, readonly LocalizedString[]> = new Map(
  builtInCards.map((card) => [card.id, card.desc]),
)
export const cardLevelDrawbacks: ReadonlyMap<string, readonly LocalizedString[]> = new Map(
  builtInCards.map((card) => [card.id, card.bad ?? []]),
)

/** A category's name, and its light, middle and dark colour, which operators may change. */
interface CardCategoryLook {
  L: string
  M: string
  D: string
  name: LocalizedString
}

/** The Cosmic Grimoire card offers the whole deck, sorted by category in this order. */
export const cardCategories: Readonly<Record<CardCategory, CardCategoryLook>> = {
  move: { L: '#7fd8ff', M: '#1fa3e0', D: '#0b5f8f', name: trilingual('Mobilidade', 'Mobility', 'Movilidad') },
  defense: { L: '#7af0b8', M: '#16b37a', D: '#0a6b48', name: trilingual('Defesa', 'Defense', 'Defensa') },
  loot: { L: '#c8a6ff', M: '#8a55f0', D: '#4b2499', name: trilingual('Coleta', 'Loot', 'Botín') },
  cosmic: {
    L: '#ffd27a',
    M: '#f29a1c',
    D: '#a35a06',
    name: trilingual('Caos Cósmico', 'Cosmic Chaos', 'Caos Cósmico'),
  },
}

/** Icon colours that are the same in every category: white, ink, carrot light and dark, leaf, yellow. */
export const cardIconPalette = {
  W: '#fff7e0',
  K: '#1b1530',
  O: '#ff8a1f',
  o: '#c95a00',
  g: '#3fbf4a',
  Y: '#ffd23f',
} as const
