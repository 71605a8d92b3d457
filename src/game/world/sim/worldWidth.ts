import { clamp } from '#game/model/numbers.ts'
import { fillWideRow } from './spawn.ts'
import type { Platform } from './types.ts'
import { defaultWidth, isRow, keep, offWalls } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

/** Widens or narrows the world. Everything keeps its distance from the middle if it still fits. */
export function setWorldWidth(world: WorldSim, wanted: number): void {
  const width = Math.max(defaultWidth, wanted)
  const before = world.worldWidth
  if (Math.abs(width - before) < 0.5) return
  const shift = (width - before) / 2
  const point = (x: number) => clamp(x + shift, 0, width)
  movePoints(world, point)
  for (const platform of world.plats) movePlatform(platform, shift, width)
  world.worldWidth = width
  world.obstacles.worldWidth = width

  if (width > before) {
    for (const platform of world.plats.filter(isRow)) fillWideRow(world, platform)
  } else {
    dropCoveredBranches(world)
  }
}

function movePoints(world: WorldSim, point: (x: number) => number): void {
  const { slingF, warpS, cosmic, obstacles, custom, groundCrack, groundHole } = world
  world.bx = point(world.bx)
  world.targetX = point(world.targetX)
  world.novaX = point(world.novaX)
  world.seisX = point(world.seisX)
  for (const launch of [slingF, warpS]) {
    if (!launch) continue
    launch.x0 = point(launch.x0)
    launch.x1 = point(launch.x1)
  }
  for (const thing of [cosmic.reward, groundCrack, groundHole]) if (thing) thing.x = point(thing.x)
  const { popups, flying, sparks, shots, novaParts, splash, trailPts } = world
  for (const list of [popups, flying, sparks, obstacles.items, shots, novaParts, splash, trailPts]) {
    for (const item of list) item.x = point(item.x)
  }
  for (const shot of shots) shot.tx = point(shot.tx)
  for (const element of custom.live) element.originX = point(element.originX)
}

function movePlatform(platform: Platform, shift: number, width: number): void {
  if (platform.ground) {
    platform.x = 0
    platform.ox = 0
    platform.w = width
    platform.coreW = width
    return
  }
  platform.x = offWalls(platform.x + shift, { w: platform.w }, width)
  platform.ox = offWalls(platform.ox + shift, platform, width)
}

/** Removes side platforms that now overlap another one, unless a sling or warp is taking the hero there. */
function dropCoveredBranches(world: WorldSim): void {
  const { plats, slingF, warpS, forcePerfect } = world
  const all = [...plats]
  keep(plats, (platform) => {
    if (!platform.branch || platform === slingF?.t || platform === warpS?.t || platform === forcePerfect)
      return true
    const earlier = all.slice(0, all.indexOf(platform))
    return !earlier.some(
      ({ gone, x, y }) => !gone && Math.abs(y - platform.y) < 20 && Math.abs(x - platform.x) < platform.w,
    )
  })
}
