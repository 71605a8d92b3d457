import { pickWeightedIndex } from '#game/model/numbers.ts'
import type { CardCategory } from './cards.data.ts'
import { type CardDef, type CardLevels, cardCategories, cardTable } from './cards.ts'

/**
 * Returns whether a card can be offered at this point of the run. Shields, for example, aren't offered at their limit.
 */
type CanOffer = (id: string) => boolean

const categoryWeights: Readonly<Record<CardCategory, number>> = {
  move: 32,
  defense: 28,
  loot: 24,
  cosmic: 16,
}
const cardWeights: ReadonlyMap<string, number> = new Map([
  ['angel', 2],
  ['bag', 6],
  ['chest', 3],
  ['vault', 1.2],
  ['bastion', 2],
  ['pact', 3],
])

/**
 * Cards that are never offered below `lateCardAltitude`. The limit doesn't apply to the cards offered by a grimoire.
 */
const lateCards: readonly string[] = ['grimoire', 'supernova']
const lateCardAltitude = 1000

/** Returns up to `count` different cards, drawn at random by weight. Calls `random` once per card. */
export function drawCardOffer(
  levels: CardLevels,
  random: () => number = Math.random,
  altitude = Infinity,
  count = 3,
  canOffer?: CanOffer,
): CardDef[] {
  const candidates = cardTable.filter((card) => isEligible(card, levels, altitude, canOffer))
  const offer: CardDef[] = []
  while (offer.length < count && candidates.length > 0) {
    offer.push(...candidates.splice(pickWeightedIndex(candidates.map(weight), random), 1))
  }
  return offer
}

/** Returns every card that the grimoire lets the player choose from, sorted by category. */
export function pickableCards(levels: CardLevels, canOffer?: CanOffer): CardDef[] {
  const order = Object.keys(cardCategories)
  return cardTable
    .filter((card) => card.id !== 'grimoire' && isEligible(card, levels, Infinity, canOffer))
    .sort((a, b) => order.indexOf(a.cat) - order.indexOf(b.cat))
}

/** Returns the altitude, in quarter metres, at which the player picks the run's n-th card, counting from 0. */
export function cardPickAltitude(n: number): number {
  const metres = [150, 300, 460, 640, 840]
  return 4 * (metres[n] ?? 840 + 220 * (n - 4))
}

export const firstCardPickAltitude = cardPickAltitude(0)

/** Returns the price of the next reroll after `used` rerolls. It is paid with carrots collected during the run. */
export function rerollCost(used: number): number {
  return 25 * 2 ** used
}

function isEligible(card: CardDef, levels: CardLevels, altitude: number, canOffer?: CanOffer): boolean {
  if (lateCards.includes(card.id) && altitude < lateCardAltitude) return false
  if (altitude < (card.minAlt ?? 0)) return false
  if ((card.refill || card.treasure) && canOffer) return canOffer(card.id)
  return (levels[card.id] ?? 0) < card.max
}

function weight(card: CardDef): number {
  return cardWeights.get(card.id) ?? categoryWeights[card.cat]
}
