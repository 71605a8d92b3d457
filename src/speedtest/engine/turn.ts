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
 * Waits until no other tab measures, since two at once would share the line. Answers how to end the turn; it also ends
 * when the signal is aborted. A tab that crashed or sleeps gives no sign of life and loses its turn.
 */
export async function takeTurn(signal: AbortSignal, onWait: () => void): Promise<() => void> {
  const tab = randomToken()
  const claim = () => localStore.writeJson(turnKey, { tab, time: Date.now() } satisfies Turn)
  function isOthers() {
    const turn = localStore.readJson(turnKey) as Turn | null
    return !!turn && turn.tab !== tab && Math.abs(Date.now() - turn.time) < turnFigures.longestSilence
  }

  do {
    while (isOthers()) {
      onWait()
      await pause(turnFigures.look, signal)
      throwIfCancelled(signal)
    }
    claim()
    // Of tabs that claimed the turn in the same moment, the last one has it.
    await pause(turnFigures.settle, signal)
  } while (isOthers())

  const ticker = setInterval(() => isOthers() || claim(), turnFigures.signOfLife)
  function end() {
    clearInterval(ticker)
    signal.removeEventListener('abort', end)
    if (!isOthers()) localStore.remove(turnKey)
  }
  signal.addEventListener('abort', end)
  if (signal.aborted) end()
  return end
}
