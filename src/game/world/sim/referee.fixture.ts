import { type Check, canReach } from './playedRun.fixture.ts'
import type { Platform } from './types.ts'
import { deathLine, viewTop } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

/** Creates a check for a single run. The check reports anything that must never happen. */
export function newReferee(): Check {
  let before: Snapshot | undefined
  let savedBy: string | undefined
  let sling: WorldSim['slingF'] = null
  let warpFallSince = 0
  let highest = Infinity
  let steps = 0
  let freeAt = 0
  let seenAt = 0
  return (world) => {
    const now = snapshotOf(world)
    const last = before ?? now
    before = now
    const isFirst = last === now

    steps += 1
    const broken = findBroken(world) ?? (steps % 20 === 0 ? findInvalidNumber(world) : undefined)
    if (broken) return broken
    for (const [name, value] of Object.entries(now.growing)) {
      if (value < (last.growing[name] ?? 0)) return `${name} fell from ${last.growing[name]} to ${value}`
    }
    const dt = world.t - last.growing.t!
    if (now.immunity < last.immunity - dt - 1e-9)
      return `immunity fell from ${last.immunity} to ${now.immunity}`
    // During a warp the camera follows the target, which may move down.
    if (now.camY > last.camY + 1e-9 && !world.warpS) return 'the camera went down'
    if (isFirst) return

    const fellThrough = world.landT !== world.t && !world.locked && world.vy > 0 && last.isFalling
    const missed = fellThrough && world.plats.find((platform) => crosses(world, platform, last.by))
    if (missed) return `fell through a ${missed.kind} platform at ${missed.y}`
    if (!world.locked) freeAt = world.t
    else if (world.t - freeAt > 7) return 'a launch never ends'
    if (world.by > viewTop(world)) seenAt = world.t
    else if (world.t - seenAt > 3) return 'the hero is out of view'

    // Detect rescues: after each one, there must be a platform on which the hero can land.
    const save = now.saves.findIndex((count, i) => count !== last.saves[i])
    const isSaved = save >= 0 || now.flap > last.flap
    if (isSaved) savedBy = rescueNames[save] ?? 'a flap'
    // Enemies created by operators can hit the hero in spite of his immunity. A rescue may then fail, so don't check
    // it.
    if (world.recoil !== 0) savedBy = undefined
    if (savedBy && world.vy >= 0 && !isSaved && world.wingFlaps === 0 && !world.locked) {
      const isCaught = world.plats.some(
        (platform) => isLandable(platform) && platform.y > world.by && canReach(world, platform, false),
      )
      if (!isCaught) return `${savedBy} left the hero nothing to land on`
      savedBy = undefined
    }

    // A launch must end on its target.
    if (sling && !world.slingF && sling.e > sling.T + 0.8) return 'a sling missed its target'
    sling = world.slingF
    if (!world.warpFall) warpFallSince = world.t
    else if (world.t - warpFallSince > 0.5) return 'a warp missed its target'

    // After every landing, the next platform must be within reach.
    const hasLanded = world.landT === world.t && world.stats.platforms > 0
    if (hasLanded && world.by < highest) {
      highest = world.by
      const next = world.plats.some(
        (platform) => isLandable(platform) && platform.y < world.by - 10 && canReach(world, platform, false),
      )
      const isFree = !world.locked && world.recoil === 0
      if (!next && isFree) return `no platform within reach from ${world.by} at a speed of ${world.vy}`
    }
  }
}

const rescueNames = [
  'the supernova',
  'the lifeline',
  'the time rift',
  'the revival',
  'the bastion',
  'the golden platform',
  'the chaos flap',
] as const

interface Snapshot {
  by: number
  flap: number
  isFalling: boolean
  growing: Record<string, number>
  immunity: number
  camY: number
  saves: number[]
}

function snapshotOf(world: WorldSim): Snapshot {
  const { ach, stats, gems } = world
  return {
    by: world.by,
    flap: world.infFlap,
    isFalling: world.vy > 0 && !world.locked,
    growing: {
      t: world.t,
      maxUp: world.maxUp,
      alt: world.alt,
      lastMark: world.lastMark,
      orangeCollected: world.orangeCollected,
      gemsCollected: world.gemsCollected,
      starsCollected: world.starsCollected,
      starPts: world.starPts,
      perfectPts: world.perfectPts,
      platforms: stats.platforms,
      perfects: stats.perfects,
      bestStreak: stats.bestStreak,
      height: stats.height,
      ...gems,
      ...ach,
    },
    immunity: world.obstacles.immunity,
    camY: world.camY,
    saves: [
      ach.supernovas ?? 0,
      ach.rescues ?? 0,
      Number(world.hourUsed),
      Number(world.revived),
      Number(world.bastionUsed),
      ach.goldRescues ?? 0,
      ach.chaosSaves ?? 0,
    ],
  }
}

/** The maximum length of each of the world's lists. */
const maxCounts = {
  plats: 60,
  popups: 60,
  flying: 60,
  sparks: 700,
  shots: 10,
  trailPts: 90,
  novaParts: 220,
} as const

function findBroken(world: WorldSim): string | undefined {
  const { stats, obstacles, cosmic, plats } = world
  for (const [name, max] of Object.entries(maxCounts)) {
    const { length } = world[name as keyof typeof maxCounts]
    if (length > max) return `${length} ${name}`
  }
  if (obstacles.items.length > 9) return `${obstacles.items.length} enemies`
  if (world.bx < 0 || world.bx > world.worldWidth) return `the hero is at ${world.bx}`
  if (world.over && world.by <= deathLine(world)) return 'the run ended above the line'
  if (world.shieldN < 0 || world.shieldN > 3 || (world.shieldN > 0 && !cosmic.shield)) {
    return `${world.shieldN} shields`
  }
  if (stats.mult < 1 || stats.mult > 5 || world.fever > 14 || world.streakShow > stats.bestStreak) {
    return 'the chain is out of bounds'
  }
  if (stats.carrots < 0 || world.carrotPts < 0 || world.runCoins() < 0) return 'a balance is negative'
  // Platforms may extend 15 units beyond the walls, because a wide orbit platform with a large circle doesn't quite fit
  // into the narrowest world.
  const lost = plats.find(({ x, w, gone }) => !gone && (x < -15 || x + w > world.worldWidth + 15))
  if (lost) return `a ${lost.kind} platform at ${lost.x} of ${world.worldWidth}`
}

/**
 * Finds numbers that are `NaN` or infinite. Such values spread and never disappear, so an occasional check is enough.
 */
function findInvalidNumber(world: WorldSim): string | undefined {
  const { plats, sparks, flying, shots, obstacles, stats } = world
  for (const record of [world, stats, ...plats, ...sparks, ...flying, ...shots, ...obstacles.items]) {
    for (const [name, value] of Object.entries(record)) {
      if (typeof value === 'number' && !Number.isFinite(value)) return `${name} is ${value}`
    }
  }
}

function isLandable({ gone, spent }: Platform): boolean {
  return !gone && spent === undefined
}

/** Returns whether the hero fell through a platform that should have carried him. */
function crosses({ bx, by }: WorldSim, platform: Platform, byBefore: number): boolean {
  const { x, y, w, kind, alt } = platform
  // Ignore platforms with `alt` 0: they may have appeared in this very step, to rescue the hero.
  if (!isLandable(platform) || kind === 'orbit' || alt === 0) return false
  return byBefore < y && by > y && bx > x + 2 && bx < x + w - 2
}
