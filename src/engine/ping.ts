import { isOffline } from '#shell/network.ts'
import { lineCheckFigures, pingFigures, probeFigures, retryPause, uploadFigures } from './figures.ts'
import { linkAbort, pause, randomToken, throwIfCancelled } from './request.ts'
import { networkFailure, TestProblem } from './testProblem.ts'

const pingPath = '/api/test/ping'
const tracePath = '/cdn-cgi/trace'

/** The milliseconds one small request takes, or null when no good answer came in time. */
export async function httpPing(
  endpoint: string,
  timeout = pingFigures.timeout,
  signal?: AbortSignal,
): Promise<number | null> {
  const url = await pingUrl(endpoint)
  const answer = await timedGet(url, timeout, signal)
  return answer?.ok ? (preciseLatency(url, answer.elapsed) ?? answer.elapsed) : null
}

/** Fails when the line is dead, so that what was measured over it is an invented number. */
export async function expectLiveLine(endpoint: string, signal?: AbortSignal): Promise<void> {
  if (await lineAnswers(endpoint, signal)) return
  throwIfCancelled(signal)
  throw new TestProblem(networkFailure)
}

/**
 * Follows an upload, which hears of completed requests alone: whenever a tick brings none, the line is asked. Takes each
 * tick and answers for how many milliseconds at most neither an answer nor a completed request came.
 */
export function watchSilence(endpoint: string, signal: AbortSignal) {
  let isAsking = false
  let silence = 0
  let longest = 0
  async function ask() {
    isAsking = true
    await lineAnswers(endpoint, signal)
    isAsking = false
    silence = 0
  }
  return (isSilent: boolean): number => {
    // Ticks count, not the clock: a page that was busy heard nothing, but is no proof.
    silence = isSilent && isAsking ? silence + uploadFigures.tick : 0
    longest = Math.max(longest, silence)
    if (isSilent && !isAsking) void ask()
    return longest
  }
}

/** Whether anything comes back over the line, be it a refusal. */
async function lineAnswers(endpoint: string, signal?: AbortSignal): Promise<boolean> {
  const controller = linkAbort(signal)
  const timer = setTimeout(() => controller.abort(), lineCheckFigures.timeout)
  let answers = false
  while (!answers && !controller.signal.aborted && !isOffline()) {
    answers = !!(await timedGet(await pingUrl(endpoint), lineCheckFigures.timeout, controller.signal))
    // A connection from before may fail at once, and the next one succeed.
    if (!answers) await pause(retryPause, controller.signal)
  }
  clearTimeout(timer)
  controller.abort()
  return answers
}

async function pingUrl(endpoint: string): Promise<string> {
  return `${endpoint ? endpoint + pingPath : await pingTarget()}?r=${randomToken()}`
}

let chosenTarget: Promise<string> | undefined

/** A delivery network in front of the site answers its trace page from closest by. Asked once a page. */
function pingTarget(): Promise<string> {
  chosenTarget ??= timedGet(`${tracePath}?r=${randomToken()}`, probeFigures.timeout).then((answer) =>
    answer?.ok && answer.text.includes('colo=') ? tracePath : pingPath,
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

/** The browser's own timing of the request, free of connection set-up and of this script's delays. */
function preciseLatency(url: string, elapsed: number): number | null {
  try {
    const entry = performance
      .getEntriesByName(new URL(url, globalThis.location?.href).href, 'resource')
      .at(-1) as PerformanceResourceTiming | undefined
    const isTimed = entry && entry.requestStart > 0 && entry.responseStart > entry.requestStart
    // A missing entry means that the browser's buffer is full: emptied, it has room for the next ping.
    if (isTimed || !entry) performance.clearResourceTimings()
    const latency = isTimed ? entry.responseStart - entry.requestStart : Number.POSITIVE_INFINITY
    return latency <= elapsed ? latency : null
  } catch {
    return null
  }
}
