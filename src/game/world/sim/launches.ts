import { figureOf, lv } from './cardRules.ts'
import { effectSeconds } from './effectSeconds.data.ts'
import { spawn } from './spawn.ts'
import type { Platform, Spark, WarpTransit } from './types.ts'
import { clearEnemies, emit, gravity, isSpecial, popup, raiseImmunity, tick, viewTop } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

/** The hero's speed if a sling or warp finds no target: 1.15 times that of a normal jump. */
const plainJumpSpeed = -828
/** How far up a warp carries the hero. */
const WARP_RISE = 2400
/** The end of each phase of a warp, in seconds: sinking in, travelling, and reappearing. */
export const WARP_PHASE_ENDS = [1, 2.2, 3.2] as const
/** The hero reappears this far above the target platform, then drops onto it. */
export const WARP_STAND = 24

/** Launches the hero from a sling or warp platform. */
export function special(world: WorldSim, platform: Platform): void {
  const isLaunched = platform.kind === 'sling' ? sling(world, platform) : warp(world, platform)
  if (!isLaunched) world.vy = plainJumpSpeed
}

function sling(world: WorldSim, platform: Platform): boolean {
  const top = viewTop(world)
  while (world.topY > top) spawn(world)
  const targets = world.plats.filter(
    (other) => isTarget(other, platform) && other.y < platform.y - 40 && other.y > top,
  )
  const target = targets[Math.floor(Math.random() * targets.length)]
  if (!target) return false
  const rise = platform.y - target.y
  const over = 70 * figureOf(world, 'slingshot', 'sling')
  const speed = Math.sqrt(2 * gravity * (rise + over))
  const seconds = speed / gravity + Math.sqrt((2 * over) / gravity)
  world.vy = -speed
  world.slingF = { x0: world.bx, x1: target.x + target.w / 2, T: seconds, e: 0, t: target }
  world.forcePerfect = target
  world.slingAim = true
  world.targetX = world.bx
  const text = world.L('FISGA!', 'SLING!', '¡HONDA!')
  popup(world, platform.x + platform.w / 2, platform.y - 40, text, 0.9, '#10b981')
  emit(world, 'sling')
  return true
}

function warp(world: WorldSim, platform: Platform): boolean {
  while (world.topY >= platform.y - WARP_RISE - 400) spawn(world)
  let target: Platform | undefined
  let leastDeviation = Infinity
  for (const other of world.plats) {
    const rise = platform.y - other.y
    const deviation = Math.abs(rise - WARP_RISE)
    if (!isTarget(other, platform) || other.kind === 'moving' || rise < 0.8 * WARP_RISE) continue
    if (deviation < leastDeviation) {
      target = other
      leastDeviation = deviation
    }
  }
  if (!target) return false
  tick(world, 'warps')
  world.warpFx = effectSeconds.warpStart
  world.warpS = {
    e: 0,
    x0: world.bx,
    y0: platform.y,
    x1: target.x + target.w / 2,
    y1: target.y,
    t: target,
    c0: world.camY,
    arrived: false,
  }
  world.vy = 0
  world.by = platform.y
  world.targetX = world.bx
  emit(world, 'warp')
  return true
}

function isTarget(platform: Platform, launcher: Platform): boolean {
  return platform !== launcher && !platform.gone && platform.spent === undefined && !isSpecial(platform)
}

/** Moves the hero and the camera through a warp. */
export function stepWarp(world: WorldSim, dt: number): void {
  const { warpS } = world
  if (!warpS) return
  const [sunk, travelled, arrived] = WARP_PHASE_ENDS
  const { t: target } = warpS
  warpS.e += dt
  // The target may have moved since the last step.
  warpS.x1 = target.x + target.w / 2
  warpS.y1 = target.y
  world.vy = 0
  raiseImmunity(world, 0.6)
  if (warpS.e < sunk) {
    world.bx = warpS.x0
    world.by = warpS.y0
    addSinkingSparks(world, warpS.e)
  } else if (warpS.e < travelled) {
    const progress = easeInOut((warpS.e - sunk) / (travelled - sunk))
    world.camY = warpS.c0 + (warpS.y1 - WARP_STAND + 10 - warpS.c0) * progress
    world.bx = warpS.x1
    world.by = world.camY
  } else if (warpS.e < arrived) {
    arrive(world, warpS)
  } else {
    world.bx = warpS.x1
    world.by = warpS.y1 - WARP_STAND
    world.forcePerfect = target
    world.warpFall = target
    world.warpS = null
    popup(world, world.bx, world.by - 50, 'WARP!', 1, '#d946ef')
    if (lv(world, 'vortex') > 0) clearEnemies(world)
  }
}

function arrive(world: WorldSim, warpS: WarpTransit): void {
  if (!warpS.arrived) {
    warpS.arrived = true
    emit(world, 'warpIn')
  }
  world.camY = warpS.y1 - WARP_STAND + 10
  world.bx = warpS.x1
  world.targetX = warpS.x1
  world.by = warpS.y1 - WARP_STAND
  addArrivalSparks(world, warpS.e - WARP_PHASE_ENDS[1])
}

/** Eases a value that runs from 0 to 1, so that it starts and ends slowly. */
function easeInOut(progress: number): number {
  return progress < 0.5 ? 2 * progress * progress : 1 - (2 - 2 * progress) ** 2 / 2
}

/** Adds sparks along a line that sinks from above the hero's ears to his feet within a second. */
function addSinkingSparks(world: WorldSim, seconds: number): void {
  addSparks(world, world.lite ? 1 : 3, () => ({
    x: world.bx + between(-15, 15),
    y: world.by - 44 + 46 * seconds,
    vx: between(-25, 25),
    vy: between(-140, -50),
    t: between(0.45, 0.8),
    hue: between(280, 320),
  }))
}

/** Adds sparks that fly inwards from a ring, which rises from the hero's feet within a second. */
function addArrivalSparks(world: WorldSim, seconds: number): void {
  addSparks(world, world.lite ? 1 : 2, () => {
    const angle = between(0, 2 * Math.PI)
    const radius = between(26, 40)
    const dx = Math.cos(angle) * radius
    const dy = Math.sin(angle) * radius * 0.6
    return {
      x: world.bx + between(-13, 13) + dx,
      y: world.by + 2 - 46 * seconds + dy,
      vx: -3 * dx,
      vy: -1.8 * dy,
      t: 0.32,
      hue: between(290, 320),
    }
  })
}

function addSparks(world: WorldSim, count: number, make: () => Spark): void {
  for (let i = 0; i < count; i++) world.sparks.push(make())
}

function between(low: number, high: number): number {
  return low + Math.random() * (high - low)
}
