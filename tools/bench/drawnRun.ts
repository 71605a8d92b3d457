import { GameWorld } from '#game/world/gameWorld.ts'
import { choosePlatform, liftTo, seededRandom, withRandom } from '#game/world/sim/playedRun.fixture.ts'
import { deathLine } from '#game/world/sim/worldOps.ts'

/** The altitudes from which the run is played on for some seconds each. */
const starts = [0, 100, 400, 1900, 5050, 6450, 7950, 11_000, 14_050, 15_550, 21_550, 26_500]
const secondsEach = 8

export interface FrameCosts {
  start: number
  /** Milliseconds for a step and its picture, the quickest first. */
  costs: number[]
}

/** Plays and draws a run in the page, and waits for the pixels of every frame. */
export function playDrawnRun(pixel: boolean): FrameCosts[] {
  return withRandom(seededRandom(5), () => {
    const scale = pixel ? 167 / 360 : 1440 / 1040
    const canvas = document.createElement('canvas')
    canvas.width = 1040 * scale
    canvas.height = 650 * scale
    const ctx = canvas.getContext('2d')!
    const world = new GameWorld()
    world.pixel = pixel
    world.setWorldWidth(1040)
    world.accessory = 'jetpack'
    world.trail = 'trail_fire'
    return starts.map((start) => {
      world.reset()
      if (start > 0) liftTo(world, start)
      const costs: number[] = []
      for (let frame = 0; frame < secondsEach * 60; frame += 1) {
        steer(world)
        const begun = performance.now()
        world.step(1 / 60)
        world.bgReuse = frame % 2 === 1
        world.draw(ctx, canvas.width, canvas.height, false)
        ctx.getImageData(0, 0, 1, 1)
        // The first frames paint what is copied from then on.
        if (frame >= 30) costs.push(performance.now() - begun)
      }
      return { start, costs: costs.sort((a, b) => a - b) }
    })
  })
}

/** Goes for the highest platform in reach, and is lifted before he falls out of the world. */
function steer(world: GameWorld): void {
  const platform = choosePlatform(world)
  if (platform && !world.locked) world.targetX = platform.x + platform.w / 2
  if (world.vy > 0 && world.by > deathLine(world) - 70) world.vy = -1100
}
