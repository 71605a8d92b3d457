import { once } from 'node:events'
import { Agent, get } from 'node:http'
import { setTimeout as wait } from 'node:timers/promises'
import { Worker } from 'node:worker_threads'
import type { Load } from './load.ts'

const pings = 800
/** The first pings don't count, because they open the connection and fill caches. */
const warmUpPings = 100
const pauseMs = 10

/**
 * Measures a visitor's ping. If `load` is given, other visitors send requests at the same time. Resolves with the 95th
 * percentile in milliseconds.
 */
export async function measurePing(url: string, load?: Load): Promise<number> {
  const others = load && new Worker(new URL('load.ts', import.meta.url), { workerData: load })
  const agent = new Agent({ keepAlive: true, maxSockets: 1 })
  const times: number[] = []
  for (let count = 0; count < warmUpPings + pings; count += 1) {
    const start = performance.now()
    const [response] = await once(get(`${url}/api/test/ping`, { agent }), 'response')
    await once(response.resume(), 'end')
    if (count >= warmUpPings) times.push(performance.now() - start)
    await wait(pauseMs)
  }
  agent.destroy()
  await others?.terminate()
  return times.sort((one, other) => one - other)[Math.floor(pings * 0.95)]!
}
