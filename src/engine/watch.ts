import { trilingual } from '#shell/languages.ts'
import { isOffline } from '#shell/network.ts'
import { watchFigures } from './figures.ts'
import { linkAbort, throwIfCancelled } from './request.ts'
import { networkFailure, TestProblem } from './testProblem.ts'

/**
 * Keeps the screen on while it measures, and ends with a problem when the page stood still: a phone that sleeps or
 * shows another app stops it, and whatever is measured over that time is false. Where the line must hold, the browser's
 * word that it is offline ends the measurement, too.
 */
export async function measureAwake<T>(
  signal: AbortSignal | undefined,
  measure: (signal: AbortSignal) => Promise<T>,
  { lineMustHold = false } = {},
): Promise<T> {
  const controller = linkAbort(signal)
  let problem: TestProblem | undefined
  // The clock of measurements may stand still while a device sleeps.
  let lastLook = Date.now()
  function look() {
    const now = Date.now()
    if (now - lastLook > watchFigures.longestGap) problem ??= new TestProblem(pageSlept)
    if (lineMustHold && isOffline()) problem ??= new TestProblem(networkFailure)
    lastLook = now
    if (problem) controller.abort()
  }
  const ticker = setInterval(look, watchFigures.tick)
  const screenLock = navigator.wakeLock?.request('screen').catch(() => undefined)
  try {
    const result = await measure(controller.signal).finally(look)
    if (problem) throw problem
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

const pageSlept = trilingual(
  'O teste parou no meio: o aparelho dormiu ou mostrou outro app. Teste de novo e deixe esta página aberta até o fim.',
  'The test was interrupted: the device slept or showed another app. Test again and keep this page open until the end.',
  'La prueba se interrumpió: el dispositivo se durmió o mostró otra app. Prueba de nuevo y deja esta página abierta hasta el final.',
)
