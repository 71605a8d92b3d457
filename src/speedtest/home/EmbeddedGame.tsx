import { memo, type RefObject, useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { GameErrorBoundary } from '#game/screen/GameErrorBoundary.tsx'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { scrollToElement } from '#shell/kit/scrollToElement.ts'
import { LazyPart } from '#shell/LazyPart.tsx'
import { trilingual } from '#shell/languages.ts'
import { isTestRunning, loadInNextBreak, whenNoTestRuns } from '#shell/testRunning.ts'
import { useObservable } from '#shell/useObservable.ts'
import { fetchGameWithin, gameScreen, isSiteUnreachable, stopWaitingForSite } from './gameCode.ts'
import { afterLayout } from './keepInPlace.ts'

/** How long a test may pause between two measurements while the game loads, in milliseconds. */
const fetchTimeoutMs = 8000

const waitTexts = {
  break: trilingual(
    'O jogo abre na próxima pausa do teste.',
    'The game will open at the next pause in the test.',
    'El juego se abrirá en la próxima pausa de la prueba.',
  ),
  end: trilingual(
    'O teste precisa de toda a sua conexão. O jogo abre quando ele terminar.',
    'The test needs your whole connection. The game will open when the test is done.',
    'La prueba necesita toda tu conexión. El juego se abrirá cuando termine.',
  ),
  network: trilingual(
    'O jogo ainda não foi baixado neste aparelho. Ele abre assim que a conexão voltar.',
    'The game hasn’t been downloaded to this device yet. It will open as soon as you’re back online.',
    'El juego todavía no está descargado en este dispositivo. Se abrirá en cuanto vuelva la conexión.',
  ),
}

/** The game's height when it last closed. It takes up this space while it reopens, so the text below stays in place. */
let lastHeight: number | undefined

interface EmbeddedGameProps {
  testDone: boolean
  /**
   * Whether the test is downloading or uploading. During these phases, a game that has already loaded opens
   * immediately: opening it disturbs the test no more than playing does.
   */
  isTransferring?: boolean
  /** The button that opens and closes the game. */
  opener?: RefObject<HTMLElement | null>
}

/** The game on the home page. Memoised, so that it isn't rendered again for each live value of a test. */
export const EmbeddedGame = memo(function EmbeddedGame({
  testDone,
  isTransferring,
  opener,
}: EmbeddedGameProps) {
  const { tr } = useI18n()
  const { waitsFor, reportOpen } = useDeferredOpening(isTransferring)
  const frame = useRef<HTMLDivElement>(null)
  const enter = useCallback(() => {
    reportOpen()
    frame.current?.style.removeProperty('min-height')
    // Move the focus off the button that opened the game. Otherwise, Space would close the game instead of starting a
    // climb.
    if (!opener?.current || document.activeElement !== opener.current) return
    const isByKeyboard = opener.current.matches(':focus-visible')
    const play = frame.current?.querySelector<HTMLElement>('.zorbo-play-btn')
    play?.focus({ preventScroll: true })
    // On the smallest phones, the button is below the window.
    if (isByKeyboard) afterLayout(() => scrollToElement(play))
  }, [reportOpen, opener])
  useEffect(() => stopWaitingForSite, [])
  useLayoutEffect(() => {
    const { current } = frame
    return () => {
      lastHeight = current!.offsetHeight
    }
  }, [])
  const isUnreachable = useObservable(isSiteUnreachable)
  const reason = waitsFor ?? (isUnreachable || !navigator.onLine ? 'network' : undefined)
  const waiting = (
    <div className="m-auto grid max-w-80 justify-items-center gap-2 p-4 text-center font-semibold text-balance text-[#0b2a38]">
      <span className="animate-breathe">
        <ZorboAvatar size={80} />
      </span>
      {reason && (
        // Without a network, the message is delayed, so that it doesn't flash up if the game is stored on the device
        // and opens quickly.
        <p role="status" className={waitsFor ? undefined : 'animate-late'}>
          {tr(waitTexts[reason])}
        </p>
      )}
    </div>
  )
  return (
    <div
      ref={frame}
      data-busy
      style={{ minHeight: lastHeight }}
      className="flex min-h-96 flex-col overflow-hidden rounded-[2rem] border bg-[#7cc8ec] shadow-soft"
    >
      <GameErrorBoundary>
        {waitsFor ? (
          waiting
        ) : (
          <LazyPart
            code={gameScreen}
            props={{ testDone, besideTest: true, onOpen: enter }}
            placeholder={waiting}
          />
        )}
      </GameErrorBoundary>
    </div>
  )
})

/**
 * Opens the game when that doesn't disturb a measurement: immediately, in the test's next pause, or after the test. The
 * pause ends once the lobby is drawn.
 */
function useDeferredOpening(isTransferring = false) {
  const [mustWait] = useState(() => isTestRunning() && !(isTransferring && gameScreen.view()))
  const [waitsFor, setWaitsFor] = useState<'break' | 'end' | null>(mustWait ? 'break' : null)
  const [opened] = useState(createSignal)
  useEffect(() => {
    if (!mustWait) return
    const cancelLoad = loadInNextBreak(async () => {
      const canOpen = !isTestRunning() || (await fetchGameWithin(fetchTimeoutMs))
      setWaitsFor(canOpen ? null : 'end')
      if (canOpen) await opened.promise
      else void whenNoTestRuns().then(() => setWaitsFor(null))
    })
    return () => {
      cancelLoad()
      opened.resolve()
    }
  }, [mustWait, opened])
  return { waitsFor, reportOpen: opened.resolve }
}

/** Like `Promise.withResolvers`, which older browsers lack. */
function createSignal() {
  let resolve = () => {}
  const promise = new Promise<void>((settle) => {
    resolve = settle
  })
  return { promise, resolve }
}
