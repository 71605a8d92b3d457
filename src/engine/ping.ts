import { pingFigures, probeFigures } from './figures.ts'
import { linkAbort, randomToken } from './request.ts'

const pingPath = '/api/test/ping'
const tracePath = '/cdn-cgi/trace'

/**
 * Resolves with a ping's response time in milliseconds, or null if no successful response arrives in time. Calls
 * `onResponse` after any response.
 */
export async function httpPing(
  endpoint: string,
  timeout = pingFigures.timeout,
  signal?: AbortSignal,
  onResponse?: () => void,
): Promise<number | null> {
  const url = await pingUrl(endpoint)
  const response = await timedGet(url, timeout, signal)
  if (response) onResponse?.()
  return response?.ok ? (preciseLatency(url, response.elapsed) ?? response.elapsed) : null
}

async function pingUrl(endpoint: string): Promise<string> {
  return `${endpoint ? endpoint + pingPath : await pingTarget()}?r=${randomToken()}`
}

let chosenTarget: Promise<string> | undefined

/**
 * Chooses the URL to ping, once per page. If the site is behind a CDN, that is the CDN's trace page, which responds
 * from nearby.
 */
function pingTarget(): Promise<string> {
  chosenTarget ??= timedGet(`${tracePath}?r=${randomToken()}`, probeFigures.timeout).then((response) =>
    response?.ok && response.text.includes('colo=') ? tracePath : pingPath,
  )
  return chosenTarget
}

async function timedGet(url: string, timeout: number, signal?: AbortSignal) {
  const controller = linkAbort(signal)
  const timer = setTimeout(() => controller.abort(), timeout)
  try {
    const start = performance.now()
    const response = await fetch(url, { cache: 'no-store', signal: controller.signal })
    const text = await response.text()
    return { ok: response.ok, text, elapsed: performance.now() - start }
  } catch {
    return null
  } finally {
    clearTimeout(timer)
    controller.abort()
  }
}

/**
 * Returns the response time measured by the browser, which excludes connection set-up and this script's delays. Null if
 * there is no valid measurement.
 */
function preciseLatency(url: string, elapsed: number): number | null {
  try {
    const entry = performance
      .getEntriesByName(new URL(url, globalThis.location?.href).href, 'resource')
      .at(-1) as PerformanceResourceTiming | undefined
    const isTimed = entry && entry.requestStart > 0 && entry.responseStart > entry.requestStart
    // A missing entry means that the browser's buffer is full. Clear it to make room for the next ping.
    if (isTimed || !entry) performance.clearResourceTimings()
    const latency = isTimed ? entry.responseStart - entry.requestStart : Number.POSITIVE_INFINITY
    return latency <= elapsed ? latency : null
  } catch {
    return null
  }
}
