import { type Lang, type LocalizedString, trilingual } from '#shell/languages.ts'
import { createObservable } from '#shell/observable.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import { markTestRunning } from '#shell/testRunning.ts'
import { type ConnectionReporter, watchConnection } from './connectionWatch.ts'
import { connectionDropLimits, pingFigures, stabilityRun } from './figures.ts'
import { TestCancelledError } from './request.ts'
import { computeJitter, computeLoss, computeStability, measurePingSeries, type PingSeries } from './series.ts'
import { pickBestServer, type TestServer } from './servers.ts'
import { TestProblem, textsOf } from './testProblem.ts'
import { takeTurn } from './turn.ts'

export type PingRunState = 'idle' | 'running' | 'done' | 'error' | 'cancelled'

/** The time of a ping in milliseconds; null if it wasn't answered in time. */
type LiveSample = number | null

export interface PingRunResult extends Omit<PingSeries, 'samples'> {
  samples: readonly LiveSample[]
  jitter: number | null
  loss: number | null
  stability: number | null
  /** The number of interruptions: runs of consecutive unanswered pings. */
  interruptions: number
  server: TestServer
}

interface PingRunOptions {
  /** The number of pings after the warm-up. By default, as many as fit into `durationMs`. */
  count?: number
  interval?: number
  durationMs?: number
  lang?: Lang
}

interface PingRunView {
  state: PingRunState
  /** Whether the run hasn't begun yet, because another tab is measuring. */
  isWaiting: boolean
  live: readonly LiveSample[]
  result: PingRunResult | null
  /** The error message, in the language in which the run was started. */
  error: string | null
  /** The error in every language, since visitors may switch languages while reading it. */
  errorTexts: LocalizedString | null
}

const defaultInterval = 200
const defaultDurationMs = 30_000
/** How long a ping is assumed to take, to work out how many fit into a duration. */
const typicalPingMs = 60

const idleView: PingRunView = {
  state: 'idle',
  isWaiting: false,
  live: [],
  result: null,
  error: null,
  errorTexts: null,
}

/**
 * Creates a store that pings the best server and publishes every response as it arrives. A new run cancels the previous
 * one.
 */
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
    const endTest = markTestRunning()
    const outcome = await measure(options, ownController.signal, (progress) => {
      if (controller === ownController) show(progress)
    })
    endTest()
    if (controller !== ownController) return
    show({ isWaiting: false, ...outcome })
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
  { interval = defaultInterval, durationMs, lang = 'pt', ...options }: PingRunOptions,
  signal: AbortSignal,
  onProgress: (progress: Partial<PingRunView>) => void,
): Promise<Partial<PingRunView> & { state: PingRunState }> {
  const count = options.count ?? plannedPings(durationMs ?? defaultDurationMs, interval)
  let samples: readonly LiveSample[] = []
  let endTurn: (() => void) | undefined
  try {
    endTurn = await takeTurn(signal, () => onProgress({ isWaiting: true }))
    const best = await pickBestServer(signal)
    if (!best) throw new TestProblem(noServerText)
    const { server } = best
    const sendPings = (connection: ConnectionReporter) =>
      measurePingSeries(server.endpoint, {
        ...connection,
        count,
        interval,
        timeout: pingFigures.timeout,
        maxDuration: durationMs && durationMs * stabilityRun.timeoutFactor,
        onSample(value) {
          samples = [...samples, value]
          onProgress({ isWaiting: false, live: samples })
        },
      })
    // Only runs with a chosen duration measure interruptions. In all others, a dropped connection is an error.
    const series = await watchConnection(server.endpoint, signal, (connection) =>
      durationMs ? sendPings(connection) : connection.during(connectionDropLimits.pings, sendPings),
    )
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
    const errorTexts = textsOf(error, networkErrorText)
    return { state: 'error', error: errorTexts[lang], errorTexts }
  } finally {
    endTurn?.()
  }
}

/** Returns how many pings fill a run of the given duration. */
export function plannedPings(durationMs: number, interval: number): number {
  return Math.round(durationMs / (interval + typicalPingMs))
}

function countInterruptions(samples: readonly LiveSample[]): number {
  return samples.filter((sample, i) => sample === null && samples[i - 1] !== null).length
}

const noServerText = trilingual(
  'Nenhum servidor de teste respondeu.',
  'No test server responded.',
  'Ningún servidor de prueba respondió.',
)
const networkErrorText = trilingual('Erro de rede', 'Network error', 'Error de red')
