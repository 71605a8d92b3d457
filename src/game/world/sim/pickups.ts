/*
 * Decides which pickups the hero gets from a platform and what they are worth. Whatever is within
 * normal reach is credited at once; carrots, gems and stars within the magnet's wider reach are
 * marked as taken and put into `world.flying`. Each step of that list draws them towards the hero,
 * and on arrival they go through the same grab functions as direct hits. Points, counters, popups
 * and events therefore come about only at the grab, not at the pull.
 */
import type { GemKind } from '#game/model/cost.ts'
import { figureOf, hasRelic } from './cardRules.ts'
import { carrotRowLayout } from './carrotLayout.ts'
import type { CarrotSlot, FlyingPickup, PlacedPowerUp, Platform, PowerUpKind } from './types.ts'
import { emit, filterInPlace, popup, tick } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

/** In quarters of a score point, like `gemPoints` and `starPoints`. */
const carrotPoints = 4
const gemPoints: Readonly<Record<GemKind, number>> = { ruby: 12, emerald: 8, diamond: 16 }
const starPoints = 20
const gemColours: Readonly<Record<GemKind, string>> = {
  ruby: '#e8264f',
  emerald: '#14b86a',
  diamond: '#3a8fc0',
}

/** Carrots and power-ups float this far above their platform. */
const floatHeight = 22
const starHeight = 12

export const magnetSeconds = 18
export const chaosSeconds = 10
export const shotsPerGun = 2
export const maxGunShots = 10

/** The names of the counters for power-ups taken in a run. */
export const powerUpCounters: Readonly<Record<PowerUpKind, string>> = {
  magnet: 'puMagnet',
  gun: 'puGun',
  shield: 'shields',
  rocket: 'rockets',
  chaos: 'puChaos',
  life: 'puLife',
}

/** Collects everything on the platform within the hero's reach. His magnet extends it, except for power-ups. */
export function collectFrom(world: WorldSim, platform: Platform): void {
  const { carrot, star, pu } = platform
  const isCarrotLeft = carrot !== null && !carrot.taken
  // A used power-up still gets past this, because `pu` stays set. `puTaken` stops it further down.
  if (!isCarrotLeft && !star && !pu) return
  const x = platform.x + platform.w / 2
  // The bonuses add up: FEVER (32) and a magnet power-up (70) give 102 on top of `world.P.magnet`.
  // At zero nothing is pulled.
  const magnet = magnetRadius(world)
  let isPulled = false
  if (isCarrotLeft) {
    const isGem = carrot.gem !== undefined
    const y = platform.y - floatHeight
    isPulled = isGem
      ? collectGems(world, carrot, carrot.gem!, x + carrot.dx, y, magnet)
      : collectCarrots(world, carrot, platform.w, x + carrot.dx, y, magnet)
  }
  if (star) {
    const y = platform.y - starHeight
    if (isInReach(world, x, y, 24, 28)) {
      platform.star = false
      grabStar(world, x, y - 40)
    } else if (magnet > 0 && isInReach(world, x, y, 24 + magnet, 28 + magnet)) {
      // Cleared at the start of the flight, or the next step would pull the same star again.
      platform.star = false
      pullToHero(world, x, y, undefined, true)
      isPulled = true
    }
  }
  // Counts once per platform, however many things were pulled, and only while a magnet power-up
  // runs. Pulls due to FEVER or the relic alone don't count.
  if (isPulled && world.magnetT > 0) tick(world, 'magnetPulls')
  if (pu && !platform.puTaken && isInReach(world, x, platform.y - floatHeight, 24, 28)) {
    platform.puTaken = true
    takePowerUp(world, pu, platform.y)
  }
}

/** Returns how far beyond his normal reach the hero attracts pickups. */
function magnetRadius(world: WorldSim): number {
  return (
    world.P.magnet +
    (world.fever > 0 ? 32 : 0) +
    (hasRelic(world, 'relic_heart') ? 46 : 0) +
    (world.magnetT > 0 ? 70 : 0)
  )
}

/**
 * Width and height are half sizes of a box around a point 15 above `by`, and its edge is outside.
 * With `by` and the platform both at 500, that point is at 485 and a carrot at 478, so they are 7
 * apart.
 */
function isInReach(world: WorldSim, x: number, y: number, width: number, height: number): boolean {
  return Math.abs(world.bx - x) < width && Math.abs(world.by - 15 - y) < height
}

/** Collects a gem carrot, or a pair of them. Returns whether they were pulled from a distance. */
function collectGems(
  world: WorldSim,
  slot: CarrotSlot,
  gem: GemKind,
  x: number,
  y: number,
  magnet: number,
): boolean {
  const isPair = slot.n === 2
  if (isInReach(world, x, y, 26, 26)) {
    slot.taken = true
    grabGem(world, x, y, gem)
    if (isPair) grabGem(world, x, y - 18, gem)
    return false
  }
  if (magnet <= 0 || !isInReach(world, x, y, 22 + magnet, 26 + magnet)) return false
  slot.taken = true
  pullToHero(world, x, y, gem)
  // Starts 14 to the side, so that the two gems don't fly on exactly the same path.
  if (isPair) pullToHero(world, x + 14, y, gem)
  return true
}

/** Collects each orange carrot that is near enough. Returns whether one was pulled from a distance. */
function collectCarrots(
  world: WorldSim,
  slot: CarrotSlot,
  platformWidth: number,
  x: number,
  y: number,
  magnet: number,
): boolean {
  const layout = carrotRowLayout(slot.n ?? 1, platformWidth)
  // One bit per carrot in the row, kept in the slot between steps because the hero may reach only
  // some of them at a time.
  let got = slot.got ?? 0
  let isPulled = false
  for (let i = 0; i < layout.length; i++) {
    if (got & (1 << i)) continue
    const carrotX = x + layout[i]!.dx
    const carrotY = y + layout[i]!.dy
    if (isInReach(world, carrotX, carrotY, 22, 26)) grabCarrot(world, carrotX, carrotY)
    else if (magnet > 0 && isInReach(world, carrotX, carrotY, 22 + magnet, 26 + magnet)) {
      pullToHero(world, carrotX, carrotY)
      isPulled = true
    } else continue
    // Reached for grabbed and pulled carrots alike, so one in flight can't be collected again from
    // the platform.
    got |= 1 << i
  }
  slot.got = got
  // For three carrots the full mask is 0b111, which is 7.
  slot.taken = got === (1 << layout.length) - 1
  return isPulled
}

function pullToHero(world: WorldSim, x: number, y: number, gem?: GemKind, star = false): void {
  // Starts with a slight upward speed. `t` is the time in flight, which raises the pull and limits
  // the flight.
  world.flying.push({ x, y, vx: 0, vy: -60, t: 0, gem, star })
}

function takePowerUp(world: WorldSim, kind: PlacedPowerUp, platformY: number): void {
  switch (kind) {
    case 'magnet':
      world.magnetT += magnetSeconds
      // With 4 s left, a new magnet sets both values to 22. The cap is never below the 18 s of a
      // single magnet.
      world.magnetCap = Math.max(magnetSeconds, world.magnetT)
      break
    case 'gun':
      world.gunAmmo = Math.min(maxGunShots, world.gunAmmo + shotsPerGun)
      break
    case 'chaos': {
      // Starts the time anew instead of adding to it, unlike the magnet.
      world.chaosT = chaosSeconds
      world.chaosFlap = 0
      // Drops the old steering target, which the hero would otherwise keep following after the
      // controls are reversed.
      world.targetX = world.bx
      const text = world.L('CONTROLES INVERTIDOS!', 'CONTROLS REVERSED!', '¡CONTROLES INVERTIDOS!')
      popup(world, world.worldWidth / 2, platformY - 90, text, 1.8, '#b98cff')
      break
    }
    case 'life':
      world.lifeline = true
  }
  tick(world, powerUpCounters[kind])
  emit(world, kind)
}

/** Moves the pickups that fly to the hero. Collects those that have reached him or have flown long enough. */
export function stepFlyingPickups(world: WorldSim, dt: number): void {
  if (world.flying.length === 0) return
  // Exponential damping makes two half steps slow a pickup as much as one full step. At 1/60 s it
  // keeps about 94% of the speed.
  const damping = Math.exp(-4 * dt)
  const leavesSparks = !world.reducedMotion && !world.lite
  filterInPlace(world.flying, (pickup) => {
    pickup.t += dt
    const dx = world.bx - pickup.x
    const dy = world.by - 15 - pickup.y
    // A pickup exactly on the target has distance 0, and the division below would give NaN.
    const distance = Math.hypot(dx, dy) || 1
    // The acceleration grows from 900 to 2100 after half a second. Dividing by the distance leaves
    // only the direction of `dx` and `dy`.
    const push = ((900 + 2400 * pickup.t) * dt) / distance
    pickup.vx = (pickup.vx + dx * push) * damping
    pickup.vy = (pickup.vy + dy * push) * damping
    pickup.x += pickup.vx * dt
    pickup.y += pickup.vy * dt
    if (leavesSparks && Math.random() < 0.5) {
      world.sparks.push({ x: pickup.x, y: pickup.y, vx: 0, vy: 0, t: 0.25, hue: 28 })
    }
    // The time limit guarantees that a pickup arrives even if the hero outruns it. `distance` is
    // from before this step's move.
    if (distance >= 14 && pickup.t <= 1.2) return true
    collectFlown(world, pickup)
    return false
  })
}

/**
 * Popups appear at the hero, since a pickup that ran out of time may still be far away. One with
 * neither star nor gem is an orange carrot.
 */
function collectFlown(world: WorldSim, { gem, star }: FlyingPickup): void {
  if (star) grabStar(world, world.bx, world.by - 55)
  else if (gem) grabGem(world, world.bx, world.by - 25, gem)
  else grabCarrot(world, world.bx, world.by - 25)
}

export function grabCarrot(world: WorldSim, x: number, y: number): void {
  const { carrotMul, scoreMul } = world.P
  // Rounds to whole quarters before doubling: 4.4 becomes 4, and FEVER makes it 8, not 9.
  const points = doubledInFever(
    world,
    Math.round(carrotPoints * carrotMul * figureOf(world, 'alchemy', 'carrotPoints')),
  )
  world.orangeCollected++
  world.stats.carrots++
  world.carrotPts += points
  // Shows at least +1, even if the multipliers bring the value below half a point.
  popup(world, x, y, `+${Math.max(1, Math.round((points * scoreMul) / 4))}`, 0.9, '#f27a1a')
  emit(world, 'carrot')
}

export function grabGem(world: WorldSim, x: number, y: number, gem: GemKind): void {
  const points = doubledInFever(world, gemPoints[gem])
  world.gems[gem]++
  world.gemsCollected++
  world.starPts += points
  // Each gem's value is a multiple of 4, so the text is a whole number without rounding.
  popup(world, x, y, `+${points / 4}`, 1.1, gemColours[gem])
  emit(world, 'star')
}

/**
 * Only the text is rounded. With a `starMul` of 1.5, `starPts` grows by 30 quarters, or 7.5
 * points, and the popup says +8.
 */
export function grabStar(world: WorldSim, x: number, y: number): void {
  const points = doubledInFever(world, starPoints * world.P.starMul)
  world.starsCollected++
  world.starPts += points
  popup(world, x, y, `★ +${Math.round(points / 4)}`, 1.1, '#f08a3c')
  emit(world, 'star')
}

/**
 * FEVER counts at the moment of the grab, so a pulled pickup is valued when it arrives.
 */
function doubledInFever(world: WorldSim, points: number): number {
  return world.fever > 0 ? 2 * points : points
}
