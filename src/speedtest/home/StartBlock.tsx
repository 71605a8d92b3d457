import { Activity, ArrowDown, ArrowUp, ShieldCheck } from 'lucide-react'
import { type ReactNode, type RefObject, useEffect, useState, useSyncExternalStore } from 'react'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { SecondaryButton } from '#shell/kit/PillButtons.tsx'
import { trilingual } from '#shell/languages.ts'
import { onWindow } from '#shell/onWindow.ts'
import { isPreviewHost } from '#shell/previewHost.ts'
import { changeAboveText } from './keepInPlace.ts'
import { StartLauncher } from './StartLauncher.tsx'
import type { TestView } from './testController.ts'
import { UnfinishedTestMessage } from './UnfinishedTestMessage.tsx'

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

/**
 * Shown above the game while no test is running: the start button, and a message if the last test was cancelled or
 * failed.
 */
export function StartBlock({
  view,
  onLaunch,
  onStart,
  hasGame,
  onGame,
  outcome,
  gameButton,
}: {
  view: TestView
  onLaunch: () => void
  onStart: () => void
  hasGame: boolean
  onGame: (open: boolean) => void
  outcome: RefObject<HTMLDivElement | null>
  gameButton: RefObject<HTMLButtonElement | null>
}) {
  const { t, tr } = useI18n()
  const online = useOnline(gameButton)
  const [attempt, setAttempt] = useState(0)
  function start() {
    setAttempt(attempt + 1)
    onStart()
  }
  return (
    <>
      {!online && (
        <div role="status" className="mx-auto max-w-md rounded-3xl border bg-card p-5">
          <p className="font-semibold">📶 {tr(startTexts.offline)}</p>
          <p className="mt-1 text-muted">{tr(startTexts.offlineHint)}</p>
          {!hasGame && (
            <SecondaryButton className="mt-3" onClick={() => onGame(true)}>
              <ZorboAvatar size={22} />
              {tr(startTexts.playNow)}
            </SecondaryButton>
          )}
        </div>
      )}
      {/* Doesn't take the focus while the game is open: keys must control the climb, not start the next test. */}
      <StartLauncher label={t('start')} onLaunch={onLaunch} onStart={start} isNextFocus={!hasGame} />
      {/* Hidden after a test on phones in landscape, so that the start button and the outcome fit on the screen. */}
      <p
        className={`text-xs font-semibold text-balance text-muted short:text-xs! sm:text-sm ${view.state === 'idle' ? '' : 'landscape-phone:hidden'}`}
      >
        <ShieldCheck aria-hidden size={18} className="mr-1.5 -mt-0.5 inline text-primary sm:mr-2" />
        {t('free')}
      </p>
      <SecondaryButton ref={gameButton} aria-expanded={hasGame} onClick={() => onGame(!hasGame)}>
        <ZorboAvatar size={26} />
        {tr(hasGame ? startTexts.closeGame : startTexts.play)}
        {!hasGame && (
          <span className="rounded-full bg-primary px-2 py-0.5 text-xs font-bold text-on-primary">
            {tr(startTexts.free)}
          </span>
        )}
      </SecondaryButton>
      {/* Comes after the button that closes the game, because this sticky message would cover the button otherwise. */}
      {/* The key replaces the message with each attempt. Otherwise, nothing would change if a test failed immediately for
          the same reason as the last one, and screen readers would be silent. */}
      <UnfinishedTestMessage key={attempt} view={view} place={outcome} />
    </>
  )
}

/** The server picker and the legend, below the start button and the game. */
export function StartFooter({ isFirst, picker }: { isFirst: boolean; picker: ReactNode }) {
  const { tr } = useI18n()
  const [onPreviewHost, setOnPreviewHost] = useState(false)
  useEffect(() => setOnPreviewHost(isPreviewHost(location.hostname)), [])
  return (
    <>
      {onPreviewHost && <p className="mx-auto max-w-md text-sm text-muted">{tr(startTexts.preview)}</p>}
      {picker}
      {isFirst && <Legend />}
    </>
  )
}

function Legend() {
  const item = 'flex items-center gap-1.5 whitespace-nowrap'
  return (
    <p className="flex justify-center gap-6 narrowest:gap-3 text-sm font-semibold text-muted short:gap-3 short:text-xs">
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

/** Returns whether the browser is online. `below` stays in place when the offline notice above it disappears. */
function useOnline(below: RefObject<HTMLElement | null>): boolean {
  return useSyncExternalStore(
    (changed) =>
      onWindow(['online', 'offline'], () =>
        navigator.onLine ? changeAboveText(below.current!, changed) : changed(),
      ),
    () => navigator.onLine,
    () => true,
  )
}
