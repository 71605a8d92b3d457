/*
 * Adapts a running world to a new view width. Points and platforms are first moved by half the
 * change, so that they stay centred, and are then kept inside the walls. Only after that does a
 * wider world get its rows filled, or a narrower one lose the side platforms that were pushed onto
 * others.
 */
import { clamp } from '#game/model/numbers.ts'
import { fillWideRow } from './spawn.ts'
import type { Platform } from './types.ts'
import { filterInPlace, isMainPlatform, keepOffWalls, minWorldWidth } from './worldOps.ts'
import type { WorldSim } from './worldSim.ts'

/** Changes the world's width. Objects keep their distance from the middle if they still fit. */
export function setWorldWidth(world: WorldSim, wanted: number): void {
  const width = Math.max(minWorldWidth, wanted)
  const before = world.worldWidth
  if (Math.abs(width - before) < 0.5) return
  const shift = (width - before) / 2
  // Points may touch the walls; platforms keep a gap and are handled separately.
  const shifted = (x: number) => clamp(x + shift, 0, width)
  movePoints(world, shifted)
  for (const platform of world.plats) movePlatform(platform, shift, width)
  world.worldWidth = width
  world.obstacles.worldWidth = width

  if (width > before) {
    // `filter` makes a new list, so platforms added during the loop aren't visited.
    for (const platform of world.plats.filter(isMainPlatform)) fillWideRow(world, platform)
  } else {
    removeOverlappingBranches(world)
  }
}

function movePoints(world: WorldSim, shifted: (x: number) => number): void {
  const { slingF, warpS, cosmic, obstacles, custom, groundCrack, groundHole } = world
  world.bx = shifted(world.bx)
  world.targetX = shifted(world.targetX)
  world.novaX = shifted(world.novaX)
  world.seisX = shifted(world.seisX)
  for (const launch of [slingF, warpS]) {
    if (!launch) continue
    launch.x0 = shifted(launch.x0)
    launch.x1 = shifted(launch.x1)
  }
  for (const thing of [cosmic.reward, groundCrack, groundHole]) if (thing) thing.x = shifted(thing.x)
  const { popups, flying, sparks, shots, novaParts, splash, trailPts } = world
  for (const list of [popups, flying, sparks, obstacles.items, shots, novaParts, splash, trailPts]) {
    for (const item of list) item.x = shifted(item.x)
  }
  // The aim has to move along with the shot, or its flight would change direction.
  for (const shot of shots) shot.tx = shifted(shot.tx)
  for (const element of custom.live) element.originX = shifted(element.originX)
}

function movePlatform(platform: Platform, shift: number, width: number): void {
  if (platform.ground) {
    platform.x = 0
    platform.ox = 0
    platform.w = width
    platform.coreW = width
    return
  }
  // The current x only has to fit by itself, but `ox` is the centre of an orbit, so it also keeps
  // the radius `rx` clear of the walls.
  platform.x = keepOffWalls(platform.x + shift, { w: platform.w }, width)
  platform.ox = keepOffWalls(platform.ox + shift, platform, width)
}

/** Removes extra platforms that now overlap another one, unless a sling or warp is taking the hero to them. */
function removeOverlappingBranches(world: WorldSim): void {
  const { plats, slingF, warpS, forcePerfect } = world
  // `filterInPlace` overwrites `plats` while it runs, so the comparison needs a copy in the
  // original order.
  const all = [...plats]
  filterInPlace(plats, (platform) => {
    if (!platform.branch || platform === slingF?.t || platform === warpS?.t || platform === forcePerfect)
      return true
    const earlier = all.slice(0, all.indexOf(platform))
    // Only platforms earlier in the list count, so of two overlapping side platforms the first one
    // stays. With a width of 96, left edges 90 units apart overlap, while 100 units apart don't.
    return !earlier.some(
      ({ gone, x, y }) => !gone && Math.abs(y - platform.y) < 20 && Math.abs(x - platform.x) < platform.w,
    )
  })
}
