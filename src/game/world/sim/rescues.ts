import { cardFigures } from '#game/model/cards/cardFigures.data.ts'
import { figureOf, hasRelic, lv, rechargeOf } from './cardRules.ts'
import { spawnCarrotSplash, splashIntensity } from './carrotSplash.ts'
import { effectSeconds } from './effectSeconds.data.ts'
import {
  announce,
  burst,
  burstEnemies,
  clearEnemies,
  deathLine,
  emit,
  flashNova,
  hasSpecialVisible,
  isWithinViews,
  placeUnderHero,
  raiseImmunity,
  rescueSpeed,
  runCoins,
  spend,
  tick,
} from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

const goldWidth = 90
/** The minimum altitude difference between two golden platforms. */
const goldSpacing = 1500
const riftWidth = 140
const novaColours = ['#ffffff', '#fff2a8', '#ffd23f', '#ff8a1f', '#c8a6ff', '#8a55f0', '#7fd8ff'] as const

/** Saves the hero at the death line, or ends the run there. */
export function stepDeathLine(world: WorldSim, dt: number): void {
  const line = deathLine(world)
  rollGoldPlatform(world, line)
  flapInChaos(world, line)
  flapWings(world, line)
  if (world.rescueT > 0) {
    world.rescueT -= dt
    if (world.rescueT <= 0 && world.cosmic.boost <= 0) emit(world, 'rocketEnd')
  }
  // If the hero is rising below the death line, he has just been rescued.
  if (world.by <= line || world.vy <= 0) return
  const { P } = world
  if (lv(world, 'supernova') > 0 && !world.novaUsed) supernova(world, line)
  else if (world.lifeline) throwLifeline(world, line)
  else if (hasRelic(world, 'relic_hourglass') && !world.hourUsed) openTimeRift(world, line)
  else if (P.revive && !world.revived) revive(world, line)
  else if (lv(world, 'bastion') > 0 && !world.bastionUsed) bastion(world, line)
  else endRun(world, line)
}

/** Returns whether the hero is falling within this distance of the death line, with no platform below him. */
function isFallingNear(world: WorldSim, line: number, distance: number): boolean {
  return world.vy > 0 && world.by > line - distance && !hasPlatformBelow(world, line)
}

/** Returns whether there is a platform between the hero and the death line. */
function hasPlatformBelow({ plats, bx, by }: WorldSim, line: number): boolean {
  return plats.some(
    ({ x, y, w, gone }) => !gone && y >= by - 2 && y < line + 4 && bx > x - 10 && bx < x + w + 10,
  )
}

/** Once per fall, gives the hero a random chance of a golden platform below him. */
function rollGoldPlatform(world: WorldSim, line: number): void {
  const { alt, by } = world
  // Golden platforms don't appear below this y. A hero who is already below it can't land on one any more.
  const lowest = line - 30
  if (world.goldRolled || by >= lowest || alt <= 200 || alt < world.goldNext) return
  if (!isFallingNear(world, line, 150) || hasSpecialVisible(world)) return
  world.goldRolled = true
  if (Math.random() >= figureOf(world, 'angel', 'goldChance')) return
  world.goldNext = alt + goldSpacing
  const { x, y } = placeUnderHero(world, Math.min(lowest - by, 70), goldWidth, 'gold')
  for (let i = 0; i < 16; i++) {
    const vy = -40 - Math.random() * 80
    world.sparks.push({ x: x + Math.random() * goldWidth, y, vx: 0, vy, t: 0.7, hue: 48 })
  }
}

function flapInChaos(world: WorldSim, line: number): void {
  if (world.chaosT <= 0 || world.chaosFlap > 0 || !isFallingNear(world, line, 60)) return
  world.chaosFlap = 0.6
  world.recoil = 0
  tick(world, 'chaosSaves')
  flap(world, rescueSpeed(world, 1102.5), 22, 270)
  world.shake = Math.max(world.shake, 0.15)
}

function flapWings(world: WorldSim, line: number): void {
  const level = lv(world, 'wings')
  if (level === 0) return
  const speed = 1050 * figureOf(world, 'wings', 'flap')
  if (world.wingFlaps > 0 && world.vy > -60) {
    world.wingFlaps--
    raiseImmunity(world, 0.8)
    flap(world, -speed, 12, 200)
  }
  const isRecharged = world.t - world.wingsMark >= rechargeOf(world, 'wings')
  if (!isRecharged || !isFallingNear(world, line, 60)) return
  world.wingsMark = world.t
  world.wingFlaps = level - 1
  world.recoil = 0
  world.targetX = world.bx
  raiseImmunity(world, 0.8)
  flap(world, rescueSpeed(world, speed), 22, 200)
  world.shake = Math.max(world.shake, 0.15)
}

/** Launches the hero upwards, with sparks on both sides. */
function flap(world: WorldSim, vy: number, sparks: number, hue: number): void {
  world.vy = vy
  world.infFlap = effectSeconds.wingFlap
  for (let i = 0; i < sparks; i++) {
    const side = i % 2 === 0 ? 1 : -1
    world.sparks.push({
      x: world.bx + side * (14 + Math.random() * 26),
      y: world.by - 14,
      vx: side * (20 + Math.random() * 60),
      vy: 160 + Math.random() * 140,
      t: 0.6,
      hue,
    })
  }
  emit(world, 'boost')
}

/** Moves the hero to just above the death line and launches him upwards. */
function launchFromDeathLine(world: WorldSim, line: number, speed: number): void {
  world.by = line - 4
  world.vy = rescueSpeed(world, speed)
  world.recoil = 0
  raiseImmunity(world, 3)
}

/** Reports a short rocket flight, so that the rescue plays the rocket's sounds. */
function startRocketSound(world: WorldSim): void {
  world.rescueT = 1.2
  emit(world, 'rocket')
}

function supernova(world: WorldSim, line: number): void {
  world.novaUsed = true
  tick(world, 'supernovas')
  launchFromDeathLine(world, line, 1312.5)
  burstEnemies(world, () => true, { count: 10, speed: [80, 240], seconds: 0.7, hue: [280, 340] })
  // The supernova destroys all carrots near the hero.
  for (const platform of world.plats) {
    if (platform.carrot && isWithinViews(world, platform, 1)) platform.carrot.taken = true
  }
  flashNova(world)
  world.novaT = effectSeconds.nova
  world.novaParts = Array.from({ length: world.reducedMotion ? 60 : 220 }, (_, i) => {
    const angle = Math.random() * 2 * Math.PI
    const speed = 160 + Math.random() * 620
    return {
      x: world.novaX,
      y: world.novaY,
      vx: Math.cos(angle) * speed,
      vy: Math.sin(angle) * speed,
      c: novaColours[i % novaColours.length]!,
    }
  })
  world.shake = 0.35
  announce(world, 80, '💥 SUPERNOVA!', 1.6, '#c8a6ff')
  startRocketSound(world)
}

function throwLifeline(world: WorldSim, line: number): void {
  world.lifeline = false
  tick(world, 'rescues')
  launchFromDeathLine(world, line, 1155)
  announce(world, 80, world.L('🛟 SALVO!', '🛟 SAVED!', '🛟 ¡A SALVO!'), 1.6, '#e23d4b')
  startRocketSound(world)
}

/** Puts a new platform under the hero, lets him jump off it, and recharges the wings and the blaster. */
function openTimeRift(world: WorldSim, line: number): void {
  world.hourUsed = true
  const { y } = placeUnderHero(world, line - 150 - world.by, riftWidth, 'normal')
  launchFromDeathLine(world, line, 1050)
  world.by = y
  world.wingsMark = -1_000_000
  world.gunMark = -1_000_000
  const text = world.L('⏳ FENDA TEMPORAL!', '⏳ TIME RIFT!', '⏳ ¡GRIETA TEMPORAL!')
  announce(world, 80, text, 1.6, '#f5c22e')
  showerSparks(world, 48)
  emit(world, 'reward')
}

function revive(world: WorldSim, line: number): void {
  world.revived = true
  launchFromDeathLine(world, line, 1155)
  if (lv(world, 'rocket') > 0) {
    world.stats.mult = 1
    world.streak = 0
    world.streakShow = 0
    world.fever = 0
    spend(world, Math.floor(runCoins(world) * (1 - cardFigures.rocket.coinsKept)))
  }
  const text = world.L('😇 SEGUNDA CHANCE!', '😇 SECOND CHANCE!', '😇 ¡SEGUNDA OPORTUNIDAD!')
  announce(world, 80, text, 1.6, '#ffc93c')
  showerSparks(world, 45)
  emit(world, 'reward')
}

function bastion(world: WorldSim, line: number): void {
  world.bastionUsed = true
  launchFromDeathLine(world, line, 1207.5)
  clearEnemies(world)
  flashNova(world)
  world.shake = Math.max(world.shake, 0.25)
  announce(world, 80, world.L('BASTIÃO!', 'BASTION!', '¡BASTIÓN!'), 1.6, '#7af0b8')
  startRocketSound(world)
}

function showerSparks(world: WorldSim, hue: number): void {
  burst(world, world.bx, world.by - 10, { count: 30, speed: [90, 250], seconds: 0.9, hue, lift: 60 })
}

function endRun(world: WorldSim, line: number): void {
  if (world.enemyFallPending) tick(world, 'hitFalls')
  world.enemyFallPending = false
  world.splashK = splashIntensity(world.by - world.fallFrom, world.viewHeight)
  world.splash = spawnCarrotSplash(world.bx, line, world.splashK, world.viewHeight, world.reducedMotion)
  world.over = true
  emit(world, 'over')
}
