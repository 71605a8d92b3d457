import { type Lang, trilingual } from '#shell/languages.ts'
import { createObservable } from '#shell/observable.ts'
import { trackEvent } from '#shell/reporting/analytics.ts'
import { markTestRunning } from '#shell/testRunning.ts'
import { pingFigures } from './figures.ts'
import { TestCancelledError } from './request.ts'
import { computeJitter, computeLoss, computeStability, measurePingSeries, type PingSeries } from './series.ts'
import { pickBestServer, type TestServer } from './servers.ts'

export type PingRunState = 'idle' | 'running' | 'done' | 'error' | 'cancelled'

/** The time of a ping in milliseconds; null when it was not answered in time. */
export type LiveSample = number | null

export interface PingRunResult extends Omit<PingSeries, 'samples'> {
  samples: readonly LiveSample[]
  jitter: number | null
  loss: number | null
  stability: number | null
  /** How many times the answers stopped, for however many pings. */
  interruptions: number
  server: TestServer
}

export interface PingRunOptions {
  /** Counted pings; worked out from `durationMs` when it is not given. */
  count?: number
  interval?: number
  durationMs?: number
  lang?: Lang
}

export interface PingRunView {
  state: PingRunState
  live: readonly LiveSample[]
  result: PingRunResult | null
  error: string | null
}

const defaultInterval = 200
const defaultDurationMs = 30_000
/** What a ping itself is reckoned to take when a length is turned into a count. */
const usualPingMs = 60

const idleView: PingRunView = { state: 'idle', live: [], result: null, error: null }

/** Pings the best server over and over, for a page that shows every answer as it comes. One run at a time. */
export function createPingRun(report = trackEvent) {
  const { view, subscribe, change: show } = createObservable(idleView)
  let controller: AbortController | undefined

  async function run(options: PingRunOptions = {}): Promise<void> {
    controller?.abort()
    const ownController = new AbortController()
    controller = ownController
    const type = options.durationMs ? 'stability' : 'ping'
    show({ ...idleView, state: 'running' })
    report('test_started', { type })
    const markOver = markTestRunning()
    const outcome = await measure(options, ownController.signal, (live) => {
      if (controller === ownController) show({ live })
    })
    markOver()
    if (controller !== ownController) return
    show(outcome)
    if (outcome.state === 'done') report('test_completed', { type })
    if (outcome.state === 'error') report('test_failed')
  }

  return {
    view,
    subscribe,
    run,
    cancel: () => controller?.abort(),
  }
}

async function measure(
  { interval = defaultInterval, durationMs = defaultDurationMs, lang = 'pt', ...options }: PingRunOptions,
  signal: AbortSignal,
  onLive: (live: readonly LiveSample[]) => void,
): Promise<Partial<PingRunView> & { state: PingRunState }> {
  const count = options.count ?? plannedPings(durationMs, interval)
  let samples: readonly LiveSample[] = []
  try {
    const best = await pickBestServer(signal)
    if (!best) throw new Error(noServer[lang])
    const { server } = best
    const series = await measurePingSeries(server.endpoint, {
      count,
      interval,
      timeout: pingFigures.timeout,
      signal,
      onSample(value) {
        samples = [...samples, value]
        onLive(samples)
      },
    })
    const { samples: answered, ...figures } = series
    const loss = computeLoss(series.sent, series.received)
    const result = {
      ...figures,
      samples,
      jitter: computeJitter(answered),
      loss,
      stability: computeStability({ pings: answered, loss }),
      interruptions: countInterruptions(samples),
      server,
    }
    return { state: 'done', result }
  } catch (error) {
    if (signal.aborted || error instanceof TestCancelledError) return { state: 'cancelled' }
    return { state: 'error', error: (error instanceof Error && error.message) || networkError[lang] }
  }
}

/** How many pings fill a run of the given length. */
export function plannedPings(durationMs: number, interval: number): number {
  return Math.round(durationMs / (interval + usualPingMs))
}

function countInterruptions(samples: readonly LiveSample[]): number {
  return samples.filter((sample, i) => sample === null && samples[i - 1] !== null).length
}

const noServer = trilingual(
  'Nenhum servidor de teste respondeu.',
  'No test server responded.',
  'Ningún servidor de prueba respondió.',
)
const networkError = trilingual('Erro de rede', 'Network error', 'Error de red')
