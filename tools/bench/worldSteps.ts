import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'
import { seededRandom } from '#game/model/seededRandom.ts'
import { withRandom } from '#game/world/sim/playedRun.fixture.ts'
import { WorldSim } from '#game/world/sim/worldSim.ts'
import { steer } from './steer.ts'

/**
 * Limits for the duration of one step of the game's world, in milliseconds. `maxGrowth` is for the heap, in megabytes.
 */
const maxMedianMs = 0.01
const maxPercentile99Ms = 0.1
const maxGrowth = 1

const parts = ['first', 'second', 'last'] as const
const partSteps = 10 * 60 * 60

/** Plays half an hour of each mode in parts, without drawing. Returns how many parts exceeded a limit. */
export function benchWorldSteps(): number {
  console.log('Milliseconds per step of the world, and megabytes of heap after it')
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
    if (median > maxMedianMs || slow > maxPercentile99Ms || heap - firstHeap > maxGrowth) failures += 1
  }
  return failures
}

function usedHeap(): number {
  setFlagsFromString('--expose-gc')
  runInNewContext('gc')()
  return process.memoryUsage().heapUsed / 2 ** 20
}
