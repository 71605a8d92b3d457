import { probeFigures } from '#engine/figures.ts'
import { httpPing } from '#engine/ping.ts'
import { linkAbort, randomToken } from '#engine/request.ts'
import { defaultServer } from '#engine/servers.ts'
import type { RadarTarget } from './radarTargets.data.ts'

const warmUpTimeoutMs = 4000
const probeTimeoutMs = 3000
const probesPerTarget = 5
const neededAnswers = 3
const workers = 3

/** How long any answer from a service takes, in milliseconds; null without one. Its content stays unread. */
export async function timedFetch(
  url: string,
  timeoutMs: number,
  signal: AbortSignal,
): Promise<number | null> {
  const address = `${url}${url.includes('?') ? '&' : '?'}r=${randomToken()}`
  const controller = linkAbort(signal)
  const timer = setTimeout(() => controller.abort(), timeoutMs)
  const startedAt = performance.now()
  try {
    await fetch(address, { mode: 'no-cors', cache: 'no-store', signal: controller.signal })
    return performance.now() - startedAt
  } catch {
    return null
  } finally {
    clearTimeout(timer)
  }
}

/** The middle one of up to five answer times, after a warm-up that opens the connection. */
export async function probeTarget(
  { url }: RadarTarget,
  signal: AbortSignal,
  request = timedFetch,
): Promise<number | null> {
  if ((await request(url, warmUpTimeoutMs, signal)) === null) return null
  const times: number[] = []
  for (let probe = 0; probe < probesPerTarget && !signal.aborted; probe += 1) {
    const time = await request(url, probeTimeoutMs, signal)
    if (time !== null) times.push(time)
  }
  if (times.length < neededAnswers) return null
  return times.sort((a, b) => a - b)[Math.floor(times.length / 2)]!
}

/**
 * Measures targets in order, three at a time, and tells each result as it arrives. When at first neither they nor this
 * very site answer, the device is offline: that ends the run, and is its answer.
 */
export async function runRadar(
  targets: readonly RadarTarget[],
  signal: AbortSignal,
  onResult: (id: string, latency: number | null) => void,
  probe: typeof probeTarget = probeTarget,
  siteAnswers = doesSiteAnswer,
): Promise<{ offline: boolean }> {
  const run = linkAbort(signal)
  const queue = [...targets]
  let anyAnswered = false
  let siteCheck: Promise<void> | undefined
  let offline = false

  async function checkSite() {
    offline = !(await siteAnswers(run.signal)) && !anyAnswered && !run.signal.aborted
    if (offline) run.abort()
  }
  async function work() {
    for (let target = queue.shift(); target && !run.signal.aborted; target = queue.shift()) {
      const latency = await probe(target, run.signal)
      anyAnswered ||= latency !== null
      if (!anyAnswered) siteCheck ??= checkSite()
      onResult(target.id, latency)
    }
  }
  await Promise.all(Array.from({ length: workers }, work))
  await siteCheck
  return { offline }
}

async function doesSiteAnswer(signal: AbortSignal): Promise<boolean> {
  return (await httpPing(defaultServer.endpoint, probeFigures.timeout, signal)) !== null
}
