import { withGamePage } from '../gamePage.ts'
import type { FrameCosts } from './drawnRun.ts'

/** Limits for the time that a frame's step and drawing take together, in milliseconds. */
const maxMedianMs = 4
const maxPercentile99Ms = 8

/** Plays a run on a screen of 1440 by 900 in both styles. Resolves with how many styles exceeded a limit. */
export async function benchFrames(): Promise<number> {
  console.log('Milliseconds per frame of the game at 1440 × 900, by altitude')
  let failures = 0
  await withGamePage(async (page) => {
    for (const pixel of [false, true]) {
      const parts = await page.evaluate(
        async ({ path, pixel }): Promise<FrameCosts[]> => (await import(path)).playDrawnRun(pixel),
        { path: '/tools/bench/drawnRun.ts', pixel },
      )
      const all = { start: 'whole run', costs: parts.flatMap(({ costs }) => costs) }
      for (const { start, costs } of [...parts, all]) {
        costs.sort((a, b) => a - b)
        const median = costs[Math.floor(costs.length / 2)]!
        const slow = costs[Math.floor(costs.length * 0.99)]!
        const title = `${pixel ? 'Pixel art' : 'Smooth'}, ${start}:`
        console.log(title.padEnd(34), `median ${median.toFixed(1)}   99 % ${slow.toFixed(1)}`)
        if (start === 'whole run' && (median > maxMedianMs || slow > maxPercentile99Ms)) failures += 1
      }
    }
  })
  console.log()
  return failures
}
