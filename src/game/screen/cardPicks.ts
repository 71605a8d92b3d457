import type { CardDef } from '#game/model/cards/cards.ts'
import { drawCardOffer, pickableCards, rerollCost } from '#game/model/cards/offers.ts'
import type { GameWorld } from '#game/world/gameWorld.ts'
import type { CardOffer } from './gameState.ts'

/** Nobody has seen cards that are newer than this. */
export const unseenCardsMs = 400

const treasures: readonly string[] = ['bag', 'chest', 'vault']

export function isTreasure(cardId: string): boolean {
  return treasures.includes(cardId)
}

export function drawOpeningCards(world: GameWorld): CardDef[] {
  return drawCardOffer(world.cards, Math.random, world.alt, offerSize(world), world.canOffer)
}

export function drawDraftCards(world: GameWorld): CardDef[] {
  return world.grimoire ? pickableCards(world.cards, world.canOffer) : drawOpeningCards(world)
}

/** New cards in place of the offered ones. A locked card stays where it lies. */
export function redrawCards(world: GameWorld, { cards, locked }: CardOffer): CardDef[] {
  const place = cards.findIndex(({ id }) => id === locked)
  const kept = cards[place]
  if (!kept) return drawOpeningCards(world)
  // Held at its last level, the kept card is not drawn again, and the others fill the offer.
  const levels = { ...world.cards, [kept.id]: kept.max }
  const canOffer = (id: string) => id !== kept.id && world.canOffer(id)
  const others = drawCardOffer(levels, Math.random, world.alt, offerSize(world) - 1, canOffer)
  return others.toSpliced(place, 0, kept)
}

/** What the offer's controls need to know of the run. */
export function offerTerms(world: GameWorld, isOpening: boolean, isGrimoire: boolean) {
  const rerolls = isGrimoire ? 0 : world.rerolls
  return {
    rerolls,
    rerollCost: isOpening ? 0 : rerollCost(world.rerollUsed),
    coins: isOpening ? Infinity : world.runCoins(),
    canLock: !isOpening && rerolls > 0 && (world.cards.dice ?? 0) >= 2,
    opening: isOpening
      ? { left: world.startPicks, total: world.relics.includes('relic_heart') ? 2 : 1 }
      : null,
  }
}

function offerSize({ relics }: GameWorld): number {
  return relics.includes('relic_prism') ? 4 : 3
}
