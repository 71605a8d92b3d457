import { trilingual } from '#shell/languages.ts'
import { localStore } from '#shell/storage.ts'
import { turnFigures } from './figures.ts'
import { pause, randomToken, throwIfCancelled } from './request.ts'

export const waitingText = trilingual(
  'Esperando outra aba terminar de medir',
  'Waiting for another tab to finish measuring',
  'Esperando a que otra pestaña termine de medir',
)

const turnKey = 'zq:measuring'

/** The tab that measures, and when it last gave a sign of life. */
interface Turn {
  tab: string
  time: number
}

/**
 * Waits until no other tab is measuring, since two measurements would share the line. Resolves with a function that
 * ends the turn, as aborting the signal does. A tab that crashed or sleeps gives no sign of life and loses its turn.
 */
export async function takeTurn(signal: AbortSignal, onWait: () => void): Promise<() => void> {
  const { look, settle, signOfLife, maxSilence } = turnFigures
  const tab = randomToken()
  const claim = () => localStore.writeJson(turnKey, { tab, time: Date.now() } satisfies Turn)
  function othersTurn(): Turn | null {
    const turn = localStore.readJson(turnKey) as Turn | null
    return turn && turn.tab !== tab ? turn : null
  }
  function isOthers() {
    const turn = othersTurn()
    return !!turn && Math.abs(Date.now() - turn.time) < maxSilence
  }

  do {
    // After a device has slept, all its tabs wake together, so only silence since then counts.
    let silence = isOthers() ? 0 : maxSilence - 1.5 * signOfLife
    for (let turn = othersTurn(); turn && silence < maxSilence; ) {
      onWait()
      await pause(look, signal)
      throwIfCancelled(signal)
      const next = othersTurn()
      silence = next?.time === turn.time ? silence + look : 0
      turn = next
    }
    claim()
    // If several tabs claimed the turn at the same moment, the last one gets it.
    await pause(settle, signal)
  } while (isOthers())

  const ticker = setInterval(() => isOthers() || claim(), signOfLife)
  const giveBack = () => isOthers() || localStore.remove(turnKey)
  // Lets the next page measure immediately, instead of waiting until this one has been silent for long enough.
  globalThis.addEventListener?.('pagehide', giveBack)
  function end() {
    clearInterval(ticker)
    globalThis.removeEventListener?.('pagehide', giveBack)
    signal.removeEventListener('abort', end)
    giveBack()
  }
  signal.addEventListener('abort', end)
  if (signal.aborted) end()
  return end
}
