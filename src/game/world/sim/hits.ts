import { cardFigures } from '#game/model/cards/cardFigures.data.ts'
import { hasRelic, lv } from './cardRules.ts'
import { damperSeek } from './enemyCards.ts'
import { ENEMY_CONFIG } from './obstacleWaves.ts'
import { grabCarrot } from './pickups.ts'
import {
  burst,
  burstEnemies,
  clearEnemies,
  emit,
  endLaunch,
  filterInPlace,
  flashNova,
  isWithinViews,
  popup,
  raiseImmunity,
  type SparkBurst,
  tick,
  viewTop,
} from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

/** Moves the enemies and handles their collisions with the hero. */
export function stepEnemies(world: WorldSim, dt: number): void {
  const { obstacles, cosmic, P } = world
  const smashesUp = P.smash && world.vy < 0
  const isGuarded = smashesUp || world.charge || world.cyberLeft
  const immunityBefore = obstacles.immunity
  const impulse = obstacles.step(
    dt,
    world.alt,
    world.bx,
    world.by,
    world.camY,
    world.viewHeight,
    world.reducedMotion,
    cosmic.shield || cosmic.boost > 0 || isGuarded,
    world.plats,
  )
  // If the immunity time has increased, the hero was hit: every hit restarts it, even one that a shield or guard
  // absorbs.
  const wasHit = obstacles.immunity > immunityBefore
  reportEnemySounds(world)
  handleCustomElements(world, dt)
  if (wasHit) {
    countHit(world)
    if (cosmic.boost <= 0) {
      if (cosmic.shield) breakShield(world)
      else if (isGuarded) guard(world, smashesUp)
    }
  }
  if (impulse !== 0) knockBack(world, impulse)
}

function reportEnemySounds(world: WorldSim): void {
  if (!world.enemySounds) return
  const top = viewTop(world)
  world.enemySounds(
    world.obstacles.items.map((enemy) => ({
      ref: enemy,
      sound: enemy.orbital ? 'orbital' : enemy.kind,
      hit: enemy.hit,
      onScreen:
        enemy.y > top + 10 &&
        enemy.y < top + world.viewHeight - 10 &&
        enemy.x > 0 &&
        enemy.x < world.worldWidth,
    })),
  )
}

/**
 * Handles the enemies and collectibles that operators have created. Immunity and guards don't protect the hero from
 * these enemies.
 */
function handleCustomElements(world: WorldSim, dt: number): void {
  const { t, alt, bx, by, camY, viewHeight, worldWidth } = world
  const touches = world.custom.step(dt, t, alt, bx, by, camY, viewHeight, worldWidth)
  for (const { kind, value, x, y } of touches) {
    if (kind === 'collectible') {
      const carrots = Math.min(5, Math.max(1, Math.round(value)))
      for (let i = 0; i < carrots; i += 1) grabCarrot(world, x, y)
    } else if (world.cosmic.boost <= 0) {
      if (world.cosmic.shield) loseShield(world)
      else pushAway(world, x)
    }
  }
}

function pushAway(world: WorldSim, fromX: number): void {
  endSling(world)
  world.recoil = fromX < world.bx ? 260 : -260
  world.vy = Math.max(world.vy, 120)
  world.squash = 0.6
  emit(world, 'hit')
}

function countHit(world: WorldSim): void {
  const { obstacles, cosmic } = world
  tick(world, `hitBy:${obstacles.lastOrbital ? 'drone' : obstacles.lastKind}`)
  tick(world, world.t - world.landT < 0.2 ? 'groundHits' : 'airHits')
  if (cosmic.shield && cosmic.boost <= 0) tick(world, 'shieldBlocks')
}

/** Takes one layer off the shield, and triggers the cards and relics that react to it. */
function breakShield(world: WorldSim): void {
  const thorns = lv(world, 'thorns')
  if (world.shieldN > 1) {
    world.shieldN -= 1
    emit(world, 'shieldBreak')
  } else {
    loseShield(world)
  }
  if (thorns > 0) raiseImmunity(world, cardFigures.thorns.secondsUntouchable)
  if (thorns >= 2 || lv(world, 'vortex') > 0) clearEnemies(world)
  damperSeek(world)
  if (hasRelic(world, 'relic_heart')) applyHeartRelic(world)
}

function loseShield(world: WorldSim): void {
  world.cosmic.shield = false
  world.shieldN = 0
  if (lv(world, 'thorns') >= 3) world.thornsAt = world.t + cardFigures.thorns.secondsToReturn
  emit(world, 'shieldBreak')
}

const heartSparks: SparkBurst = { count: 8, speed: [70, 210], seconds: 0.6, hue: [300, 340] }

/** Applies the heart relic: when a shield breaks, nearby enemies turn into coins. */
function applyHeartRelic(world: WorldSim): void {
  const isNear = (enemy: { y: number }) => isWithinViews(world, enemy, 0.75)
  for (const enemy of world.obstacles.items) {
    if (!isNear(enemy)) continue
    popup(world, enemy.x, enemy.y - 10, '+3 🥕', 1, '#ff9bf0')
    world.bonusCoins += 3
  }
  burstEnemies(world, isNear, heartSparks)
  flashNova(world)
  world.shake = Math.max(world.shake, 0.2)
}

const accentColor = '#f08a3c'
const smashSparks: SparkBurst = { count: 16, speed: [80, 220], seconds: 0.5, hue: 30 }
const guardSparks: SparkBurst = { ...smashSparks, hue: 190 }

/**
 * Protects the hero from a hit. With `smashesUp`, he smashes the enemy as he rises. Otherwise, this uses up the
 * rechargeable guard, or else the one against the run's first hit.
 */
function guard(world: WorldSim, smashesUp: boolean): void {
  const smashes = smashesUp || (world.charge && world.P.viking)
  if (!smashesUp) {
    if (world.charge) {
      world.charge = false
      world.chargeMark = world.t
    } else {
      world.cyberLeft = false
    }
  }
  if (smashes) {
    tick(world, 'smashKills')
    filterInPlace(world.obstacles.items, (enemy) => !enemy.hit || Math.abs(enemy.x - world.bx) >= 60)
  }
  burst(world, world.bx, world.by - 15, smashes ? smashSparks : guardSparks)
  popup(world, world.bx, world.by - 45, smashes ? '💥' : '🛡️', 0.8, accentColor)
  emit(world, 'shieldBreak')
}

const knockSparks: SparkBurst = { count: 10, speed: [60, 180], seconds: 0.4 }

function knockBack(world: WorldSim, impulse: number): void {
  endSling(world)
  world.enemyFallPending = true
  world.recoil = impulse * world.P.recoilMul
  world.squash = Math.max(world.squash, 0.6)
  world.vy = Math.max(world.vy, -ENEMY_CONFIG.verticalCap)
  world.shake = ENEMY_CONFIG.shake
  burst(world, world.bx - Math.sign(impulse) * 10, world.by - 15, knockSparks)
  emit(world, 'hit')
  damperSeek(world)
  if (lv(world, 'vortex') > 0) clearEnemies(world)
}

/** Ends a sling flight after a hit. Otherwise the hero would miss his target, and fall through all other platforms. */
function endSling(world: WorldSim): void {
  if (world.slingAim) endLaunch(world)
}
