import { type BuiltInCardId, cardFigures } from '#game/model/cards/cardFigures.data.ts'
import type { WorldSim } from './worldSim.ts'

// What cards and relics mean for the other rules.

const minRecharge = 15

/** The card's level in this run; 0 in a Classic run. */
export function lv(world: WorldSim, id: BuiltInCardId): number {
  return world.adventure ? (world.cards[id] ?? 0) : 0
}

type Figures = typeof cardFigures
/** The figures of a card that are listed by its level. */
type ListedFigure<Id extends BuiltInCardId> = {
  [Name in keyof Figures[Id]]: Figures[Id][Name] extends readonly number[] ? Name : never
}[keyof Figures[Id]]

/** What a figure of a card is at the level held. It stays as at the highest one beyond that. */
export function figureOf<Id extends BuiltInCardId>(world: WorldSim, id: Id, name: ListedFigure<Id>): number {
  const byLevel = cardFigures[id][name] as readonly number[]
  return byLevel[Math.min(lv(world, id), byLevel.length - 1)]!
}

/** How long a card that names these seconds really recharges. */
export function cd(world: WorldSim, seconds: number): number {
  return Math.max(minRecharge, seconds * world.cdMul)
}

/** A card that acts again and again. */
export type RechargingCard = 'wings' | 'blaster' | 'charge' | 'seismic'

/** How long such a card recharges at the level held. */
export function rechargeOf(world: WorldSim, card: RechargingCard): number {
  return cd(world, figureOf(world, card, 'seconds'))
}

export function hasRelic(world: WorldSim, id: string): boolean {
  return world.relics.includes(id)
}

/** The most shields that cards give. */
export function shieldCap(world: WorldSim): number {
  return figureOf(world, 'thorns', 'maxShields')
}

/** The shields that hold now: a raised one counts even where none was counted. */
export function shieldCount(world: WorldSim): number {
  return world.cosmic.shield ? Math.max(1, world.shieldN) : 0
}

/** Adds a shield up to `cap`. Never takes one away. */
export function addShield(world: WorldSim, cap = shieldCap(world)): void {
  const held = shieldCount(world)
  world.shieldN = Math.max(held, Math.min(cap, held + 1))
  world.cosmic.shield = true
}

/** How much faster the cards held make enemies. */
export function enemyBoost(world: WorldSim): number {
  if (!world.adventure) return 1
  const { anomaly, pact, angel } = cardFigures
  let boost = 1 + anomaly.enemySpeedPerLevel * lv(world, 'anomaly') + pact.enemySpeedPerPact * world.pactN
  for (const card of ['cloak', 'feast', 'jammer', 'harvest', 'seismic'] as const) {
    boost += figureOf(world, card, 'enemySpeed')
  }
  return boost + (world.alt < world.angelUntil ? angel.enemySpeed : 0)
}

/** The factor on the time between two enemies of a wave. */
export function enemyFreq(world: WorldSim): number {
  const cloak = figureOf(world, 'cloak', 'pauseBetweenEnemies')
  return ((world.adventure ? 0.6 : 1) * cloak) / (world.grimoire ? cardFigures.grimoire.enemies : 1)
}

/** Tells the waves what the cards and relics held do to enemies. */
export function refreshEnemies(world: WorldSim): void {
  const { obstacles } = world
  obstacles.speed = world.P.enemySlow * enemyBoost(world)
  obstacles.hitImmunity = hasRelic(world, 'relic_prism') ? 8 : figureOf(world, 'damper', 'secondsUntouchable')
  obstacles.extraCap = figureOf(world, 'vortex', 'moreEnemies') + figureOf(world, 'phase', 'moreEnemies')
}

/** Seconds in which the accessory's guard recharges; 0 for no guard. */
export function chargeEvery(world: WorldSim): number {
  return world.P.viking ? 30 : world.P.auraEvery
}

/**
 * The recharge mark of an ability after cutting seconds from its recharge. All cuts of one recharge together leave it
 * as long as a recharge must be.
 */
export function shave(world: WorldSim, key: string, mark: number, recharge: number, seconds: number): number {
  const { cutOrig, cutAmt } = world
  // Another mark than the last one given: the ability has acted since.
  if (mark !== cutOrig[key]! - cutAmt[key]!) {
    cutOrig[key] = mark
    cutAmt[key] = 0
  }
  cutAmt[key]! += Math.min(seconds, Math.max(0, recharge - minRecharge - cutAmt[key]!))
  return cutOrig[key]! - cutAmt[key]!
}

/** Seconds until the prism's next shield, after it has made this many. */
export function prismShieldInterval(made: number): number {
  return Math.min(120, 40 * 1.3 ** made)
}
