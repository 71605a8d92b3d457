/*
 * Tests whether the falling hero touches down on a platform, then turns the touch into his next
 * jump. `land` sets a base upward speed, and its helpers scale or replace it while they score the
 * landing, so their order decides the final jump. The charged jump and the PERFECT chain multiply
 * the speed; a gold rescue or a launch comes later and assigns a new one. All results go into the
 * shared world.
 */
import { cardFigures } from '#game/model/cards/cardFigures.data.ts'
import { addShield, figureOf, lv, rechargeOf, refreshEnemies } from './cardRules.ts'
import { effectSeconds } from './effectSeconds.data.ts'
import { special } from './launches.ts'
import { grabStar } from './pickups.ts'
import type { Platform } from './types.ts'
import { emit, popup, raiseImmunity, rescueSpeed, tick } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

const jumpSpeed = 720
const boostSpeed = 1050
const goldSpeed = 945
const maxFeverSeconds = 14
const feverColor = '#ff5fb8'

/** Returns whether the hero has come down onto the platform in this step. */
export function landsOn(world: WorldSim, platform: Platform, feetBefore: number, topBefore: number): boolean {
  const { bx, by, vy, locked, forcePerfect } = world
  const { x, y, w, kind } = platform
  // y grows downwards, so the hero's feet must be at or below the top now, but not have been below
  // it before the step. Comparing with the lower of the old and new tops also catches a platform
  // that rises through his feet.
  if (vy <= 0 || by < y || feetBefore > Math.max(y, topBefore) + 0.01) return false
  // During a launch, the hero can only land on his target, even if another platform is in the way.
  if (platform.spent !== undefined || (locked && platform !== forcePerfect)) return false
  const isMoving = kind === 'moving' || kind === 'orbit'
  const margin =
    figureOf(world, 'legs', 'edge') + (isMoving ? cardFigures.anomaly.edgePerLevel * lv(world, 'anomaly') : 0)
  return bx > x - margin && bx < x + w + margin
}

/** Bounces the hero off the platform, and triggers all effects of a landing. */
export function land(world: WorldSim, platform: Platform): void {
  const { P } = world
  // Both flags must be read before the fields are cleared. A forced landing is PERFECT wherever
  // the hero touches the platform.
  const isForced = platform === world.forcePerfect
  const isWarpLanding = isForced && platform === world.warpFall
  const isBoost = platform.kind === 'boost'
  world.forcePerfect = null
  world.warpFall = null
  world.slingF = null
  world.enemyFallPending = false
  world.by = platform.y
  // Assigned, not scaled, so the speed of the fall doesn't carry over. Whatever multiplies the
  // jump has to come after this line.
  world.vy = -(isBoost ? boostSpeed * P.springMul : jumpSpeed) * P.jumpMul
  world.squash = 1
  // Cleared before `applyChargedJump` can set it again, so the changed fall after a charged jump
  // ends at the next landing.
  world.cjHeavy = false
  world.wingFlaps = 0
  world.landT = world.t
  world.goldRolled = false

  applyChargedJump(world, platform)
  raiseImmunity(world, figureOf(world, 'phase', 'secondsUntouchable'))
  sendSeismicWave(world, platform)
  tick(world, 'jumps')
  emit(world, isBoost ? 'boost' : 'jump')

  const isPerfect = countLanding(world, platform, isForced, isWarpLanding)
  // Height grows with the square of the speed, so the roots give 30% more height in a fever and
  // 15% more after a PERFECT, where 720 becomes about 772. A fever that `countLanding` has just
  // started already counts.
  if (!world.adventure) world.vy *= world.fever > 0 ? Math.sqrt(1.3) : isPerfect ? Math.sqrt(1.15) : 1
  if (platform.kind === 'gold' && !platform.used2) bounceOffGold(world, platform)
  // `celebratePerfect` needs the flag to tell a sling from a warp, and `special` may set it for
  // the next flight, so it is cleared between the two.
  world.slingAim = false
  if (platform.kind === 'sling' || platform.kind === 'warp') special(world, platform)
  consumeLanding(world, platform)
}

function applyChargedJump(world: WorldSim, platform: Platform): void {
  const charge = lv(world, 'charge')
  if (charge === 0 || world.t - world.cjMark < rechargeOf(world, 'charge')) return
  world.cjMark = world.t
  world.cjHeavy = true
  world.vy *= figureOf(world, 'charge', 'jump')
  popupAbove(world, platform, 50, world.L('TURBO!', 'TURBO!', '¡TURBO!'), 0.8, '#ffd23f')
}

/** If an enemy is close when the hero lands, throws all enemies within the wave's radius away from him. */
function sendSeismicWave(world: WorldSim, { y }: Platform): void {
  const level = lv(world, 'seismic')
  if (level === 0 || world.t - world.seisMark < rechargeOf(world, 'seismic')) return
  const { bx, obstacles } = world
  // Harmless or already repelled enemies don't trigger a wave, but the loop below still throws
  // them if they are within the radius.
  const isNear = obstacles.items.some(
    (enemy) =>
      !enemy.hit &&
      !(enemy.repel > 0) &&
      Math.hypot(enemy.x - bx, enemy.y - y) < cardFigures.seismic.triggerRadius,
  )
  if (!isNear) return
  const radius = figureOf(world, 'seismic', 'radius')
  world.seisR = radius
  world.seisMark = world.t
  world.seisFx = effectSeconds.seismicWave
  world.seisX = bx
  world.seisY = y
  world.shake = Math.max(world.shake, 0.2)
  emit(world, 'boost')
  for (const enemy of obstacles.items) {
    const distance = Math.hypot(enemy.x - bx, enemy.y - y)
    if (distance >= radius) continue
    // An enemy exactly above or below the hero is pushed to a random side.
    const dx = (enemy.x - bx) / (distance || 1) || (Math.random() < 0.5 ? -1 : 1)
    const dy = (enemy.y - y) / (distance || 1)
    // Closer enemies are moved farther: 200 units at the centre, 120 at half the radius, about 40
    // at the edge.
    const push = ((radius - distance) / radius) * 160 + 40
    enemy.x += dx * push
    enemy.y += dy * push
    enemy.vx = Math.sign(dx) * 240
    enemy.vy = dy < 0 ? -Math.max(80, -dy * 240) : Math.max(80, dy * 240)
    enemy.repel = 2.5 + level
    if (level >= 2) enemy.fuse = 0.45
  }
  const sparks = world.lite ? 10 : 24
  for (let i = 0; i < sparks; i += 1) {
    // Angles from π to 2π have a negative sine, so the sparks fan out upwards, with the first and
    // last exactly to the sides.
    const angle = Math.PI * (1 + i / (sparks - 1))
    world.sparks.push({ x: bx, y, vx: Math.cos(angle) * 260, vy: Math.sin(angle) * 120, t: 0.5, hue: 35 })
  }
}

/** Counts the platform if it is new. Returns whether the landing was PERFECT. */
function countLanding(
  world: WorldSim,
  platform: Platform,
  isForced: boolean,
  isWarpLanding: boolean,
): boolean {
  const { stats } = world
  const isFirst = !platform.used
  // A repeated landing is scored again only on double and orbit platforms. Elsewhere it leaves the
  // chain as it is.
  if (!isFirst && platform.kind !== 'double' && platform.kind !== 'orbit') return false
  platform.used = true
  // The ground doesn't count as a platform.
  if (isFirst && (stats.platforms > 0 || platform !== world.plats[0])) stats.platforms += 1
  // 0 at the centre, 1 at either edge. If `perfectMul` is 1, a platform 100 units wide allows 11
  // units to each side for a PERFECT.
  const offCentre = Math.abs(world.bx - platform.x - platform.w / 2) / (platform.w / 2)
  const isPerfect = stats.platforms > 0 && (isForced || offCentre < 0.22 * world.P.perfectMul)
  if (isPerfect) celebratePerfect(world, platform, isForced, isWarpLanding)
  else if (stats.platforms > 0) breakChain(world)
  if (platform.star) {
    platform.star = false
    grabStar(world, world.bx, platform.y - 62)
  }
  return isPerfect
}

function breakChain(world: WorldSim): void {
  world.stats.mult = 1
  world.streak = 0
  world.streakShow = 0
  world.vy *= 1 - figureOf(world, 'gravity', 'otherJumpLoss')
  emit(world, 'land')
}

/** The popup's colours for the landings of a PERFECT chain, in order. Later landings get the rainbow. */
const streakColors = [
  '#ff3fd2',
  '#9b5cff',
  '#ff3b3b',
  '#ffcf3a',
  '#ff8a1f',
  '#3fdc5a',
  '#3a7bff',
  '#2fe0d0',
  '#14a3a3',
  '#111111',
  '#ffffff',
] as const

function celebratePerfect(
  world: WorldSim,
  platform: Platform,
  isForced: boolean,
  isWarpLanding: boolean,
): void {
  const { stats, P } = world
  // Read before `startFever` can run, so the landing that starts a fever still scores at the
  // normal rate.
  const inFever = world.fever > 0
  if (isForced) tick(world, world.slingAim ? 'slingPerfects' : 'warpPerfects')
  stats.perfects += 1
  stats.mult = Math.min(5, stats.mult + 1)
  world.streakShow += 1
  stats.bestStreak = Math.max(stats.bestStreak, world.streakShow)
  world.perfectPts += Math.round(4 * P.platMul * (inFever ? 2 : 1))
  world.perfectFlash = 0.6
  world.spin = effectSeconds.spin
  world.spinTurns = inFever ? 2 : 1
  world.vy *= 1 + figureOf(world, 'gravity', 'perfectJump')
  popupAbove(
    world,
    platform,
    40,
    `PERFECT x${world.streakShow}`,
    1,
    streakColors[world.streakShow - 1] ?? 'iris',
  )
  emit(world, 'perfect')

  if (!inFever) {
    // `streak` counts towards the next fever and pauses during one, while `streakShow` counts the
    // whole chain.
    world.streak += 1
    if (world.streak >= P.feverNeed || isWarpLanding) startFever(world, platform)
  } else if (world.feverN < 16 && !isForced) {
    // Each extension is 0.1 seconds shorter than the one before: 2.0 for the first, 0.5 for the
    // sixteenth and last.
    const seconds = (20 - world.feverN) / 10
    world.feverN += 1
    world.fever = Math.min(world.fever + seconds, maxFeverSeconds)
    popupAbove(world, platform, 64, `+${seconds.toFixed(1)}s FEVER`, 0.8, feverColor)
  }
}

function startFever(world: WorldSim, { y }: Platform): void {
  const { feverMul, feverPlus } = world.P
  const share = figureOf(world, 'stars', 'fever')
  const seconds = (4 * feverMul + feverPlus) * share + figureOf(world, 'gravity', 'feverSeconds')
  // With multipliers of 1 and no bonuses, a fever lasts 4 seconds.
  world.fever = Math.min(maxFeverSeconds, Math.max(1.5, seconds))
  world.streak = 0
  world.feverN = 0
  popup(world, world.worldWidth / 2, y - 80, '🌈 FEVER!', 1.4, feverColor)
  emit(world, 'fever')
}

function bounceOffGold(world: WorldSim, platform: Platform): void {
  // `countLanding` has already set `used` by now, so the rescue needs a mark of its own.
  platform.used2 = true
  tick(world, 'goldRescues')
  world.vy = rescueSpeed(world, goldSpeed)
  raiseImmunity(world, 1.5)
  popupAbove(world, platform, 50, world.L('MILAGRE!', 'MIRACLE!', '¡MILAGRO!'), 1.4, '#f5c22e')
  emit(world, 'reward')
  if (lv(world, 'angel') === 0) return
  addShield(world)
  world.angelUntil = world.alt + cardFigures.angel.altitudeAfterRescue
  refreshEnemies(world)
  emit(world, 'shieldOn')
}

/** Uses up one landing. Double and orbit platforms allow two landings, all others one. */
function consumeLanding(world: WorldSim, platform: Platform): void {
  // Without a stored `left`, the first landing leaves 1 and shows `1↑`, and the second spends the
  // platform.
  const { kind, left = 2 } = platform
  if ((kind === 'double' || kind === 'orbit') && left > 1) {
    platform.left = left - 1
    popupAbove(world, platform, 24, `${platform.left}↑`, 0.7, kind === 'double' ? '#9b6cf0' : '#e2e8f0')
  } else {
    // From now on, `landsOn` refuses the platform. `movePlatform` counts this down by 2.2 per
    // second, so it is gone after about 0.45 seconds.
    platform.spent = 1
    if (platform.ground) world.groundCrack = { x: world.bx, t: world.t }
  }
}

function popupAbove(
  world: WorldSim,
  { x, y, w }: Platform,
  above: number,
  text: string,
  seconds: number,
  color: string,
): void {
  popup(world, x + w / 2, y - above, text, seconds, color)
}
