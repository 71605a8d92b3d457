/*
 * Takes a speed test from the visitor's choice to a stored result. A run waits for its turn among
 * the tabs, probes the servers, chooses one and measures against it, publishing each step through
 * an observable view. It ends in `finish`, or in `fail` for errors and cancellations alike. Each
 * run has its own `AbortController`; the latest is kept in `run`, which lets a new start abort the
 * old run and lets the old one see that the view is no longer its own.
 */
import { pause, TestCancelledError, throwIfCancelled } from '#engine/request.ts'
import type { LiveMetric, runSpeedTest, SpeedTestResult, TestPhase } from '#engine/runSpeedTest.ts'
import { listServers, probeServers, type TestServer } from '#engine/servers.ts'
import { networkFailureText, TestProblem, textsOf } from '#engine/testProblem.ts'
import { takeTurn } from '#engine/turn.ts'
import { type Lang, type LocalizedString, trilingual } from '#shell/languages.ts'
import { createObservable } from '#shell/observable.ts'
import { trackEvent } from '#shell/reporting/actions.ts'
import { crmEvent } from '#shell/reporting/crm.ts'
import { markTestRunning } from '#shell/testRunning.ts'
import { appendHistory } from './history.ts'
import type { PurposeId } from './purposes.data.ts'
import { chooseTestServer, type ServerSelection } from './serverChoice.ts'

/** `waiting` means that another tab is measuring. */
export type TestState =
  'idle' | 'preparing' | 'waiting' | 'server' | TestPhase | 'done' | 'error' | 'cancelled'

/**
 * `result` belongs to `done` and `errorText` to `error`; a new start clears both.
 */
export interface TestView {
  state: TestState
  /** The latest live values of each kind, oldest first. */
  values: Readonly<Record<LiveMetric, readonly number[]>>
  result: SpeedTestResult | null
  server: TestServer | null
  errorText: LocalizedString | null
}

interface TestChoice {
  purpose: PurposeId
  selection: ServerSelection
  lang: Lang
}

/** Timeout for loading the code that runs a test, and for loading the code that displays its result. */
const preparationTimeoutMs = 5000
const maxValues = 60
const maxReasonLength = 80

/**
 * Reused for every start, so its arrays must not be changed in place; live values are added by
 * building new ones.
 */
const idleView: TestView = {
  state: 'idle',
  values: { ping: [], download: [], upload: [] },
  result: null,
  server: null,
  errorText: null,
}

const defaults = {
  takeTurn,
  listServers,
  probeServers,
  runSpeedTest: loadAndRun,
  trackEvent,
  crmEvent,
  appendHistory,
  /** Fetches the code that the page needs after the test, so that loading it doesn't disturb the measurement. */
  prepare: async (): Promise<unknown> => undefined,
}

/**
 * Names the states at rest, so a state added to `TestState` counts as running unless it is listed
 * here.
 */
export function isRunning(state: TestState): boolean {
  return !['idle', 'done', 'error', 'cancelled'].includes(state)
}

/** Loads the measuring code when the first test starts, instead of with the first page. */
export const loadEngine = () => import('#engine/throughputThread.ts')

async function loadAndRun(...[server, signal, callbacks]: Parameters<typeof runSpeedTest>) {
  const rejectMissingCode = () => Promise.reject(new TestProblem(missingCode))
  // Code that fails to load asks the visitor to reload, while a load that outlasts the timeout
  // leaves `engine` empty and is treated as a network failure.
  const engine = await Promise.race([
    loadEngine().catch(rejectMissingCode),
    pause(preparationTimeoutMs, signal),
  ])
  // Comes before the check of `engine`, or a cancellation during the load could pass for a network
  // failure.
  throwIfCancelled(signal)
  if (!engine) throw new TestProblem(networkFailureText)
  return engine.runSpeedTestInWorker(server, signal, callbacks)
}

/** Runs one speed test at a time: publishes its state to the page, reports it to analytics, and stores its result. */
export function createTestController(parts: Partial<typeof defaults> = {}) {
  // `report` collects the remaining parts: both kinds of events and the history. A part passed
  // explicitly as undefined would replace its default.
  const { takeTurn, listServers, probeServers, runSpeedTest, prepare, ...report } = { ...defaults, ...parts }
  const { view, subscribe, change: show } = createObservable(idleView)
  let run: AbortController | undefined

  async function start({ purpose, selection, lang }: TestChoice): Promise<void> {
    // The old run notices this only later, in its own `catch`. By then `run` already points to the
    // new controller.
    run?.abort()
    const thisRun = new AbortController()
    const { signal } = thisRun
    run = thisRun
    const endTest = markTestRunning()
    let endTurn: (() => void) | undefined
    // Clears the values, result and error of the last run but keeps its server on view until a new
    // one is chosen.
    show({ ...idleView, state: 'preparing', server: view().server })
    report.trackEvent('test_started', { purpose })
    try {
      if (!navigator.onLine) throw new TestProblem(offline)
      // Ignores errors: the test can run without the code that displays its result, and the result is still stored in
      // the history.
      const prepared = Promise.race([prepare().catch(() => {}), pause(preparationTimeoutMs, signal)])
      // The turn must be held before anything is probed, since tabs that measure together would
      // share the bandwidth.
      endTurn = await takeTurn(signal, () => show({ state: 'waiting' }))
      // The callback may have left the state at `waiting`.
      show({ state: 'preparing' })
      // The fetch began before the wait for the turn, so it overlaps with that wait, but it has to
      // end or time out before the probes.
      await prepared
      show({ state: 'server' })
      const probes = await probeServers(signal)
      const server = chooseTestServer(probes, purpose, selection, listServers())
      // Stops a run that was cancelled during the probes from showing and reporting a server.
      throwIfCancelled(signal)
      if (!server) throw new TestProblem(noServerText)
      show({ server })
      const mode = selection === 'auto' ? 'auto' : 'manual'
      report.trackEvent('server_selected', { server: server.server_id, mode })
      const result = await runSpeedTest(server, signal, {
        onPhase: (phase) => show({ state: phase }),
        onLive(metric, value) {
          const { values } = view()
          // Copies the object and the array, then keeps the newest 60: the 61st value pushes out
          // the first.
          show({ values: { ...values, [metric]: [...values[metric], value].slice(-maxValues) } })
        },
      })
      finish(result)
    } catch (error) {
      fail(error, thisRun, lang)
    } finally {
      // Runs after success, failure and cancellation, so other tabs get their turn. `endTurn` is
      // undefined if the run ended before its turn came.
      endTurn?.()
      endTest()
    }
  }

  function finish(result: SpeedTestResult) {
    const { download, upload, ping, jitter, packetLoss, stability, score } = result
    // Stored first, so that a failing report can't cost the visitor the result.
    report.appendHistory(result)
    report.crmEvent('speed_result', {
      download,
      upload,
      ping,
      jitter,
      packetLoss,
      stability,
      server: result.server.id,
    })
    show({ result, state: 'done' })
    report.trackEvent('test_completed', { score })
  }

  function fail(error: unknown, failedRun: AbortController, lang: Lang) {
    const isCurrent = run === failedRun
    // An aborted signal outweighs the error itself, because an interrupted request may fail with
    // an error of any kind.
    if (error instanceof TestCancelledError || failedRun.signal.aborted) {
      report.crmEvent('test_cancelled')
      // A replaced run is still reported as cancelled, but must not overwrite the state of its
      // successor.
      if (isCurrent) show({ state: 'cancelled' })
      return
    }
    const texts = textsOf(error, unknownError)
    const reason = texts[lang]
    // A `TestProblem` already has a text meant for visitors. Other errors that mention fetch or
    // network, such as "Failed to fetch", are shown as the translated network failure, while
    // `reason` keeps the original for the report.
    const isBrowsersText = !(error instanceof TestProblem) && /fetch|network/i.test(reason)
    show({ errorText: isBrowsersText ? networkFailureText : texts, state: 'error' })
    report.crmEvent('test_failed')
    report.trackEvent('test_failed', { reason: reason.slice(0, maxReasonLength) })
  }

  return {
    view,
    subscribe,
    start,
    // Only signals: the state changes once the run's pending step rejects and `fail` sees the
    // abort. Before the first start it does nothing.
    cancel: () => run?.abort(),
    /** Discards the result and returns to the start. */
    reset: () => show({ state: 'idle', result: null }),
  }
}

const offline = trilingual(
  'Você parece estar sem conexão com a internet.',
  'You seem to be offline.',
  'Parece que no tienes conexión a internet.',
)
const noServerText = trilingual(
  'Nenhum servidor de teste respondeu. Verifique sua conexão e tente novamente.',
  'No test server responded. Check your connection and try again.',
  'Ningún servidor de prueba respondió. Verifica tu conexión e inténtalo de nuevo.',
)
const missingCode = trilingual(
  'Uma parte do teste não carregou. Recarregue a página e teste de novo.',
  'Part of the test didn’t load. Reload the page and try again.',
  'Una parte de la prueba no se cargó. Recarga la página e inténtalo de nuevo.',
)
const unknownError = trilingual('Erro desconhecido', 'Unknown error', 'Error desconocido')
