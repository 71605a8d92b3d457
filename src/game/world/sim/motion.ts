import { cardFigures } from '#game/model/cards/cardFigures.data.ts'
import { clamp } from '#game/model/numbers.ts'
import { pushTrailPoint } from '#game/model/sets/trailRecorder.ts'
import { figureOf, lv, rechargeOf } from './cardRules.ts'
import { COSMIC_CONFIG } from './cosmicEvents.ts'
import { stepWarp } from './launches.ts'
import { ENEMY_CONFIG } from './obstacleWaves.ts'
import type { Platform } from './types.ts'
import { endLaunch, gravity, isWide } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

/** The hero's speed towards the steering target, per unit of distance from it. */
const steeringEase = 12
/** A sling flight that misses its target ends this many seconds after the planned landing. */
const maxSlingDelay = 0.8

/** Moves the hero sideways: to the target of a sling or warp, or by steering, knockbacks and wind. */
export function steer(world: WorldSim, dt: number): void {
  const { slingF, warpFall, cosmic, P } = world
  if (slingF) {
    flySling(world, dt)
  } else if (world.warpS) {
    world.targetX = world.bx
  } else if (warpFall) {
    world.bx = warpFall.x + warpFall.w / 2
    world.targetX = world.bx
  } else if (world.keyDir !== 0) {
    const direction = world.inverted ? -world.keyDir : world.keyDir
    world.targetX = clampToWorld(world, world.targetX + direction * keySteeringSpeed(world) * dt)
  }
  if (world.locked) {
    world.recoil = 0
    return
  }
  world.bx += (world.targetX - world.bx) * Math.min(1, dt * steeringEase * P.airMul)
  if (world.recoil !== 0) {
    // The knockback's speed decays exponentially. `left` is the fraction that remains after `dt`.
    const left = Math.exp(-ENEMY_CONFIG.damping * dt)
    pushSideways(world, (world.recoil * (1 - left)) / ENEMY_CONFIG.damping)
    world.recoil *= left
  }
  if (cosmic.wind > 0 && cosmic.boost <= 0)
    pushSideways(world, cosmic.windDirection * COSMIC_CONFIG.windSpeed * dt)
}

/**
 * Returns the steering speed for keys. It is higher in a wide world, where the next platform can be 50% farther to the
 * side. At the normal speed, even a perfect player would get stuck every minute or two.
 */
export function keySteeringSpeed(world: WorldSim): number {
  return (isWide(world) ? 500 : 340) * world.P.airMul
}

function flySling(world: WorldSim, dt: number): void {
  const flight = world.slingF!
  const { t: target } = flight
  flight.e += dt
  flight.x1 = target.x + target.vx * dt + target.w / 2
  world.bx = flight.x0 + (flight.x1 - flight.x0) * Math.min(1, flight.e / flight.T)
  world.targetX = world.bx
  if (flight.e > flight.T + maxSlingDelay) world.slingF = null
}

function pushSideways(world: WorldSim, distance: number): void {
  world.bx = clampToWorld(world, world.bx + distance)
  world.targetX = clampToWorld(world, world.targetX + distance)
}

function clampToWorld(world: WorldSim, x: number): number {
  return clamp(x, 0, world.worldWidth)
}

/** Moves the hero up or down: by a warp, a rocket or gravity. */
export function fall(world: WorldSim, dt: number): void {
  if (world.warpS) {
    stepWarp(world, dt)
    return
  }
  world.vy += gravity * dt * fallFactor(world)
  if (world.cosmic.boost > 0) {
    world.vy = -COSMIC_CONFIG.boostSpeed
    // The rocket carries the hero past his launch target, so let the player steer again.
    endLaunch(world)
  }
  world.by += world.vy * dt
  if (world.groundCrack && world.by > 0) world.groundHole ??= { x: world.bx, t: world.t }
}

function fallFactor(world: WorldSim): number {
  if (world.vy <= 0 || world.slingF) return 1
  const wings = lv(world, 'wings')
  const wingsRecharging = wings > 0 && world.t - world.wingsMark < rechargeOf(world, 'wings')
  return (
    world.P.fallMul *
    (wingsRecharging ? figureOf(world, 'wings', 'fallWhileRecharging') : 1) *
    (world.cosmic.shield && lv(world, 'shield') > 0 ? cardFigures.shield.fall : 1) *
    (world.cjHeavy ? figureOf(world, 'charge', 'fallAfterwards') : 1)
  )
}

export function recordTrail(world: WorldSim): void {
  if (world.warpS) world.trailPts.length = 0
  else if (world.trail) pushTrailPoint(world.trailPts, world.bx, world.by - 10, world.t)
}

/** Moves a platform, and fades it in or out. */
export function movePlatform(world: WorldSim, platform: Platform, dt: number): void {
  if (platform.kind === 'moving') {
    const { ox, w, range = 70 } = platform
    platform.x += platform.vx * dt
    const isAtEnd =
      platform.vx < 0
        ? platform.x < Math.max(4, ox - range)
        : platform.x + w > Math.min(world.worldWidth - 4, ox + w + range)
    if (isAtEnd) platform.vx = -platform.vx
  } else if (platform.oy !== undefined) {
    platform.ph = platform.ph! + 1.5 * dt
    platform.x = platform.ox + Math.cos(platform.ph) * (platform.rx ?? 54)
    platform.y = platform.oy + Math.sin(platform.ph) * (platform.ry ?? 32)
  }
  if (platform.spent !== undefined && platform.spent > 0) {
    platform.spent -= 2.2 * dt
    if (platform.spent <= 0) platform.gone = true
  }
  if (platform.alt !== undefined && platform.alt < 1) platform.alt = Math.min(1, platform.alt + 3 * dt)
}
