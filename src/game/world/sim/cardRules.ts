import { harvestEnemySpeed } from '#game/model/cards/runPowers.ts'
import type { WorldSim } from './worldSim.ts'

// What cards and relics mean for the other rules. Tables are indexed by the card's level; entry 0: card not held.

/** Seconds between seismic waves. */
export const seismicRecharge: readonly number[] = [0, 45, 35]
export const seismicRadius: readonly number[] = [0, 260, 340]
/** An enemy this near to a landing sets the wave off. */
export const SEISMIC_TRIGGER = 170

const shortestRecharge = 15

/** The card's level in this run; 0 in a Classic run. */
export function lv(world: WorldSim, id: string): number {
  return world.adventure ? (world.cards[id] ?? 0) : 0
}

/** How long a card that names these seconds really recharges. */
export function cd(world: WorldSim, seconds: number): number {
  return Math.max(shortestRecharge, seconds * world.cdMul)
}

export function hasRelic(world: WorldSim, id: string): boolean {
  return world.relics.includes(id)
}

/** The most shields that cards give. */
export function shieldCap(world: WorldSim): number {
  const thorns = lv(world, 'thorns')
  if (thorns >= 3) return 1
  return thorns > 0 ? 2 : 3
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
  return (
    1 +
    [0, 0.1, 0.2, 0.35][lv(world, 'cloak')]! +
    [0, 0.06, 0.14, 0.22][lv(world, 'feast')]! +
    (lv(world, 'jammer') > 0 ? 0.15 : 0) +
    0.1 * lv(world, 'anomaly') +
    0.05 * world.pactN +
    harvestEnemySpeed[lv(world, 'harvest')]! +
    (world.alt < world.angelUntil ? 0.15 : 0) +
    [0, 0.15, 0.2][lv(world, 'seismic')]!
  )
}

/** The factor on the time between two enemies of a wave. */
export function enemyFreq(world: WorldSim): number {
  const cloak = [1, 1.35, 1.8][Math.min(2, lv(world, 'cloak'))]!
  return ((world.adventure ? 0.6 : 1) * cloak) / (world.grimoire ? 1.2 : 1)
}

/** Tells the waves what the cards and relics held do to enemies. */
export function refreshEnemies(world: WorldSim): void {
  const { obstacles } = world
  const damper = lv(world, 'damper')
  obstacles.speed = world.P.enemySlow * enemyBoost(world)
  obstacles.hitImmunity = hasRelic(world, 'relic_prism') ? 8 : [0, 1.05, 1.05, 0.05][damper]!
  obstacles.extraCap = (lv(world, 'vortex') > 0 ? 1 : 0) + Math.min(2, lv(world, 'phase'))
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
  cutAmt[key]! += Math.min(seconds, Math.max(0, recharge - shortestRecharge - cutAmt[key]!))
  return cutOrig[key]! - cutAmt[key]!
}

/** Seconds until the prism's next shield, after it has made this many. */
export function prismShieldInterval(made: number): number {
  return Math.min(120, 40 * 1.3 ** made)
}
