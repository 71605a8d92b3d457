import type { LocalizedString } from '#shell/languages.ts'
import { isOffline } from '#shell/network.ts'
import { lineFigures } from './figures.ts'
import { type ExpectedSigns, listenToLine } from './lineSigns.ts'
import { httpPing } from './ping.ts'
import { linkAbort, pause, throwIfCancelled } from './request.ts'
import { watchStandstill } from './standstill.ts'
import { networkFailure, noAnswer, otherNetwork, pageSlept, TestProblem } from './testProblem.ts'

/** Lets a measurement report the state of its line. */
export interface Watched {
  /** Aborted as soon as the measurement has become pointless. */
  signal: AbortSignal
  /**
   * Reports a sign of life: the bytes that got through, or none for a refusal or a response that carries none. The
   * call may come later than `time`.
   */
  onData: (bytes?: number, time?: number) => void
  /** Reports that all connections broke, one after the other. */
  onDisconnect: () => void
}

export interface LineWatch extends Watched {
  /**
   * Runs a measurement that is only valid while the line holds, and checks at the end whether it still does. A busy
   * page does no harm between two such measurements, or if they run in another thread.
   */
  during: <T>(
    expected: ExpectedSigns,
    measure: (line: Watched) => Promise<T>,
    inOtherThread?: boolean,
  ) => Promise<T>
}

/**
 * Ends measurements with a problem if their figures would be wrong: the line drops or becomes another one, or the
 * page stands still. Keeps the screen on until the end.
 */
export async function watchLine<T>(
  endpoint: string,
  signal: AbortSignal | undefined,
  measure: (line: LineWatch) => Promise<T>,
): Promise<T> {
  const controller = linkAbort(signal)
  const stoodStill = watchStandstill()
  const firstNetwork = networkType()
  let problem: TestProblem | undefined
  let signs: ReturnType<typeof listenToLine> | null = null
  let hasResponded = false
  let isLost = false
  let mayBeBusy = false
  let isPinging = false

  function fail(texts: LocalizedString) {
    problem ??= new TestProblem(texts)
    controller.abort()
  }

  function checkPage() {
    if (stoodStill({ inBackground: !signs, busy: mayBeBusy })) fail(pageSlept)
  }

  function tick() {
    checkPage()
    if (!signs) return
    signs.tick()
    const network = networkType()
    if (isOffline()) fail(networkFailure)
    else if (network && firstNetwork && network !== firstNetwork) fail(otherNetwork)
    else if (signs.hasDropped()) fail(hasResponded ? networkFailure : noAnswer)
    else if (signs.isSilent() && !isPinging) void pingOnce()
  }

  async function pingOnce() {
    isPinging = true
    // More frequent checks would take up much of a weak line.
    const rest = pause(lineFigures.betweenQuestions, controller.signal)
    await httpPing(endpoint, lineFigures.answerTimeout, controller.signal, watched.onData)
    await rest
    isPinging = false
  }

  const watched: Watched = {
    signal: controller.signal,
    onData(bytes = 0, time = performance.now()) {
      checkPage()
      if (isLost) fail(otherNetwork)
      hasResponded = true
      signs?.onData(bytes, time)
    },
    // Only a response proves that the device has joined another network. It may also be offline for good.
    onDisconnect() {
      isLost = true
    },
  }

  async function during<R>(
    expected: ExpectedSigns,
    measure: (line: Watched) => Promise<R>,
    inOtherThread = false,
  ): Promise<R> {
    checkPage()
    mayBeBusy = inOtherThread
    signs = listenToLine(expected)
    const result = await measure(watched)
    checkPage()
    mayBeBusy = true
    if (signs.hasChanged()) fail(otherNetwork)
    // Broken connections hold no data that a response would have to wait for.
    const maxSilence = isLost ? expected.maxSilence : lineFigures.answerTimeout
    signs = listenToLine({ maxSilence, heldBytes: 0 }, signs.isSilent())
    while ((signs.isSilent() || isLost) && !controller.signal.aborted) {
      await pause(lineFigures.tick, controller.signal)
    }
    signs = null
    throwIfCancelled(controller.signal)
    return result
  }

  const ticker = setInterval(tick, lineFigures.tick)
  const screenLock = navigator.wakeLock?.request('screen').catch(() => undefined)
  try {
    const result = await measure({ ...watched, during }).finally(checkPage)
    throwIfCancelled(controller.signal)
    return result
  } catch (error) {
    throwIfCancelled(signal)
    throw problem ?? error
  } finally {
    clearInterval(ticker)
    controller.abort()
    screenLock?.then((lock) => lock?.release())
  }
}

/** Returns the type of the network. Only browsers on phones reveal it. */
function networkType(): string | undefined {
  const { connection } = navigator as { connection?: { type?: string } }
  return ['wifi', 'cellular', 'ethernet'].find((type) => type === connection?.type)
}
