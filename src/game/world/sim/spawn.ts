import { cardFigures } from '#game/model/cards/cardFigures.data.ts'
import { rollPreciousCarrot } from '#game/model/cards/preciousCarrots.ts'
import type { GemKind } from '#game/model/cost.ts'
import { clamp, pickWeightedIndex } from '#game/model/numbers.ts'
import { figureOf, lv, shieldCount } from './cardRules.ts'
import { maxCarrots } from './carrotLayout.ts'
import { maxGunShots, powerUpCounters, shotsPerGun } from './pickups.ts'
import type { CarrotSlot, PlacedPowerUp, Platform, PlatformKind, PowerUpKind } from './types.ts'
import { hasSpecialVisible, isMainPlatform, isWide, keepOffWalls, mk, wallGap } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

/** Slings and warps appear only above this y, which is 300 m up. */
const specialsStartY = -12_000

/** The properties of the previous row that influence the next one. */
interface PreviousRow {
  middle: number
  /** Whether the previous row's platform moves. If it does, the next row has to be closer. */
  isMoving: boolean
  platform?: Platform
}

/** How hard the next row of platforms should be, based on the altitude of the row below it. */
interface Difficulty {
  altitude: number
  /** Rises from 0 to 1 between altitudes 150 and 5150. */
  overall: number
  /** Rises from 0 to 1 between altitudes 2500 and 4500. */
  late: number
}

/** Adds the next row of platforms. */
export function spawn(world: WorldSim): void {
  const difficulty = difficultyAt(-world.topY / 10)
  const { altitude, overall } = difficulty
  const wantedGap = 136 + 14 * overall + Math.random() * (18 + 10 * overall)
  const width = rowWidth(world, altitude)
  const previous = previousRow(world)
  const x = pickRowX(world, width, previous, difficulty)
  const rolled = rollKind(world, difficulty)
  const isFirst = world.topY > -20
  const gap = Math.min(
    wantedGap,
    previous.isMoving || rolled === 'moving' ? 118 : maxGap(world, overall),
    isFirst ? 140 : Infinity,
  )
  world.topY -= gap
  const kind = rolled === 'normal' ? refineKind(world, previous, altitude) : rolled
  if (kind === 'orbit') {
    addOrbit(world, x, width, gap, previous, altitude)
    return
  }
  const platformWidth =
    kind === 'normal' ? width * (1 - cardFigures.slingshot.narrowerPerLevel * lv(world, 'slingshot')) : width
  const platform = mk(world, x, world.topY, platformWidth, kind)
  if (kind === 'double') platform.left = 2
  placePickups(world, platform, altitude)
  world.plats.push(platform)
  fillWideRow(world, platform)
  if (!isWide(world) && altitude > 300 && Math.random() < 0.08) addBranch(world, x, width)
}

/** In a wide world, sometimes adds a second platform beside this one. */
export function fillWideRow(world: WorldSim, platform: Platform): void {
  const { plats, worldWidth } = world
  if (!isWide(world) || platform.ground || Math.random() >= 0.15) return
  const { w, y } = platform
  const middle = platform.x + w / 2
  const direction = middle < worldWidth / 2 ? 1 : -1
  const wanted = middle + direction * (220 + Math.random() * 140) - w / 2
  const x = keepOffWalls(wanted, { w }, worldWidth)
  if (Math.abs(x + w / 2 - middle) < 150) return
  const isTaken = plats.some(
    (other) => !other.gone && Math.abs(other.y - y) < 60 && Math.abs(other.x - x) < w + 24,
  )
  if (isTaken) return
  const twin = mk(world, x, y, w, 'normal')
  twin.branch = true
  plats.push(twin)
}

function difficultyAt(altitude: number): Difficulty {
  const s = clamp((altitude - 150) / 5000, 0, 1)
  return { altitude, overall: s * s * (3 - 2 * s), late: clamp((altitude - 2500) / 2000, 0, 1) }
}

function rowWidth(world: WorldSim, altitude: number): number {
  const base = altitude < 2400 ? 96 : Math.max(52, 92 - 4 * Math.floor((altitude - 2400) / 1600))
  const width = Math.max(46, base - Math.random() * 10)
  if (!world.adventure) return Math.min(130, width)
  return Math.min(200, width * world.widthMul + cardFigures.feet.widthPerLevel * lv(world, 'feet'))
}

function maxGap(world: WorldSim, overall: number): number {
  return Math.min(154 + 2 * overall, largestSafeGap(world))
}

/** Returns the largest gap between rows that every jump can clear, even one that the gravity card has weakened. */
export function largestSafeGap(world: WorldSim): number {
  const loss = figureOf(world, 'gravity', 'otherJumpLoss')
  return 173 * (1 - loss) ** 2 - 12
}

function previousRow(world: WorldSim): PreviousRow {
  const platform = world.plats.findLast(isMainPlatform)
  if (!platform) return { middle: world.bx, isMoving: false }
  const { x, w, kind } = platform
  return { middle: x + w / 2, isMoving: kind === 'moving' || kind === 'orbit', platform }
}

/** Picks the new platform's left edge so that it isn't straight above the previous platform, but within reach of it. */
function pickRowX(
  world: WorldSim,
  width: number,
  { middle, isMoving }: PreviousRow,
  { overall, late }: Difficulty,
): number {
  const wide = isWide(world) ? 70 : 0
  const farthest = isMoving ? 90 + 35 * overall : 150 + 35 * overall + 15 * late + wide
  const nearest = isMoving ? 62 + 10 * overall + 15 * late : 62 + 35 * overall + 25 * late + wide
  const last = world.worldWidth - width - wallGap
  let x = 0
  for (let tries = 0; tries < 8; tries++) {
    x = wallGap + Math.random() * (last - wallGap)
    const distance = Math.abs(x + width / 2 - middle)
    if (distance > nearest && distance <= farthest) break
  }
  x = clamp(x, middle - farthest - width / 2, middle + farthest - width / 2)
  x = clamp(x, wallGap, last)
  const offset = x + width / 2 - middle
  const minDistance = Math.min(nearest, farthest - 4)
  if (Math.abs(offset) >= minDistance) return x
  const left = middle - minDistance - width / 2
  const right = middle + minDistance - width / 2
  const fitsLeft = left >= wallGap
  if (right <= last && (offset >= 0 || !fitsLeft)) return right
  return fitsLeft ? left : x
}

function rollKind(world: WorldSim, { altitude, late }: Difficulty): PlatformKind {
  const roll = Math.random()
  if (roll < movingChance(altitude, late)) return 'moving'
  return roll > 0.94 + cardFigures.feet.lostSpringsPerLevel * lv(world, 'feet') ? 'boost' : 'normal'
}

function movingChance(altitude: number, late: number): number {
  if (altitude < 150) return 0
  if (altitude < 500) return 0.1
  return altitude < 1500 ? 0.3 + (0.1 * (altitude - 500)) / 1000 : 0.4 + 0.05 * late
}

/** Picks the kind of an ordinary row's platform: usually normal, sometimes double, orbit, sling or warp. */
function refineKind(world: WorldSim, { isMoving }: PreviousRow, altitude: number): PlatformKind {
  if (altitude > 250 && Math.random() < 0.1) return 'double'
  if (altitude > 350 && !isMoving && Math.random() < 0.05 && !hasOrbit(world)) return 'orbit'
  if (world.topY < specialsStartY && Math.random() < 0.03 && !hasSpecialVisible(world)) {
    return Math.random() < 0.5 ? 'sling' : 'warp'
  }
  return 'normal'
}

function hasOrbit(world: WorldSim): boolean {
  return world.plats.some(({ kind, gone }) => kind === 'orbit' && !gone)
}

/**
 * Adds an orbit platform whose whole circle is just above the previous row. If the platform below is a normal one,
 * turns it into a double one, which gives the player a second try.
 */
function addOrbit(
  world: WorldSim,
  rowX: number,
  width: number,
  gap: number,
  { middle, platform: below }: PreviousRow,
  altitude: number,
): void {
  const rx = 34 + Math.random() * 40
  const ry = 10 + Math.random() * 10
  world.topY += gap - Math.min(gap, 112) - ry
  const near = clamp(rowX, middle - 40 - width / 2, middle + 40 - width / 2)
  const x = keepOffWalls(near, { w: width, rx }, world.worldWidth)
  if (below?.kind === 'normal') {
    below.kind = 'double'
    below.left = 2
  }
  const orbit = mk(world, x, world.topY, width, 'orbit')
  placePickups(world, orbit, altitude)
  const angle = Math.random() * 2 * Math.PI
  Object.assign(orbit, { left: 2, oy: orbit.y, rx, ry, ph: angle })
  orbit.x += Math.cos(angle) * rx
  orbit.y += Math.sin(angle) * ry
  world.plats.push(orbit)
  // The platform moves in a circle, so the gap to the next row starts at the circle's highest point.
  world.topY -= ry
}

/** In a narrow world, adds a second platform a little below the row's first one, on the side with more room. */
function addBranch(world: WorldSim, rowX: number, rowWidth: number): void {
  const width = Math.max(44, rowWidth - 6)
  const middle = rowX + rowWidth / 2
  const direction = middle < world.worldWidth / 2 ? 1 : -1
  const wanted = middle + direction * (110 + Math.random() * 60) - width / 2
  const x = keepOffWalls(wanted, { w: width }, world.worldWidth)
  if (Math.abs(x - rowX) <= width + 20) return
  const branch = mk(world, x, world.topY + 20 + Math.random() * 30, width, 'normal')
  branch.branch = true
  if (Math.random() < 0.45) branch.carrot = newSlot(rollGem(world))
  world.plats.push(branch)
}

/** Puts carrots, a power-up, a star or nothing on a platform, at random. */
function placePickups(world: WorldSim, platform: Platform, altitude: number): void {
  const feast = lv(world, 'feast')
  if (Math.random() < 0.28 + cardFigures.feast.carrotChancePerLevel * feast) {
    platform.carrot = newSlot(rollGem(world))
    if (feast > 0) platform.carrot.n = feastCount(world, platform, feast)
  } else if (!world.adventure && altitude >= 8 && Math.random() < 0.025) {
    placePowerUp(world, platform, 10 * altitude)
  }
  const alchemy = lv(world, 'alchemy')
  if (alchemy > 0 && altitude >= world.alchemyAt) {
    world.alchemyAt = altitude + figureOf(world, 'alchemy', 'gemEvery')
    const roll = Math.random()
    platform.carrot = newSlot(roll < 0.6 ? 'ruby' : roll < 0.9 ? 'emerald' : 'diamond')
  }
  const isEmpty = !platform.carrot && !platform.pu && !world.cosmicOn(platform)
  if (world.alt >= 2000 && isEmpty && Math.random() < 0.012) platform.star = true
}

function newSlot(gem: GemKind | undefined): CarrotSlot {
  return { dx: 0, taken: false, gem, n: undefined, got: undefined }
}

/**
 * Returns a random gem, or undefined for an orange carrot. The chances depend on the hero's altitude, not on the
 * platform's.
 */
function rollGem(world: WorldSim): GemKind | undefined {
  return rollPreciousCarrot(world.alt, Math.random, figureOf(world, 'gemfinder', 'gems'))
}

function feastCount(world: WorldSim, { carrot, w }: Platform, feast: number): number | undefined {
  if (carrot?.gem) return feast >= 3 && Math.random() < figureOf(world, 'feast', 'gemPairs') ? 2 : undefined
  const limit = figureOf(world, 'feast', 'carrotLimit')
  return Math.min(maxCarrots(w), limit, 1 + Math.floor(Math.random() * limit))
}

/** The relative chances of power-ups in Classic runs. */
const powerUps: readonly { kind: PowerUpKind; weight: number }[] = [
  { kind: 'magnet', weight: 40 },
  { kind: 'gun', weight: 30 },
  { kind: 'shield', weight: 18 },
  { kind: 'rocket', weight: 10 },
  { kind: 'chaos', weight: 9 },
  { kind: 'life', weight: 2 },
]

/** Places a random power-up. `height` is that of the previous row, in world units. */
function placePowerUp(world: WorldSim, platform: Platform, height: number): void {
  const { cosmic, puNext } = world
  const allowed = powerUps.filter(({ kind }) => isAllowed(world, kind, height))
  const weights = allowed.map(({ kind, weight }) =>
    // Power-ups that the player hasn't had in this run are more likely.
    (world.ach[powerUpCounters[kind]] ?? 0) > 0 ? weight : Math.max(24, 3 * weight),
  )
  const { kind } = allowed[pickWeightedIndex(weights, Math.random)]!
  if (kind === 'shield') cosmic.place('shield', platform)
  else if (kind === 'rocket') cosmic.place('fibre', platform)
  else platform.pu = kind
  if (kind === 'life') puNext.life = height + 2400
  if (kind === 'chaos') puNext.chaos = height + 1600
}

function isAllowed(world: WorldSim, kind: PowerUpKind, height: number): boolean {
  const { cosmic, puNext } = world
  const isRewardFree = !cosmic.reward && cosmic.boost <= 0
  switch (kind) {
    case 'magnet':
      return true
    case 'gun':
      return world.gunAmmo + shotsPerGun <= maxGunShots
    case 'shield':
      return isRewardFree && shieldCount(world) < 3
    case 'rocket':
      return isRewardFree
    case 'chaos':
      return (
        world.chaosT <= 0 && height >= Math.max(600, puNext.chaos ?? 0) && !isAlreadyPlaced(world, 'chaos')
      )
    case 'life':
      return !world.lifeline && height >= Math.max(1200, puNext.life ?? 0) && !isAlreadyPlaced(world, 'life')
  }
}

function isAlreadyPlaced(world: WorldSim, kind: PlacedPowerUp): boolean {
  return world.plats.some(({ pu, puTaken, gone }) => pu === kind && !puTaken && !gone)
}
