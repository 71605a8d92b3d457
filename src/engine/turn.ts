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

/** The tab that is measuring, and when it last renewed its turn. */
interface Turn {
  tab: string
  time: number
}

/**
 * Waits until no other tab is measuring, because simultaneous measurements would share the connection. Resolves with a
 * function that ends the turn; aborting the signal also ends it. A tab that crashes or is suspended stops renewing its
 * turn, and so loses it.
 */
export async function takeTurn(signal: AbortSignal, onWait: () => void): Promise<() => void> {
  const { checkInterval, settle, renewInterval, maxSilence } = turnFigures
  const tab = randomToken()
  const claim = () => localStore.writeJson(turnKey, { tab, time: Date.now() } satisfies Turn)
  function readOtherTabsTurn(): Turn | null {
    const turn = localStore.readJson(turnKey) as Turn | null
    return turn && turn.tab !== tab ? turn : null
  }
  function isOtherTabMeasuring() {
    const turn = readOtherTabsTurn()
    return !!turn && Math.abs(Date.now() - turn.time) < maxSilence
  }

  do {
    // If the other tab's turn has expired, the whole device may have been asleep: give that tab time to renew it.
    let silence = isOtherTabMeasuring() ? 0 : maxSilence - 1.5 * renewInterval
    for (let turn = readOtherTabsTurn(); turn && silence < maxSilence; ) {
      onWait()
      await pause(checkInterval, signal)
      throwIfCancelled(signal)
      const next = readOtherTabsTurn()
      silence = next?.time === turn.time ? silence + checkInterval : 0
      turn = next
    }
    claim()
    // Wait for other tabs that claim the turn at the same time: the last one gets it.
    await pause(settle, signal)
  } while (isOtherTabMeasuring())

  const ticker = setInterval(() => isOtherTabMeasuring() || claim(), renewInterval)
  const releaseTurn = () => isOtherTabMeasuring() || localStore.remove(turnKey)
  // When this page closes, end its turn, so that other tabs don't have to wait for it to expire.
  globalThis.addEventListener?.('pagehide', releaseTurn)
  function end() {
    clearInterval(ticker)
    globalThis.removeEventListener?.('pagehide', releaseTurn)
    signal.removeEventListener('abort', end)
    releaseTurn()
  }
  signal.addEventListener('abort', end)
  if (signal.aborted) end()
  return end
}
