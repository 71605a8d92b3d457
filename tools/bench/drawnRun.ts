import { seededRandom } from '#game/model/seededRandom.ts'
import { GameWorld } from '#game/world/gameWorld.ts'
import { liftTo, withRandom } from '#game/world/sim/playedRun.fixture.ts'
import { steer } from './steer.ts'

/** The run's starting altitudes. From each of them, the hero climbs for eight seconds. */
const starts = [0, 100, 400, 1900, 5050, 6450, 7950, 11_000, 14_050, 15_550, 21_550, 26_500]
const framesEach = 8 * 60
/** The size of the visible part of the world on a screen of 1440 by 900 pixels, in world units. */
const [width, height] = [720, 450]
/** How many times to repeat the run. Other programs slow some frames down, so only each frame's fastest time counts. */
const rounds = 3

export interface FrameCosts {
  start: number
  /** How long each frame's step and drawing took together, in milliseconds. */
  costs: number[]
}

/** Plays a run and returns how long each frame took, including the time until its pixels were drawn. */
export function playDrawnRun(pixel: boolean): FrameCosts[] {
  const canvas = document.createElement('canvas')
  const scale = pixel ? 167 / 360 : 1440 / width
  Object.assign(canvas, { width: width * scale, height: height * scale })
  const ctx = canvas.getContext('2d')!
  const played = Array.from({ length: rounds }, () => playRound(ctx, pixel))
  return starts.map((start, part) => ({
    start,
    costs: played[0]![part]!.map((_, frame) => Math.min(...played.map((round) => round[part]![frame]!))),
  }))
}

function playRound(ctx: CanvasRenderingContext2D, pixel: boolean): number[][] {
  return withRandom(seededRandom(5), () => {
    const world = new GameWorld()
    world.pixel = pixel
    world.setWorldWidth(width)
    world.accessory = 'jetpack'
    world.trail = 'trail_fire'
    return starts.map((start) => {
      world.reset()
      if (start > 0) liftTo(world, start)
      return Array.from({ length: framesEach }, (_, frame) => {
        steer(world)
        const begun = performance.now()
        world.step(1 / 60)
        world.bgReuse = frame % 2 === 1
        world.draw(ctx, ctx.canvas.width, ctx.canvas.height, false)
        ctx.getImageData(0, 0, 1, 1)
        return performance.now() - begun
      })
    })
  })
}
