import { type Check, canReach } from './playedRun.fixture.ts'
import { deathLine } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

/** Watches one run, and says what must never be. */
export function newReferee(): Check {
  let before: Moment | undefined
  let savedAt: string | undefined
  let sling: WorldSim['slingF'] = null
  let warpFallSince = 0
  let highest = Infinity
  let steps = 0
  return (world) => {
    const now = momentOf(world)
    const last = before ?? now
    before = now
    const isFirst = last === now

    steps += 1
    const broken = findBroken(world) ?? (steps % 20 === 0 ? findNonsense(world) : undefined)
    if (broken) return broken
    for (const [name, value] of Object.entries(now.growing)) {
      if (value < (last.growing[name] ?? 0)) return `${name} fell from ${last.growing[name]} to ${value}`
    }
    const dt = world.t - last.growing.t!
    if (now.immunity < last.immunity - dt - 1e-9)
      return `immunity fell from ${last.immunity} to ${now.immunity}`
    // It follows a warp's target, which may circle.
    if (now.camY > last.camY + 1e-9 && !world.warpS) return 'the camera went down'
    if (isFirst) return

    // Whoever was saved comes down on something.
    const save = now.saves.find((count, i) => count !== last.saves[i])
    if (save !== undefined)
      savedAt = `${saveNames[now.saves.findIndex((count, i) => count !== last.saves[i])]}`
    // Operators' enemies strike whom nobody else can.
    if (world.recoil !== 0) savedAt = undefined
    if (savedAt && world.vy >= 0 && save === undefined && world.wingFlaps === 0 && !world.locked) {
      const name = savedAt
      savedAt = undefined
      if (
        !world.plats.some(
          (platform) => isOpen(platform) && platform.y > world.by && canReach(world, platform, false),
        )
      ) {
        return `${name} saved nobody`
      }
    }

    // A launch ends on its target.
    if (sling && !world.slingF && sling.e > sling.T + 0.8) return 'a sling missed its target'
    sling = world.slingF
    if (!world.warpFall) warpFallSince = world.t
    else if (world.t - warpFallSince > 0.5) return 'a warp missed its target'

    // Every row leads on to the next.
    const hasLanded = world.landT === world.t && world.stats.platforms > 0
    if (hasLanded && world.by < highest) {
      highest = world.by
      const next = world.plats.some(
        (platform) => isOpen(platform) && platform.y < world.by - 10 && canReach(world, platform, false),
      )
      const isFree = !world.locked && world.recoil === 0
      if (!next && isFree) return `no way on from ${world.by} with ${world.vy}`
    }
  }
}

const saveNames = [
  'the supernova',
  'the lifeline',
  'the time rift',
  'the revival',
  'the bastion',
  'the golden platform',
  'the chaos flap',
  'the wings',
] as const

interface Moment {
  growing: Record<string, number>
  immunity: number
  camY: number
  saves: number[]
}

function momentOf(world: WorldSim): Moment {
  const { ach, stats, gems } = world
  return {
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
      world.wingsMark,
    ],
  }
}

/** Room for the most that can be at once. */
const longest = {
  plats: 60,
  popups: 60,
  flying: 40,
  sparks: 700,
  shots: 10,
  trailPts: 90,
  novaParts: 220,
} as const

function findBroken(world: WorldSim): string | undefined {
  const { stats, obstacles, cosmic, plats } = world
  for (const [name, most] of Object.entries(longest)) {
    const { length } = world[name as keyof typeof longest]
    if (length > most) return `${length} ${name}`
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
  if (stats.carrots < 0 || world.carrotPts < 0 || world.runCoins() < 0) return 'a purse is below nothing'
  const lost = plats.find(
    ({ x, w, gone, kind }) => !gone && kind !== 'moving' && (x < -0.01 || x + w > world.worldWidth + 0.01),
  )
  if (lost) return `a ${lost.kind} platform at ${lost.x} of ${world.worldWidth}`
}

/** A number that is none spreads and stays, so that looking now and then finds it. */
function findNonsense(world: WorldSim): string | undefined {
  const { plats, sparks, flying, shots, obstacles, stats } = world
  for (const record of [world, stats, ...plats, ...sparks, ...flying, ...shots, ...obstacles.items]) {
    for (const [name, value] of Object.entries(record)) {
      if (typeof value === 'number' && !Number.isFinite(value)) return `${name} is ${value}`
    }
  }
}

function isOpen({ gone, spent }: { gone: boolean; spent?: number }): boolean {
  return !gone && spent === undefined
}
