import { linkAbort, pause, randomToken } from '#engine/request.ts'
import { doesSiteRespond } from '#engine/servers.ts'
import type { RadarTarget } from './radarTargets.data.ts'
import { onlineCheckIntervalMs } from './waitReason.ts'

const warmUpTimeoutMs = 4000
const probeTimeoutMs = 3000
const probesPerTarget = 5
const neededResponses = 3
const workers = 3

/**
 * Resolves with the time in milliseconds until a service responds, even with an error, or null if it doesn't. The body
 * isn't read.
 */
export async function timedFetch(
  url: string,
  timeoutMs: number,
  signal: AbortSignal,
): Promise<number | null> {
  const uncachedUrl = `${url}${url.includes('?') ? '&' : '?'}r=${randomToken()}`
  const controller = linkAbort(signal)
  const timer = setTimeout(() => controller.abort(), timeoutMs)
  const startedAt = performance.now()
  try {
    await fetch(uncachedUrl, { mode: 'no-cors', cache: 'no-store', signal: controller.signal })
    return performance.now() - startedAt
  } catch {
    return null
  } finally {
    clearTimeout(timer)
  }
}

/** Resolves with the median of up to five response times, after a warm-up that opens the connection. */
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
  if (times.length < neededResponses) return null
  return times.sort((a, b) => a - b)[Math.floor(times.length / 2)]!
}

/**
 * Measures the targets in order, three at a time, and reports each result as it arrives. Services that didn't respond
 * because the device was offline are measured again when it is back online.
 */
export async function runRadar(
  targets: readonly RadarTarget[],
  signal: AbortSignal,
  onResult: (id: string, latency: number | null) => void,
  onOffline: (isOffline: boolean) => void,
  probe: typeof probeTarget = probeTarget,
  siteResponds = doesSiteRespond,
): Promise<void> {
  const queue = [...targets]
  /**
   * The index of the service to ping when the site doesn't respond, to check whether the connection is down. This is
   * the last service that responded. If it stops responding, the next one in the list takes its place.
   */
  let referenceIndex = 0
  let outages = 0

  async function isConnectionDown() {
    if (signal.aborted || (await siteResponds(signal))) return false
    if ((await probe(targets[referenceIndex]!, signal)) !== null) return false
    referenceIndex = (referenceIndex + 1) % targets.length
    return true
  }
  async function waitForConnection() {
    outages += 1
    onOffline(true)
    do await pause(onlineCheckIntervalMs, signal)
    while (await isConnectionDown())
    onOffline(false)
  }
  async function measure(target: RadarTarget): Promise<void> {
    const earlierOutages = outages
    const latency = await probe(target, signal)
    if (latency !== null) referenceIndex = targets.indexOf(target)
    else if (await isConnectionDown()) await waitForConnection()
    if (latency !== null || outages === earlierOutages) return onResult(target.id, latency)
    if (!signal.aborted) return measure(target)
  }
  async function work() {
    for (let target = queue.shift(); target && !signal.aborted; target = queue.shift()) await measure(target)
  }
  await Promise.all(Array.from({ length: workers }, work))
}
