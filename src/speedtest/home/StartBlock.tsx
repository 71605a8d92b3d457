import { Activity, ArrowDown, ArrowUp, ShieldCheck } from 'lucide-react'
import { type ReactNode, useEffect, useRef, useState, useSyncExternalStore } from 'react'
import { flushSync } from 'react-dom'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { SecondaryButton } from '#shell/kit/PillButtons.tsx'
import { scrollToElement } from '#shell/kit/scrollToElement.ts'
import { trilingual } from '#shell/languages.ts'
import { onWindow } from '#shell/onWindow.ts'
import { isPreviewHost } from '#shell/previewHost.ts'
import { bringToTop } from './bringToTop.ts'
import { EmbeddedGame } from './EmbeddedGame.tsx'
import { loadInlineGameOpen, saveInlineGameOpen } from './inlineGame.ts'
import { keepInPlace } from './keepInPlace.ts'
import { StartLauncher } from './StartLauncher.tsx'
import { TestOutcome } from './TestOutcome.tsx'
import type { TestView } from './testController.ts'

const startTexts = {
  offline: trilingual(
    'Você está sem conexão com a internet.',
    "You're offline.",
    'No tienes conexión a internet.',
  ),
  offlineHint: trilingual(
    'O teste de velocidade precisa de conexão, mas você pode jogar Zorbo Climb enquanto ela não volta!',
    "The speed test needs a connection, but you can play Zorbo Climb until it's back!",
    'La prueba de velocidad necesita conexión, ¡pero puedes jugar Zorbo Climb mientras vuelve!',
  ),
  playNow: trilingual('Jogar Zorbo Climb agora', 'Play Zorbo Climb now', 'Jugar Zorbo Climb ahora'),
  play: trilingual('Jogar Zorbo Climb', 'Play Zorbo Climb', 'Jugar Zorbo Climb'),
  free: trilingual('GRÁTIS', 'FREE', 'GRATIS'),
  closeGame: trilingual('Fechar jogo', 'Close game', 'Cerrar juego'),
  preview: trilingual(
    'Modo de visualização: o servidor deste ambiente fica no exterior, então o ping fica mais alto. Teste no site publicado para o valor real.',
    "Preview mode: this environment's server is abroad, so ping is higher. Test on the published site for real values.",
    'Modo vista previa: el servidor de este entorno está en el exterior, así que el ping es más alto. Prueba en el sitio publicado para el valor real.',
  ),
}

/** Shown while no test is running: the start button, and how the last attempt ended. */
export function StartBlock({
  view,
  onLaunch,
  onStart,
  picker,
  hasTestsGame,
  onCloseTestsGame,
}: {
  view: TestView
  onLaunch: () => void
  onStart: () => void
  picker: ReactNode
  /** The game that was opened during the last test is still open, below this block. */
  hasTestsGame: boolean
  onCloseTestsGame: () => void
}) {
  const { t, tr } = useI18n()
  const online = useOnline()
  const [hasOwnGame, setHasOwnGame] = useState(false)
  const gameOpen = hasOwnGame || hasTestsGame
  /** The game was reopened with the page, and the visitor hasn't done anything since. Also true while the page closes. */
  const [isReopened, setReopened] = useState(false)
  const [onPreviewHost, setOnPreviewHost] = useState(false)
  useEffect(() => {
    if (hasTestsGame) return saveInlineGameOpen(true)
    const wasOpen = loadInlineGameOpen()
    setHasOwnGame(wasOpen)
    setReopened(wasOpen)
  }, [hasTestsGame])
  useEffect(() => onWindow(['wheel', 'pointerdown', 'keydown'], () => setReopened(false)), [])
  useEffect(() => {
    // Otherwise, Chromium saves which text was at the top, and scrolls to it before the game has opened above it.
    const leave = () => {
      flushSync(() => setReopened(true))
      // Applies the new style at once.
      document.body.getBoundingClientRect()
    }
    return onWindow(['pagehide'], leave)
  }, [])
  useEffect(() => setOnPreviewHost(isPreviewHost(location.hostname)), [])
  const gameButton = useRef<HTMLButtonElement>(null)
  function openGame(open: boolean) {
    setHasOwnGame(open)
    saveInlineGameOpen(open)
    if (!open) onCloseTestsGame()
    // The notice about the missing network has a button of its own for the game, which disappears once it is pressed.
    gameButton.current?.focus({ preventScroll: true })
    if (open) bringToTop(gameButton)
    // In low windows, closing the game rearranges the page, which may move the button out of view.
    else requestAnimationFrame(() => scrollToElement(gameButton.current))
  }

  return (
    <div
      data-reopened={(gameOpen && isReopened) || undefined}
      className="space-y-[calc(var(--spacing-breath)*1.5)]"
    >
      {!online && (
        <div role="status" className="mx-auto max-w-md rounded-3xl border bg-card p-5">
          <p className="font-semibold">📶 {tr(startTexts.offline)}</p>
          <p className="mt-1 text-muted">{tr(startTexts.offlineHint)}</p>
          {!gameOpen && (
            <SecondaryButton className="mt-3" onClick={() => openGame(true)}>
              <ZorboAvatar size={22} />
              {tr(startTexts.playNow)}
            </SecondaryButton>
          )}
        </div>
      )}
      <StartLauncher label={t('start')} onLaunch={onLaunch} onStart={onStart} />
      {/* Hidden after a test on phones in landscape, to fit the start button and the outcome on the screen. */}
      <p
        className={`text-xs font-semibold text-balance text-muted low:text-xs! sm:text-sm ${view.state === 'idle' ? '' : 'landscape-phone:hidden'}`}
      >
        <ShieldCheck aria-hidden size={18} className="mr-1.5 -mt-0.5 inline text-primary sm:mr-2" />
        {t('free')}
      </p>
      {/* Above the game, because below it the outcome would be out of view. */}
      <TestOutcome view={view} besideGame={hasTestsGame} />
      <SecondaryButton ref={gameButton} aria-expanded={gameOpen} onClick={() => openGame(!gameOpen)}>
        <ZorboAvatar size={26} />
        {tr(gameOpen ? startTexts.closeGame : startTexts.play)}
        {!gameOpen && (
          <span className="rounded-full bg-primary px-2 py-0.5 text-xs font-bold text-on-primary">
            {tr(startTexts.free)}
          </span>
        )}
      </SecondaryButton>
      {hasOwnGame && (
        <div ref={keepInPlace}>
          <EmbeddedGame testDone={false} />
        </div>
      )}
      {onPreviewHost && <p className="mx-auto max-w-md text-sm text-muted">{tr(startTexts.preview)}</p>}
      {picker}
      {view.state === 'idle' && <Legend />}
    </div>
  )
}

function Legend() {
  const item = 'flex items-center gap-1.5'
  return (
    <p className="flex justify-center gap-6 text-sm font-semibold text-muted low:gap-3 low:text-xs">
      <span className={item}>
        <ArrowDown aria-hidden size={17} className="text-download" /> Download
      </span>
      <span className={item}>
        <ArrowUp aria-hidden size={17} className="text-upload" /> Upload
      </span>
      <span className={item}>
        <Activity aria-hidden size={17} className="text-latency" /> Ping · Jitter
      </span>
    </p>
  )
}

function useOnline(): boolean {
  return useSyncExternalStore(
    (changed) => onWindow(['online', 'offline'], changed),
    () => navigator.onLine,
    () => true,
  )
}
