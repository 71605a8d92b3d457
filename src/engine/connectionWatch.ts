import type { LocalizedString } from '#shell/languages.ts'
import { isOffline } from '#shell/network.ts'
import { type ConnectionDropLimits, createConnectionMonitor } from './connectionMonitor.ts'
import { connectionFigures } from './figures.ts'
import { httpPing } from './ping.ts'
import { linkAbort, pause, throwIfCancelled } from './request.ts'
import { createSuspensionCheck } from './suspensionCheck.ts'
import {
  networkChangeText,
  networkFailureText,
  noResponseText,
  pageSleptText,
  TestProblem,
} from './testProblem.ts'

/** Lets a measurement report the state of its connection. */
export interface ConnectionReporter {
  /** Aborted when the measurement is cancelled or its result would be wrong. */
  signal: AbortSignal
  /**
   * Reports that the connection works. `bytes` is the number of bytes transferred, or 0 for an error or an empty
   * response. `time` is when the data arrived, by default now.
   */
  onData: (bytes?: number, time?: number) => void
  /** Reports that all connections have failed since the last data arrived. */
  onDisconnect: () => void
}

export interface ConnectionWatch extends ConnectionReporter {
  /**
   * Runs a measurement whose result is only valid if the connection doesn't drop. At the end, checks that the
   * connection still works. Set `inOtherThread` if the measurement runs in a worker: the page may then be busy without
   * affecting the result.
   */
  during: <T>(
    expected: ConnectionDropLimits,
    measure: (connection: ConnectionReporter) => Promise<T>,
    inOtherThread?: boolean,
  ) => Promise<T>
}

/**
 * Runs `measure`, but stops it with a `TestProblem` if its results would be wrong: if the connection drops, the device
 * changes networks, or the page sleeps. Keeps the screen on until the end.
 */
export async function watchConnection<T>(
  endpoint: string,
  signal: AbortSignal | undefined,
  measure: (connection: ConnectionWatch) => Promise<T>,
): Promise<T> {
  const controller = linkAbort(signal)
  const wasSuspended = createSuspensionCheck()
  const firstNetwork = networkType()
  let problem: TestProblem | undefined
  let monitor: ReturnType<typeof createConnectionMonitor> | null = null
  let hasResponded = false
  let isLost = false
  let mayBeBusy = false
  let isPinging = false

  function fail(texts: LocalizedString) {
    problem ??= new TestProblem(texts)
    controller.abort()
  }

  function checkPage() {
    if (wasSuspended({ inBackground: !monitor, busy: mayBeBusy })) fail(pageSleptText)
  }

  function tick() {
    checkPage()
    if (!monitor) return
    monitor.tick()
    const network = networkType()
    if (isOffline()) fail(networkFailureText)
    else if (network && firstNetwork && network !== firstNetwork) fail(networkChangeText)
    else if (monitor.hasDropped()) fail(hasResponded ? networkFailureText : noResponseText)
    else if (monitor.isSilent() && !isPinging) void pingOnce()
  }

  async function pingOnce() {
    isPinging = true
    // Wait between pings: more frequent ones would take up much of a slow connection.
    const rest = pause(connectionFigures.pingInterval, controller.signal)
    await httpPing(endpoint, connectionFigures.responseTimeout, controller.signal, reporter.onData)
    await rest
    isPinging = false
  }

  const reporter: ConnectionReporter = {
    signal: controller.signal,
    onData(bytes = 0, time = performance.now()) {
      checkPage()
      if (isLost) fail(networkChangeText)
      hasResponded = true
      monitor?.onData(bytes, time)
    },
    // Not an error yet, because the device may just be offline. Only a later response proves that it has joined another
    // network.
    onDisconnect() {
      isLost = true
    },
  }

  async function during<R>(
    expected: ConnectionDropLimits,
    measure: (connection: ConnectionReporter) => Promise<R>,
    inOtherThread = false,
  ): Promise<R> {
    checkPage()
    mayBeBusy = inOtherThread
    monitor = createConnectionMonitor(expected)
    const result = await measure(reporter)
    checkPage()
    mayBeBusy = true
    if (monitor.hasChanged()) fail(networkChangeText)
    // Responses may have to wait for data that is still in transit. Allow more time for them, unless all connections
    // have failed.
    const maxSilence = isLost ? expected.maxSilence : connectionFigures.responseTimeout
    monitor = createConnectionMonitor({ maxSilence, unreportedBytes: 0 }, monitor.isSilent())
    while ((monitor.isSilent() || isLost) && !controller.signal.aborted) {
      await pause(connectionFigures.tick, controller.signal)
    }
    monitor = null
    throwIfCancelled(controller.signal)
    return result
  }

  const ticker = setInterval(tick, connectionFigures.tick)
  const screenLock = navigator.wakeLock?.request('screen').catch(() => undefined)
  try {
    const result = await measure({ ...reporter, during }).finally(checkPage)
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
