import { type BuiltInCardId, cardFigures } from '#game/model/cards/cardFigures.data.ts'
import type { WorldSim } from './worldSim.ts'

// Rules for the effects of cards and relics.

const minRecharge = 15

/** Returns the card's level in this run; 0 in a Classic run. */
export function lv(world: WorldSim, id: BuiltInCardId): number {
  return world.adventure ? (world.cards[id] ?? 0) : 0
}

type Figures = typeof cardFigures
/** The names of the card's values that depend on its level. */
type FigureByLevel<Id extends BuiltInCardId> = {
  [Name in keyof Figures[Id]]: Figures[Id][Name] extends readonly number[] ? Name : never
}[keyof Figures[Id]]

/** Returns the value of `name` for the card's current level. Levels beyond the end of the list use the last value. */
export function figureOf<Id extends BuiltInCardId>(world: WorldSim, id: Id, name: FigureByLevel<Id>): number {
  const byLevel = cardFigures[id][name] as readonly number[]
  return byLevel[Math.min(lv(world, id), byLevel.length - 1)]!
}

/**
 * Returns the actual duration of a recharge that normally takes `seconds`. A relic may shorten it, down to a minimum.
 */
export function cd(world: WorldSim, seconds: number): number {
  return Math.max(minRecharge, seconds * world.cdMul)
}

/** Cards that need to recharge after each use. */
export type RechargingCard = 'wings' | 'blaster' | 'charge' | 'seismic'

/** Returns a card's recharge time at its current level. */
export function rechargeOf(world: WorldSim, card: RechargingCard): number {
  return cd(world, figureOf(world, card, 'seconds'))
}

export function hasRelic(world: WorldSim, id: string): boolean {
  return world.relics.includes(id)
}

/** Returns the maximum number of shields that the cards allow. */
export function shieldCap(world: WorldSim): number {
  return figureOf(world, 'thorns', 'maxShields')
}

/** Returns the hero's number of shields: at least 1 while a shield is active, even if `shieldN` is 0. */
export function shieldCount(world: WorldSim): number {
  return world.cosmic.shield ? Math.max(1, world.shieldN) : 0
}

/** Adds a shield if there are fewer than `cap`. Never removes one. */
export function addShield(world: WorldSim, cap = shieldCap(world)): void {
  const count = shieldCount(world)
  world.shieldN = Math.max(count, Math.min(cap, count + 1))
  world.cosmic.shield = true
}

/** Returns the factor by which the run's cards increase the enemies' speed. */
export function enemyBoost(world: WorldSim): number {
  if (!world.adventure) return 1
  const { anomaly, pact, angel } = cardFigures
  let boost = 1 + anomaly.enemySpeedPerLevel * lv(world, 'anomaly') + pact.enemySpeedPerPact * world.pactN
  for (const card of ['cloak', 'feast', 'jammer', 'harvest', 'seismic'] as const) {
    boost += figureOf(world, card, 'enemySpeed')
  }
  return boost + (world.alt < world.angelUntil ? angel.enemySpeed : 0)
}

/** Returns the factor for the time between two enemies. */
export function enemyFreq(world: WorldSim): number {
  const cloak = figureOf(world, 'cloak', 'pauseBetweenEnemies')
  return ((world.adventure ? 0.6 : 1) * cloak) / (world.grimoire ? cardFigures.grimoire.enemies : 1)
}

/** Applies the effects of the run's cards and relics to the enemy waves. */
export function refreshEnemies(world: WorldSim): void {
  const { obstacles } = world
  obstacles.speed = world.P.enemySlow * enemyBoost(world)
  obstacles.hitImmunity = hasRelic(world, 'relic_prism') ? 8 : figureOf(world, 'damper', 'secondsUntouchable')
  obstacles.extraCap = figureOf(world, 'vortex', 'moreEnemies') + figureOf(world, 'phase', 'moreEnemies')
}

/** Returns how many seconds the guard needs to recharge after absorbing a hit, or 0 if the hero has no such guard. */
export function chargeEvery(world: WorldSim): number {
  return world.P.viking ? 30 : world.P.auraEvery
}

/**
 * Shortens a recharge by moving its start time (`mark`) back, and returns the new start time. Even after many calls,
 * the recharge is never shorter than the minimum.
 */
export function shave(world: WorldSim, key: string, mark: number, recharge: number, seconds: number): number {
  const { cutOrig, cutAmt } = world
  // If `mark` isn't the start time that the last call returned, the ability has been used again, and a new recharge has
  // begun.
  if (mark !== cutOrig[key]! - cutAmt[key]!) {
    cutOrig[key] = mark
    cutAmt[key] = 0
  }
  cutAmt[key]! += Math.min(seconds, Math.max(0, recharge - minRecharge - cutAmt[key]!))
  return cutOrig[key]! - cutAmt[key]!
}

/** Returns how many seconds the prism relic needs for its next shield, given how many it has already made. */
export function prismShieldInterval(made: number): number {
  return Math.min(120, 40 * 1.3 ** made)
}
