import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'
import { seededRandom } from '../../src/game/model/seededRandom.ts'
import { choosePlatform, pickCard, withRandom } from '../../src/game/world/sim/playedRun.fixture.ts'
import { deathLine } from '../../src/game/world/sim/worldOps.ts'
import { WorldSim } from '../../src/game/world/sim/worldSim.ts'

/** What one step of the game's world may cost, in milliseconds, and how far the heap may grow, in megabytes. */
const mostAtMedian = 0.01
const mostFor99Percent = 0.1
const mostGrowth = 1

const parts = ['first', 'second', 'last'] as const
const partSteps = 10 * 60 * 60

/** Plays half an hour of each mode without a screen. Says how often a limit was missed. */
export function benchWorldSteps(): number {
  console.log('A step of the world, in milliseconds, and the heap after it, in megabytes')
  const failures = [false, true].map((adventure) =>
    withRandom(seededRandom(1), () => playHalfHour(adventure)),
  )
  console.log()
  return failures[0]! + failures[1]!
}

function playHalfHour(adventure: boolean): number {
  const world = new WorldSim()
  world.adventure = adventure
  world.reset()
  let failures = 0
  let firstHeap = 0
  for (const part of parts) {
    const times = new Float64Array(partSteps)
    for (let i = 0; i < partSteps; i += 1) {
      steer(world)
      const start = performance.now()
      world.step(1 / 60)
      times[i] = performance.now() - start
    }
    times.sort()
    const median = times[partSteps / 2]!
    const slow = times[partSteps * 0.99]!
    const heap = usedHeap()
    firstHeap ||= heap
    const figures = [`median ${median.toFixed(4)}`, `99 % ${slow.toFixed(4)}`, `heap ${heap.toFixed(1)}`]
    console.log(
      `${adventure ? 'Roguelike' : 'Classic'}, ${part} ten minutes:`.padEnd(34),
      figures.join('   '),
    )
    if (median > mostAtMedian || slow > mostFor99Percent || heap - firstHeap > mostGrowth) failures += 1
  }
  return failures
}

/** Goes for the highest platform in reach, and is lifted before he falls out of the world. */
function steer(world: WorldSim): void {
  if (world.draftReady) pickCard(world)
  const platform = choosePlatform(world)
  if (platform && !world.locked) world.targetX = platform.x + platform.w / 2
  if (world.vy > 0 && world.by > deathLine(world) - 70) world.vy = -1100
}

function usedHeap(): number {
  setFlagsFromString('--expose-gc')
  runInNewContext('gc')()
  return process.memoryUsage().heapUsed / 2 ** 20
}
