import { lazyRouteComponent } from '@tanstack/react-router'
import { Activity, ArrowDown, ArrowUp, Gamepad2, ShieldCheck } from 'lucide-react'
import { Suspense, useEffect, useRef, useState, useSyncExternalStore } from 'react'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { SecondaryButton } from '#shell/kit/PillButtons.tsx'
import { trilingual } from '#shell/languages.ts'
import { isPreviewHost } from '#shell/previewHost.ts'
import { holdReload } from '#shell/reloadGuard.ts'
import { listServers } from '#speedtest/engine/servers.ts'
import { EmbeddedGame } from './EmbeddedGame.tsx'
import { loadInlineGameOpen, saveInlineGameOpen } from './inlineGame.ts'
import { LiveProgress } from './LiveProgress.tsx'
import { PartnerBanner } from './PartnerBanner.tsx'
import { PurposeServerPicker } from './PurposeServerPicker.tsx'
import type { PurposeId } from './purposes.data.ts'
import { StartLauncher } from './StartLauncher.tsx'
import type { ServerSelection } from './serverChoice.ts'
import { createTestController, isRunning, type TestView } from './testController.ts'

type Tab = 'result' | 'game'

// What follows a test is fetched before anything is measured, and not with the first page.
const ResultView = lazyRouteComponent(() => import('./ResultView.tsx'), 'ResultView')
const FeedbackCard = lazyRouteComponent(() => import('./FeedbackCard.tsx'), 'FeedbackCard')

const loadWhatFollows = () => Promise.all([ResultView.preload?.(), FeedbackCard.preload?.()])

/** The speed test as a visitor meets it: start, live panel, result, and a game beside all of it. */
export function SpeedTestWidget() {
  const { lang } = useI18n()
  const [controller] = useState(() => createTestController({ prepare: loadWhatFollows }))
  const view = useSyncExternalStore(controller.subscribe, controller.view, controller.view)
  const [purpose, setPurpose] = useState<PurposeId>('geral')
  const [selection, setSelection] = useState<ServerSelection>('auto')
  const [servers] = useState(listServers)
  const [tab, setTab] = useState<Tab>('result')
  const tabBar = useRef<HTMLDivElement>(null)

  useEffect(() => controller.cancel, [controller])

  const isIdle = view.state === 'idle' || view.state === 'error' || view.state === 'cancelled'
  // A page that reloads by itself would take a running test or a fresh result with it.
  useEffect(() => (isIdle ? undefined : holdReload()), [isIdle])

  function openTab(next: Tab) {
    setTab(next)
    const scroll = () => tabBar.current?.scrollIntoView({ behavior: 'smooth', block: 'start' })
    requestAnimationFrame(() => requestAnimationFrame(scroll))
  }

  function start() {
    controller.start({ purpose, selection, lang })
    // The live panel stands higher than the button that was pressed.
    window.scrollTo({ top: 0 })
  }

  function redo() {
    controller.reset()
    setTab('result')
    window.scrollTo({ top: 0, behavior: 'smooth' })
  }

  if (!isIdle) {
    return (
      <RunBlock
        view={view}
        tab={tab}
        tabBar={tabBar}
        onTab={openTab}
        onCancel={controller.cancel}
        onRedo={redo}
      />
    )
  }
  return (
    <StartBlock
      view={view}
      onStart={start}
      picker={
        servers.length > 1 && (
          <PurposeServerPicker
            servers={servers}
            purpose={purpose}
            onPurpose={setPurpose}
            manual={selection}
            onManual={setSelection}
          />
        )
      }
    />
  )
}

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

function StartBlock({
  view,
  onStart,
  picker,
}: {
  view: TestView
  onStart: () => void
  picker: React.ReactNode
}) {
  const { t, tr } = useI18n()
  const online = useOnline()
  const [gameOpen, setGameOpen] = useState(false)
  const [onPreviewHost, setOnPreviewHost] = useState(false)
  useEffect(() => {
    setGameOpen(loadInlineGameOpen())
    setOnPreviewHost(isPreviewHost(location.hostname))
  }, [])
  function openGame(open: boolean) {
    setGameOpen(open)
    saveInlineGameOpen(open)
  }

  return (
    <div className="space-y-6">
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
      <StartLauncher label={t('start')} onStart={onStart} />
      <p className="flex items-center justify-center gap-1.5 text-xs font-semibold text-muted sm:gap-2 sm:text-sm">
        <ShieldCheck aria-hidden size={18} className="shrink-0 text-primary" />
        {t('free')}
      </p>
      <SecondaryButton aria-expanded={gameOpen} onClick={() => openGame(!gameOpen)}>
        <ZorboAvatar size={26} />
        {tr(gameOpen ? startTexts.closeGame : startTexts.play)}
        {!gameOpen && (
          <span className="rounded-full bg-primary px-2 py-0.5 text-xs font-bold text-on-primary">
            {tr(startTexts.free)}
          </span>
        )}
      </SecondaryButton>
      {gameOpen && <EmbeddedGame testDone={false} />}
      {onPreviewHost && <p className="mx-auto max-w-md text-sm text-muted">{tr(startTexts.preview)}</p>}
      {picker}
      {view.state === 'cancelled' && <p className="font-semibold text-muted">{t('cancelled')}</p>}
      {view.state === 'error' && (
        <p
          role="alert"
          ref={bringIntoView}
          className="mx-auto scroll-mb-6 max-w-md rounded-2xl border border-rating-1 bg-card p-4 font-semibold text-rating-1"
        >
          {view.errorText && tr(view.errorText)}
        </p>
      )}
      {view.state === 'idle' && <Legend />}
    </div>
  )
}

/** On a phone, what stands above a message may fill the screen. */
function bringIntoView(message: HTMLElement | null) {
  message?.scrollIntoView({ block: 'nearest' })
}

function Legend() {
  const item = 'flex items-center gap-1.5'
  return (
    <p className="flex justify-center gap-6 text-sm font-semibold text-muted">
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

const runTexts = {
  playMeanwhile: trilingual(
    'Enquanto mede, jogar Zorbo Climb',
    'While it measures, play Zorbo Climb',
    'Mientras mide, jugar Zorbo Climb',
  ),
  result: trilingual('📊 Resultado', '📊 Result', '📊 Resultado'),
  calculating: trilingual('⏳ Calculando…', '⏳ Calculating…', '⏳ Calculando…'),
  redo: trilingual('Refazer', 'Retest', 'Repetir'),
}

function RunBlock({
  view,
  tab,
  tabBar,
  onTab,
  onCancel,
  onRedo,
}: {
  view: TestView
  tab: Tab
  tabBar: React.RefObject<HTMLDivElement | null>
  onTab: (tab: Tab) => void
  onCancel: () => void
  onRedo: () => void
}) {
  const { tr } = useI18n()
  const running = isRunning(view.state)
  const finished = view.state === 'done'
  const tabStyle =
    'relative flex min-h-12 items-center justify-center gap-1 rounded-2xl text-xs font-semibold sm:gap-1.5 sm:text-base transition hover:text-primary aria-selected:bg-card aria-selected:text-primary aria-selected:shadow-soft disabled:opacity-50'
  return (
    <div data-testing className="space-y-4">
      <LiveProgress
        phase={view.state}
        live={view.live}
        points={view.points}
        done={view.lastValues}
        finished={finished}
        onCancel={onCancel}
        onShowResult={finished && view.result ? () => onTab('result') : undefined}
      />
      {running && tab !== 'game' && (
        <SecondaryButton className="px-4! text-[0.9375rem]" onClick={() => onTab('game')}>
          <Gamepad2 aria-hidden size={20} className="text-primary" />
          {tr(runTexts.playMeanwhile)}
        </SecondaryButton>
      )}
      <PartnerBanner />
      {finished && (
        <Suspense>
          <FeedbackCard />
        </Suspense>
      )}

      <div ref={tabBar} className="grid scroll-mt-20 grid-cols-3 gap-1 rounded-3xl border bg-soft p-1.5">
        <div role="tablist" className="col-span-2 grid grid-cols-2 gap-1">
          <button
            type="button"
            role="tab"
            aria-selected={tab === 'result'}
            onClick={() => onTab('result')}
            className={tabStyle}
          >
            {tr(running ? runTexts.calculating : runTexts.result)}
            {finished && tab !== 'result' && (
              <span
                role="img"
                aria-label="ok"
                className="absolute top-2 right-2 size-2.5 animate-pulse rounded-full bg-primary"
              />
            )}
          </button>
          <button
            type="button"
            role="tab"
            aria-selected={tab === 'game'}
            onClick={() => onTab('game')}
            className={tabStyle}
          >
            <ZorboAvatar size={20} />
            Zorbo Climb
          </button>
        </div>
        <button type="button" disabled={running} onClick={onRedo} className={tabStyle}>
          ↻ {tr(runTexts.redo)}
        </button>
      </div>

      {finished && view.result && tab === 'result' && (
        <Suspense>
          <ResultView r={view.result} server={view.server} onRetry={onRedo} />
        </Suspense>
      )}
      {tab === 'game' && (
        <div ref={keepInPlace}>
          <EmbeddedGame testDone={finished} />
        </div>
      )}
    </div>
  )
}

/** Keeps the game where the player sees it while what stands above it changes its height. */
function keepInPlace(panel: HTMLDivElement) {
  const topNow = () => panel.getBoundingClientRect().top
  let top = topNow()
  const remember = () => {
    top = topNow()
  }
  const observer = new ResizeObserver(() => {
    const shift = topNow() - top
    if (Math.abs(shift) > 1) window.scrollBy({ top: shift, behavior: 'instant' })
    remember()
  })
  observer.observe(panel.parentElement!)
  window.addEventListener('scroll', remember, { passive: true })
  return () => {
    observer.disconnect()
    window.removeEventListener('scroll', remember)
  }
}

function useOnline(): boolean {
  return useSyncExternalStore(
    (changed) => {
      window.addEventListener('online', changed)
      window.addEventListener('offline', changed)
      return () => {
        window.removeEventListener('online', changed)
        window.removeEventListener('offline', changed)
      }
    },
    () => navigator.onLine,
    () => true,
  )
}
