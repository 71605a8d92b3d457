import { metresOf } from '#game/model/altitude.ts'
import { cardPickAltitude } from '#game/model/cards/offers.ts'
import { clamp } from '#game/model/numbers.ts'
import { localeTag } from '#shell/languages.ts'
import { arm } from './arm.ts'
import {
  addShield,
  chargeEvery,
  figureOf,
  hasRelic,
  lv,
  prismShieldInterval,
  type RechargingCard,
  rechargeOf,
  refreshEnemies,
  shave,
} from './cardRules.ts'
import { stepEnemyCards, updateShots } from './enemyCards.ts'
import { stepEnemies } from './hits.ts'
import { land, landsOn } from './landing.ts'
import { fall, movePlatform, recordTrail, steer } from './motion.ts'
import { collectFrom, stepFlyingPickups } from './pickups.ts'
import { stepDeathLine } from './rescues.ts'
import { spawn } from './spawn.ts'
import {
  announce,
  burst,
  emit,
  filterInPlace,
  pad,
  popup,
  raiseImmunity,
  type SparkBurst,
  spend,
  tick,
} from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

/**
 * The longest step in seconds. If a frame takes longer, the run slows down, so that the hero can't pass through
 * platforms.
 */
const maxStepSeconds = 0.033

/** New rows are placed up to this many units above `camY`. Platforms are removed `removalDistance` units below it. */
const spawnDistance = 900
const removalDistance = 700

/** Advances the run. The order matters: later parts read what earlier ones changed in the same step. */
export function step(world: WorldSim, seconds: number): void {
  if (world.over) return
  const dt = clamp(seconds, 0, maxStepSeconds)
  world.t += dt
  arm(world)
  if (!world.adventure) stepCosmic(world, dt)
  steer(world, dt)
  const feetBefore = world.by
  fall(world, dt)
  recordTrail(world)
  fadeMoveEffects(world, dt)
  stepPlatforms(world, feetBefore, dt)
  stepFlyingPickups(world, dt)
  climb(world, dt)
  removeExpired(world, dt)
  if (world.adventure) {
    startDraftIfDue(world)
    growPrismShield(world)
  }
  updateHeight(world)
  celebrateRecord(world)
  endAngel(world)
  world.warpFx = Math.max(0, world.warpFx - dt)
  world.fever = Math.max(0, world.fever - dt)
  celebrateMilestone(world)
  leaveSparks(world)
  updateScore(world)
  stepAbilities(world, dt)
  stepEnemyCards(world, dt)
  updateShots(world, dt)
  stepEnemies(world, dt)
  stepEffects(world, dt)
  stepDeathLine(world, dt)
}

function stepCosmic(world: WorldSim, dt: number): void {
  const { cosmic } = world
  const wasBoosted = cosmic.boost > 0
  const hadShield = cosmic.shield
  const event = cosmic.step(dt, world.alt, world.bx, world.by, world.language)
  const isBoosted = cosmic.boost > 0
  if (event === 'milestone') emit(world, 'milestone')
  if (event === 'reward') {
    if (!isBoosted && cosmic.shield) {
      // Undo the activation by `cosmic.step`, because `addShield` needs to know whether there was a shield before.
      cosmic.shield = hadShield
      addShield(world, 3)
    }
    tick(world, isBoosted ? 'rockets' : 'shields')
    emit(world, isBoosted ? 'rocket' : 'shieldOn')
  }
  if (wasBoosted && !isBoosted) {
    emit(world, 'rocketEnd')
    world.vy = -200
    pad(world, 80)
    world.targetX = world.bx
  }
}

function fadeMoveEffects(world: WorldSim, dt: number): void {
  world.infFlap = Math.max(0, world.infFlap - dt)
  world.seisFx = Math.max(0, world.seisFx - dt)
  world.perfectFlash = Math.max(0, world.perfectFlash - dt)
  world.spin = Math.max(0, world.spin - dt)
  world.squash = Math.max(0, world.squash - 4 * dt)
}

function stepPlatforms(world: WorldSim, feetBefore: number, dt: number): void {
  const { plats } = world
  // A launch may add rows during the loop. This loop skips them, and the next step handles them.
  const count = plats.length
  for (let i = 0; i < count; i += 1) {
    const platform = plats[i]!
    const topBefore = platform.y
    movePlatform(world, platform, dt)
    if (platform.gone) continue
    collectFrom(world, platform)
    if (landsOn(world, platform, feetBefore, topBefore)) land(world, platform)
  }
}

/** Moves the camera up as the hero climbs, but never back down, and adds rows above the view. */
function climb(world: WorldSim, dt: number): void {
  world.maxUp = Math.max(world.maxUp, -world.by)
  const cameraMove = 10 - world.maxUp - world.camY
  if (!world.warpS && cameraMove < 0) world.camY += cameraMove * Math.min(1, 6 * dt)
  while (world.topY > world.camY - spawnDistance) spawn(world)
  world.alt = Math.floor(world.maxUp / 10)
}

function removeExpired(world: WorldSim, dt: number): void {
  filterInPlace(world.plats, ({ y }) => y < world.camY + removalDistance)
  filterInPlace(world.popups, (popup) => {
    popup.t -= dt
    return popup.t > 0
  })
}

function startDraftIfDue(world: WorldSim): void {
  if (world.draftReady || world.alt < world.nextDraft) return
  world.draftReady = true
  world.prevDraft = world.nextDraft
  world.draftN += 1
  world.nextDraft = cardPickAltitude(world.draftN)
}

/** Adds the prism relic's shields, up to three even if the cards allow fewer. */
function growPrismShield(world: WorldSim): void {
  if (!hasRelic(world, 'relic_prism')) return
  const { cosmic, t } = world
  if (cosmic.shield && world.shieldN >= 3) {
    world.prismMark = t
  } else if (t - world.prismMark >= prismShieldInterval(world.prismMarks)) {
    world.prismMarks += 1
    world.prismMark = t
    // The hero may already have one shield while `shieldN` is 0. In that case, this only sets `shieldN` to 1, and he
    // gets no second shield.
    world.shieldN = Math.min(3, (cosmic.shield ? world.shieldN : 0) + 1)
    cosmic.shield = true
    emit(world, 'shieldOn')
  }
}

function updateHeight(world: WorldSim): void {
  const { stats, t } = world
  stats.height = Math.floor(world.maxUp / 40)
  if (stats.height >= 150 && world.timeAt150 === 0) world.timeAt150 = Math.max(0.001, t)
  if (t <= 90) world.heightAt90 = stats.height
}

const recordSparks: SparkBurst = { count: 26, speed: [90, 250], seconds: 0.9, hue: [0, 360], lift: 80 }

function celebrateRecord(world: WorldSim): void {
  if (world.recordPassed || world.recordH <= 0 || world.stats.height <= world.recordH) return
  world.recordPassed = true
  const text = world.L('🚩 NOVO RECORDE!', '🚩 NEW RECORD!', '🚩 ¡NUEVO RÉCORD!')
  announce(world, 90, text, 1.8, '#ff5fb8')
  burst(world, world.bx, world.by - 20, recordSparks)
  emit(world, 'record')
}

function endAngel(world: WorldSim): void {
  if (world.angelUntil === 0 || world.alt < world.angelUntil) return
  world.angelUntil = 0
  refreshEnemies(world)
}

const milestoneSparks: SparkBurst = { count: 18, speed: [80, 220], seconds: 0.7, lift: 60 }

function celebrateMilestone(world: WorldSim): void {
  const mark = Math.floor(world.alt / 1000) * 1000
  if (mark <= world.lastMark) return
  world.lastMark = mark
  // No message at multiples of 2000: Classic runs show a banner there, Roguelike runs only sparks.
  if (mark % 2000 !== 0) {
    const metres = metresOf(mark).toLocaleString(localeTag(world.language))
    announce(world, 70, `⚡ ${metres} m!`, 1.6, '#f08a3c')
    emit(world, 'milestone')
  }
  burst(world, world.bx, world.by - 20, milestoneSparks)
}

/** Leaves sparks behind the rising hero: more at higher altitudes, and more with a higher PERFECT multiplier. */
function leaveSparks(world: WorldSim): void {
  if (world.vy >= 0 || world.reducedMotion || world.lite) return
  const chance = Math.min(1, world.alt / 3000) * 0.5 + (world.stats.mult - 1) * 0.15
  if (Math.random() >= chance) return
  world.sparks.push({
    x: world.bx + (Math.random() - 0.5) * 16,
    y: world.by - 4,
    vx: (Math.random() - 0.5) * 30,
    vy: 40 + Math.random() * 40,
    t: 0.35,
    hue: undefined,
  })
}

function updateScore(world: WorldSim): void {
  const { stats, P } = world
  const points = world.alt + world.carrotPts + world.perfectPts + world.starPts
  stats.time = Math.floor(world.t)
  stats.score = Math.round((points * P.scoreMul) / 4)
}

function stepAbilities(world: WorldSim, dt: number): void {
  const rechargeSeconds = chargeEvery(world)
  if (rechargeSeconds > 0 && !world.charge && world.t - world.chargeMark >= rechargeSeconds)
    world.charge = true
  world.magnetT = Math.max(0, world.magnetT - dt)
  if (world.chaosT > 0) stepChaos(world, dt)
  const ghosts = figureOf(world, 'cloak', 'ghosts')
  if (ghosts > 0) cloak(world, ghosts)
  if (lv(world, 'siphon') > 0 && world.orangeCollected >= world.siphonAt) siphon(world)
}

/**
 * Counts down the seconds for which the controls stay reversed. Protects the hero from enemies until shortly
 * afterwards.
 */
function stepChaos(world: WorldSim, dt: number): void {
  world.chaosT = Math.max(0, world.chaosT - dt)
  world.chaosFlap = Math.max(0, world.chaosFlap - dt)
  raiseImmunity(world, world.chaosT > 0 ? 0.12 : 0.8)
  if (world.chaosT > 0) return
  world.targetX = world.bx
  world.keyDir = 0
}

/** Gives each enemy one random chance of becoming harmless. */
function cloak(world: WorldSim, ghosts: number): void {
  for (const enemy of world.obstacles.items) {
    if (world.ghostChecked.has(enemy)) continue
    world.ghostChecked.add(enemy)
    if (Math.random() < ghosts) enemy.hit = true
  }
}

/** Spends coins to shorten the current recharges. Runs each time enough carrots have been collected. */
function siphon(world: WorldSim): void {
  const cost = figureOf(world, 'siphon', 'burns')
  const cut = figureOf(world, 'siphon', 'secondsCut')
  world.siphonAt += figureOf(world, 'siphon', 'every')
  spend(world, cost)
  const cutRecharge = (card: RechargingCard, key: string, mark: number) =>
    lv(world, card) > 0 ? shave(world, key, mark, rechargeOf(world, card), cut) : mark
  world.wingsMark = cutRecharge('wings', 'w', world.wingsMark)
  world.gunMark = cutRecharge('blaster', 'b', world.gunMark)
  world.cjMark = cutRecharge('charge', 'c', world.cjMark)
  popup(world, world.bx, world.by - 60, `-${cost} / -${cut}s`, 0.9, '#ffd27a')
}

function stepEffects(world: WorldSim, dt: number): void {
  world.shake = Math.max(0, world.shake - dt)
  if (world.novaT > 0) stepNova(world, dt)
  if (world.vy <= 0) world.fallFrom = world.by
  filterInPlace(world.sparks, (spark) => {
    spark.x += spark.vx * dt
    spark.y += spark.vy * dt
    spark.t -= dt
    return spark.t > 0
  })
}

function stepNova(world: WorldSim, dt: number): void {
  world.novaT = Math.max(0, world.novaT - dt)
  const slowing = 0.12 ** dt
  for (const particle of world.novaParts) {
    particle.vx *= slowing
    particle.vy = particle.vy * slowing + 120 * dt
    particle.x += particle.vx * dt
    particle.y += particle.vy * dt
  }
  if (world.novaT === 0) world.novaParts.length = 0
}
