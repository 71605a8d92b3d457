import { cameraAnchorY } from '#game/model/altitude.ts'
import { cardFigures } from '#game/model/cards/cardFigures.data.ts'
import { clamp } from '#game/model/numbers.ts'
import { lv } from './cardRules.ts'
import type { Enemy } from './obstacleWaves.ts'
import type { Platform, PlatformKind, WorldEvent } from './types.ts'
import type { WorldSim } from './worldSim.ts'

export function emit(world: WorldSim, event: WorldEvent): void {
  world.onEvent?.(event)
}

/** Increases one of the run's counters for achievements and goals. */
export function tick(world: WorldSim, counter: string, n = 1): void {
  world.ach[counter] = (world.ach[counter] ?? 0) + n
}

/**
 * Removes the items that fail the test. Changes the list itself, because creating a new array in every frame would be
 * slow.
 */
export function filterInPlace<T>(list: T[], passes: (item: T) => boolean): void {
  let kept = 0
  for (let i = 0; i < list.length; i += 1) {
    const item = list[i]!
    if (passes(item)) list[kept++] = item
  }
  list.length = kept
}

/** Shows a message at (x, y) for the given number of seconds. */
export function popup(
  world: WorldSim,
  x: number,
  y: number,
  text: string,
  seconds: number,
  color: string,
): void {
  world.popups.push({ x, y, text, t: seconds, color })
}

/** Shows a message in the middle of the world's width, `above` units above the hero's feet. */
export function announce(world: WorldSim, above: number, text: string, seconds: number, color: string): void {
  popup(world, world.worldWidth / 2, world.by - above, text, seconds, color)
}

export interface SparkBurst {
  count: number
  /** The lowest and the highest speed. */
  speed: readonly [number, number]
  seconds: number
  /** One hue, or a range of hues. Sparks without a hue get their colour when they are drawn. */
  hue?: number | readonly [number, number]
  /** Additional upward speed. */
  lift?: number
}

/** Throws sparks in all directions. */
export function burst(world: WorldSim, x: number, y: number, sparks: SparkBurst): void {
  const [slowest, fastest] = sparks.speed
  const [hue, lastHue] = typeof sparks.hue === 'object' ? sparks.hue : [sparks.hue, sparks.hue]
  for (let i = 0; i < sparks.count; i += 1) {
    // Slightly more than a full circle, which is 2π.
    const angle = Math.random() * 7
    const speed = slowest + Math.random() * (fastest - slowest)
    world.sparks.push({
      x,
      y,
      vx: Math.cos(angle) * speed,
      vy: Math.sin(angle) * speed - (sparks.lift ?? 0),
      t: sparks.seconds,
      hue: hue === undefined || hue === lastHue ? hue : hue + Math.random() * (lastHue! - hue),
    })
  }
}

/** Removes the enemies that pass the test, each in a burst of sparks. */
export function burstEnemies(world: WorldSim, passes: (enemy: Enemy) => boolean, sparks: SparkBurst): void {
  filterInPlace(world.obstacles.items, (enemy) => {
    if (!passes(enemy)) return true
    burst(world, enemy.x, enemy.y, sparks)
    return false
  })
}

const clearingSparks: SparkBurst = { count: 8, speed: [70, 210], seconds: 0.6, hue: 300 }

/** Destroys the enemies near the hero. */
export function clearEnemies(world: WorldSim): void {
  burstEnemies(world, (enemy) => isWithinViews(world, enemy, 1), clearingSparks)
}

/** Returns whether an object is less than this many view heights above or below the hero's feet. */
export function isWithinViews(world: WorldSim, { y }: { y: number }, views: number): boolean {
  return Math.abs(y - world.by) < views * world.viewHeight
}

/** Protects the hero from enemies for at least this many seconds. */
export function raiseImmunity(world: WorldSim, seconds: number): void {
  world.obstacles.immunity = Math.max(world.obstacles.immunity, seconds)
}

/** The world's width on narrow screens, which is also its minimum. */
export const minWorldWidth = 360

export function isWide({ worldWidth }: WorldSim): boolean {
  return worldWidth > minWorldWidth
}

export function viewTop(world: WorldSim): number {
  return world.camY - cameraAnchorY * world.viewHeight
}

/** Returns how far below `camY` the death line is. */
function deathDepth(world: WorldSim): number {
  return Math.min(460, 0.38 * world.viewHeight + 40)
}

/** Returns the y of the death line, below which the hero has to be rescued or the run ends. */
export function deathLine(world: WorldSim): number {
  return world.camY + deathDepth(world)
}

/** Units per second squared. */
export const gravity = 1500
/** The death line's distance from `camY` in a view 450 units high, for which all rescue speeds were chosen. */
const defaultDepth = 211

/**
 * Returns the speed at which a rescue throws the hero up. In a tall view he is caught farther down, so he needs more
 * speed to reach the same height.
 */
export function rescueSpeed(world: WorldSim, speed: number): number {
  return -Math.sqrt(speed ** 2 + 2 * gravity * Math.max(0, deathDepth(world) - defaultDepth))
}

/** Ends a sling flight or a warp landing: the player can steer again, and the hero can land on every platform. */
export function endLaunch(world: WorldSim): void {
  world.slingF = null
  world.warpFall = null
  world.forcePerfect = null
  world.slingAim = false
}

/** Starts the flash of light around the hero. */
export function flashNova(world: WorldSim): void {
  world.novaT = 0.6
  world.novaX = world.bx
  world.novaY = world.by - 15
}

/** Creates a platform without adding it to the world. */
export function mk(world: WorldSim, x: number, y: number, w: number, kind: PlatformKind): Platform {
  const feet = lv(world, 'feet')
  const isMoving = kind === 'moving'
  return {
    x,
    y,
    w,
    coreW: feet > 0 && y !== 0 ? Math.max(1, w - cardFigures.feet.widthPerLevel * feet) : w,
    kind,
    vx: isMoving ? movingSpeed(world) : 0,
    range: isMoving ? 36 + Math.random() * 110 : undefined,
    ox: x,
    gone: false,
    used: false,
    used2: false,
    spent: undefined,
    left: undefined,
    carrot: null,
    star: false,
    pu: undefined,
    puTaken: false,
    ground: false,
    branch: false,
    alt: undefined,
    oy: undefined,
    rx: undefined,
    ry: undefined,
    ph: undefined,
  }
}

function movingSpeed(world: WorldSim): number {
  const speed =
    (45 + Math.min(20, world.maxUp / 1500)) * (1 + cardFigures.emp.platformSpeedPerLevel * lv(world, 'emp'))
  return Math.random() < 0.5 ? -speed : speed
}

/** The smallest distance between a platform and the walls. */
export const wallGap = 6

/** Returns the x closest to the wanted `x` at which a platform stays clear of the walls, even while it circles. */
export function keepOffWalls(
  x: number,
  { w, rx = 0 }: { w: number; rx?: number },
  worldWidth: number,
): number {
  return clamp(x, wallGap + rx, worldWidth - w - wallGap - rx)
}

/** Adds a platform that fades in, `dy` units below the hero's feet. A negative `dy` puts it above them. */
export function placeUnderHero(world: WorldSim, dy: number, w: number, kind: PlatformKind): Platform {
  const x = keepOffWalls(world.bx - w / 2, { w }, world.worldWidth)
  const platform = mk(world, x, world.by + dy, w, kind)
  platform.alt = 0
  world.plats.push(platform)
  return platform
}

/** Adds a safe platform `dy` units below the hero, unless that is too close to the ground. */
export function pad(world: WorldSim, dy: number): void {
  if (world.by + dy <= -360) placeUnderHero(world, dy, 140, 'normal')
}

/** Returns whether a golden, sling or warp platform exists. */
export function hasSpecialVisible(world: WorldSim): boolean {
  return world.plats.some((platform) => !platform.gone && isSpecial(platform))
}

export function isSpecial({ kind }: Platform): boolean {
  return kind === 'gold' || kind === 'sling' || kind === 'warp'
}

/**
 * Returns whether this is a row's main platform, not an extra one beside it or one that was put under the hero. The
 * next row is placed relative to the last main platform.
 */
export function isMainPlatform({ branch, alt }: Platform): boolean {
  return !branch && alt === undefined
}

/** Returns the coins that the player would get if the run ended now. */
export function runCoins(world: WorldSim): number {
  return Math.max(0, carrotCoins(world) + world.bonusCoins)
}

/** Spends some of the run's coins: first those from carrots, then the bonus coins. Returns how many were spent. */
export function spend(world: WorldSim, coins: number): number {
  const paid = clamp(Math.round(coins), 0, runCoins(world))
  if (paid === 0) return 0
  const { stats } = world
  const before = carrotCoins(world)
  const carrots = Math.min(stats.carrots, paid)
  if (carrots > 0) {
    world.carrotPts -= Math.round((world.carrotPts * carrots) / stats.carrots)
    stats.carrots -= carrots
  }
  // The carrots spent may be worth more or less than the amount paid, so this corrects the bonus coins by the
  // difference.
  world.bonusCoins += before - carrotCoins(world) - paid
  world.onSpend?.(paid)
  return paid
}

/** Returns the value of the run's carrots in coins. */
export function carrotCoins({ stats, P }: WorldSim): number {
  return Math.round(stats.carrots * P.coinMul)
}
