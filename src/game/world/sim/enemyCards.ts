/*
 * Fires the hero's automatic shots and applies the cards that move or burst enemies. A shot keeps
 * a reference to its target, follows it while it is in the obstacle list, and destroys it on
 * arrival. The cards work through two fields of an enemy: damperSeek sets either seek or fuse
 * once, and stepEnemyCards then acts on them in every step until the enemy bursts. Positions are
 * in world units, with y growing downwards.
 */
import { figureOf, lv, rechargeOf } from './cardRules.ts'
import type { Enemy } from './obstacleWaves.ts'
import type { Shot } from './types.ts'
import { burstEnemies, emit, filterInPlace, isWithinViews, popup, tick, viewTop } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

interface Point {
  x: number
  y: number
}

const shotRange = 340
const shotSpeed = 620
const secondsBetweenShots = 0.45
const maxFlightSeconds = 1.5

/**
 * Reloads, aims and fires the blaster and the Classic gun, and moves their shots. Only one of the two fires at a time.
 */
export function updateShots(world: WorldSim, dt: number): void {
  world.gunCd = Math.max(0, world.gunCd - dt)
  const blaster = lv(world, 'blaster')
  // The recharge counts from gunMark, which fire sets when the last round leaves, so a half-empty
  // blaster doesn't reload.
  const isRecharged = world.t - world.gunMark >= rechargeOf(world, 'blaster')
  if (blaster > 0 && world.blastAmmo <= 0 && isRecharged) world.blastAmmo = blaster
  if (world.gunCd <= 0 && (world.blastAmmo > 0 || world.gunAmmo > 0)) {
    const target = findTarget(world)
    if (target) fire(world, target)
  }
  if (world.shots.length === 0) return
  for (const shot of world.shots) moveShot(world, shot, dt)
  // Finished shots are only marked with a negative time while the loop runs, and are removed here
  // afterwards.
  filterInPlace(world.shots, ({ t }) => t >= 0)
}

/**
 * Picks the nearest enemy that hasn't hit the hero and that no shot is flying at, so that two
 * shots aren't spent on one enemy.
 */
function findTarget(world: WorldSim): Enemy | undefined {
  const top = viewTop(world) + 10
  const bottom = world.by + 40
  return nearest(
    world.obstacles.items,
    { x: world.bx, y: world.by },
    (enemy) =>
      !enemy.hit &&
      enemy.y >= top &&
      enemy.y <= bottom &&
      !world.shots.some(({ target }) => target === enemy),
    shotRange,
  )
}

function fire(world: WorldSim, target: Enemy): void {
  const isBlaster = world.blastAmmo > 0
  // Only the blaster can miss. It also fires first, so the gun's rounds are used only while the
  // blaster is empty.
  const misses = isBlaster && Math.random() < figureOf(world, 'blaster', 'misses')
  const aimError = misses ? (Math.random() < 0.5 ? -60 : 60) : 0
  // A shot that misses gets an empty object as its target. That matches no enemy, so the shot
  // flies to a fixed point, and findTarget can choose the same enemy again.
  world.shots.push({
    x: world.bx,
    y: world.by - 22,
    tx: target.x + aimError,
    ty: target.y,
    t: 0,
    target: misses ? {} : target,
  })
  tick(world, 'shots')
  if (isBlaster) {
    // The recoil pushes the hero away from the target: a target on his left gives a positive,
    // rightward push.
    world.recoil += figureOf(world, 'blaster', 'recoil') * (target.x < world.bx ? 1 : -1)
    world.blastAmmo--
    if (world.blastAmmo === 0) world.gunMark = world.t
  } else {
    world.gunAmmo--
  }
  world.gunCd = secondsBetweenShots
  emit(world, 'boost')
}

function moveShot(world: WorldSim, shot: Shot, dt: number): void {
  // If the enemy has disappeared in the meantime, the shot flies on to its last known position and
  // destroys nothing.
  const enemy = world.obstacles.items.find((item) => item === shot.target)
  if (enemy) {
    shot.tx = enemy.x
    shot.ty = enemy.y
  }
  shot.t += dt
  const maxStep = shotSpeed * dt
  const dx = shot.tx - shot.x
  const dy = shot.ty - shot.y
  const distance = Math.hypot(dx, dy)
  // The shot arrives when one more step would bring it within 10 units. At 1/60 second a step is
  // about 10.3 units, so it hits from about 20.3 units away.
  if (distance > maxStep + 10) {
    shot.x += (dx / distance) * maxStep
    shot.y += (dy / distance) * maxStep
    // Gives up on a target that the shot can't catch within 1.5 seconds.
    if (shot.t > maxFlightSeconds) shot.t = -1
    return
  }
  shot.t = -1
  if (enemy) destroy(world, enemy)
}

function destroy(world: WorldSim, enemy: Enemy): void {
  const sparks = { count: 14, speed: [60, 200], seconds: 0.5, hue: [190, 220] } as const
  burstEnemies(world, (item) => item === enemy, sparks)
  tick(world, 'kills')
  popup(world, enemy.x, enemy.y - 20, '💥', 0.7, '#7fd8ff')
  emit(world, 'shieldBreak')
}

/** Restores the thorns card's shield when it is due. Moves or blows up the enemies that cards affect. */
export function stepEnemyCards(world: WorldSim, dt: number): void {
  const thorns = lv(world, 'thorns')
  if (world.thornsAt > 0 && world.t >= world.thornsAt) {
    // Cleared before the checks, so that a due time is used up even if the hero already has a
    // shield or the card is below level 3.
    world.thornsAt = 0
    if (thorns >= 3 && !world.cosmic.shield) {
      world.cosmic.shield = true
      world.shieldN = 1
      emit(world, 'shieldOn')
    }
  }
  const { items } = world.obstacles
  if (items.length === 0) return
  // Collects the enemies first and bursts them after the loop, so that the list doesn't change
  // while it is being read. As a set, it holds an enemy only once even if two others were thrown
  // at it.
  const bursting = new Set<Enemy>()
  const magnet = lv(world, 'magnet')
  const hero = { x: world.bx, y: world.by - 15 }
  for (const enemy of items) {
    // A burning fuse comes first, then a throw. Only enemies with neither, which haven't hit the
    // hero and aren't being repelled, react to the thorns and the magnet.
    if (enemy.fuse > 0) {
      enemy.fuse -= dt
      if (enemy.fuse <= 0) bursting.add(enemy)
    } else if (enemy.seek) {
      // The thrown enemy bursts together with its quarry once they are less than 26 units apart,
      // or at once if the quarry has left the list.
      if (items.includes(enemy.seek) && distanceBetween(enemy, enemy.seek) >= 26) {
        moveTowards(enemy, enemy.seek, 520 * dt)
      } else {
        bursting.add(enemy).add(enemy.seek)
      }
    } else if (!enemy.hit && !(enemy.repel > 0)) {
      if (thorns >= 2 && world.cosmic.shield && distanceBetween(enemy, hero) < 260) {
        moveTowards(enemy, hero, 35 * dt)
      }
      if (magnet >= 2) pullByMagnet(world, enemy, hero, dt)
    }
  }
  if (bursting.size === 0) return
  const sparks = { count: world.lite ? 5 : 10, speed: [70, 210], seconds: 0.5, hue: [20, 50] } as const
  burstEnemies(world, (enemy) => bursting.has(enemy), sparks)
  emit(world, 'shieldBreak')
}

/** Pulls an enemy towards the hero, but stops before they touch. */
function pullByMagnet(world: WorldSim, enemy: Enemy, hero: Point, dt: number): void {
  const distance = distanceBetween(enemy, hero)
  if (distance <= 64 || distance >= figureOf(world, 'magnet', 'enemyRange')) return
  // The pull never crosses the limit: at a distance of 70, the enemy moves by 6 units at most. One
  // that is already closer than 64 isn't pushed back.
  moveTowards(enemy, hero, Math.min(distance - 64, figureOf(world, 'magnet', 'enemyPull') * dt))
}

/**
 * Throws the enemy that hit the hero at the nearest other enemy. If there is none, the enemy that hit him bursts
 * shortly afterwards.
 */
export function damperSeek(world: WorldSim): void {
  if (lv(world, 'damper') < 3) return
  const { items } = world.obstacles
  const hero = { x: world.bx, y: world.by - 15 }
  // Skips enemies that are already thrown or have a fuse, so that a second call doesn't restart
  // them.
  const thrown = nearest(items, hero, ({ hit, seek, fuse }) => hit && !seek && !(fuse > 0))
  if (!thrown) return
  const target = nearest(
    items,
    thrown,
    (enemy) => !enemy.hit && !enemy.seek && isWithinViews(world, enemy, 1),
  )
  if (target) thrown.seek = target
  else thrown.fuse = 0.35
}

/**
 * Returns the nearest enemy that passes, strictly closer than `within`, or undefined. Of two at
 * the same distance, the earlier one in the list wins.
 */
function nearest(
  enemies: readonly Enemy[],
  from: Point,
  passes: (enemy: Enemy) => boolean,
  within = Infinity,
): Enemy | undefined {
  let found: Enemy | undefined
  let least = within
  for (const enemy of enemies) {
    const distance = distanceBetween(enemy, from)
    if (distance < least && passes(enemy)) {
      found = enemy
      least = distance
    }
  }
  return found
}

function distanceBetween(a: Point, b: Point): number {
  return Math.hypot(a.x - b.x, a.y - b.y)
}

function moveTowards(enemy: Enemy, to: Point, maxStep: number): void {
  const distance = distanceBetween(enemy, to)
  // Without this, a step of length 0 would divide 0 by 0 and turn the position into NaN.
  if (distance === 0) return
  // The share of the way to go, at most all of it: with a step of 25 and a distance of 100, the
  // enemy covers a quarter. It can't overshoot.
  const part = Math.min(1, maxStep / distance)
  enemy.x += (to.x - enemy.x) * part
  enemy.y += (to.y - enemy.y) * part
}
