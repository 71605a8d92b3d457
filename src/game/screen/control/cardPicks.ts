import type { CardDef } from '#game/model/cards/cards.ts'
import { drawCardOffer, pickableCards, rerollCost } from '#game/model/cards/offers.ts'
import type { GameWorld } from '#game/world/gameWorld.ts'
import { crmEvent } from '#shell/reporting/crm.ts'
import { type GameCore, nextId } from './gameCore.ts'
import type { CardOffer } from './gameState.ts'

/**
 * How long new cards ignore presses, so that players who are still steering don't pick one by accident. Shorter when
 * the cards replace others, because players are then already looking at them.
 */
const ignorePressesMs = { first: 800, next: 400 }

/** Offers cards before and during a Roguelike run, and applies the ones that the player picks. */
export class CardPicks {
  private readonly core: GameCore
  private readonly onDone: () => void

  /** `onDone` is called once there is nothing left to pick. */
  constructor(core: GameCore, onDone: () => void) {
    this.core = core
    this.onDone = onDone
  }

  /** Starts the opening picks. Returns false if the run starts without any. */
  offerOpeningCards(): boolean {
    const { world } = this.core
    return world.adventure && world.startPicks > 0 && this.offer(drawCards(world), true)
  }

  /** Offers cards during a climb. Returns false if no card can be picked: the climb then continues. */
  openDraft(): boolean {
    const { world } = this.core
    const cards = world.grimoire ? pickableCards(world.cards, world.canOffer) : drawCards(world)
    const isOpen = this.offer(cards, false)
    if (!isOpen) world.draftReady = false
    return isOpen
  }

  pick = (id: string): void => {
    const { world, state, environment } = this.core
    const offer = this.getOpenOffer()
    const { run } = state.view()
    const card = offer?.cards.find((offered) => offered.id === id)
    if (!run || !offer || !card) return
    crmEvent('activity', { action: 'card_pick', product: id, mode: 'adventure' })
    if (offer.isGrimoire) world.grimoire = false
    world.applyCard(id)
    run.counters.picks += 1
    if (card.treasure) run.counters.treasures += 1
    state.change({ cooldownIds: world.cooldowns().map((ring) => ring.id), ...copyRunCards(world) })
    environment.audio.sfx('reward')
    if (offer.opening) {
      world.startPicks = Math.max(0, world.startPicks - 1)
      if (this.offerOpeningCards()) return
    }
    this.close()
  }

  reroll = (): void => {
    const { world } = this.core
    const offer = this.getOpenOffer()
    if (!offer || offer.rerolls <= 0 || offer.coins < offer.rerollCost) return
    if (!offer.opening) {
      world.spend(offer.rerollCost)
      crmEvent('activity', { action: 'card_reroll', coins: offer.rerollCost, mode: 'adventure' })
      world.rerollUsed += 1
    }
    world.rerolls -= 1
    if (this.offer(redrawCards(world, offer), offer.opening !== null, offer.locked)) return
    world.draftReady = false
    this.close()
  }

  /** Locks one card, so that rerolls keep it. Null unlocks it. */
  lock = (id: string | null): void => {
    if (this.getOpenOffer()?.canLock) this.change({ locked: id })
  }

  /** Closes the offer without picking a card. */
  clear(): void {
    this.core.timers.cancel('cards')
    this.core.state.change({ offer: null })
  }

  private close(): void {
    this.clear()
    this.onDone()
  }

  private offer(cards: readonly CardDef[], isOpening: boolean, locked: string | null = null): boolean {
    if (cards.length === 0) return false
    const { world, state, timers } = this.core
    const isGrimoire = world.grimoire && !isOpening
    const rerolls = isGrimoire ? 0 : world.rerolls
    const offer: CardOffer = {
      id: nextId(),
      cards,
      isGrimoire,
      locked: cards.some(({ id }) => id === locked) ? locked : null,
      opening: isOpening ? { left: world.startPicks, total: hasRelic(world, 'relic_heart') ? 2 : 1 } : null,
      rerolls,
      rerollCost: isOpening ? 0 : rerollCost(world.rerollUsed),
      coins: isOpening ? Infinity : world.runCoins(),
      canLock: !isOpening && rerolls > 0 && (world.cards.dice ?? 0) >= 2,
      takesPresses: false,
    }
    const isFirst = state.view().offer === null
    state.change({ offer })
    timers.after(isFirst ? ignorePressesMs.first : ignorePressesMs.next, 'cards', () =>
      this.change({ takesPresses: true }),
    )
    return true
  }

  private getOpenOffer(): CardOffer | null {
    const { mode, offer } = this.core.state.view()
    return mode === 'start' || mode === 'draft' ? offer : null
  }

  private change(changes: Partial<CardOffer>): void {
    const { state } = this.core
    const { offer } = state.view()
    if (offer) state.change({ offer: { ...offer, ...changes } })
  }
}

/** Returns copies of the run's cards for the screen's state. */
export function copyRunCards({ cards, cardOrder }: GameWorld) {
  return { cards: { ...cards }, cardOrder: [...cardOrder] }
}

function drawCards(world: GameWorld): CardDef[] {
  return drawCardOffer(world.cards, Math.random, world.alt, offerSize(world), world.canOffer)
}

/** Returns new cards for a reroll. A locked card keeps its place. */
function redrawCards(world: GameWorld, { cards, locked }: CardOffer): CardDef[] {
  const place = cards.findIndex(({ id }) => id === locked)
  const lockedCard = cards[place]
  if (!lockedCard) return drawCards(world)
  // Treats the locked card as fully upgraded and excludes it, so that it isn't drawn again.
  const levels = { ...world.cards, [lockedCard.id]: lockedCard.max }
  const canOffer = (id: string) => id !== lockedCard.id && world.canOffer(id)
  const others = drawCardOffer(levels, Math.random, world.alt, offerSize(world) - 1, canOffer)
  return [...others.slice(0, place), lockedCard, ...others.slice(place)]
}

function offerSize(world: GameWorld): number {
  return hasRelic(world, 'relic_prism') ? 4 : 3
}

function hasRelic({ relics }: GameWorld, id: string): boolean {
  return relics.includes(id)
}
