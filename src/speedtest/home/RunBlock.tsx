import { Gamepad2 } from 'lucide-react'
import { type RefObject, useRef } from 'react'
import type { LiveMetric } from '#engine/runSpeedTest.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { SecondaryButton } from '#shell/kit/PillButtons.tsx'
import { LazyPart } from '#shell/LazyPart.tsx'
import { trilingual } from '#shell/languages.ts'
import { LiveProgress } from './LiveProgress.tsx'
import { PartErrorBoundary } from './PartErrorBoundary.tsx'
import { PartnerBanner } from './PartnerBanner.tsx'
import { feedbackCard, resultView } from './prefetch.ts'
import { isRunning, type TestState, type TestView } from './testController.ts'

export type TestTab = 'result' | 'game'

const runTexts = {
  playMeanwhile: trilingual(
    'Enquanto mede, jogar Zorbo Climb',
    'While it measures, play Zorbo Climb',
    'Mientras mide, jugar Zorbo Climb',
  ),
  result: trilingual('📊 Resultado', '📊 Result', '📊 Resultado'),
  calculating: trilingual('⏳ Calculando…', '⏳ Calculating…', '⏳ Calculando…'),
  redo: trilingual('Refazer', 'Retest', 'Repetir'),
  missingResult: trilingual(
    'O teste terminou, mas o resultado não abriu.',
    'The test is finished, but the result didn’t open.',
    'La prueba terminó, pero el resultado no se abrió.',
  ),
}

/** A running test and its result, above the game. */
export function RunBlock({
  view,
  tab,
  tabBar,
  onTab,
  onCancel,
  onRedo,
}: {
  view: TestView
  tab: TestTab
  tabBar: RefObject<HTMLDivElement | null>
  onTab: (tab: TestTab) => void
  onCancel: () => void
  onRedo: () => void
}) {
  const { tr } = useI18n()
  const running = isRunning(view.state)
  const finished = view.state === 'done'
  const tabs = { result: useRef<HTMLButtonElement>(null), game: useRef<HTMLButtonElement>(null) }
  /** Opens a tab and moves the focus there, because the pressed button disappears or scrolls out of view. */
  function openAndFocusTab(next: TestTab) {
    onTab(next)
    tabs[next].current?.focus({ preventScroll: true })
  }
  const tabStyle =
    'relative flex min-h-12 landscape-phone:min-h-9 items-center justify-center gap-1 rounded-2xl text-xs font-semibold sm:gap-1.5 sm:text-base transition hover:text-primary aria-selected:bg-card aria-selected:text-primary aria-selected:shadow-soft disabled:opacity-50'
  return (
    <div
      data-testing
      data-busy={running || undefined}
      className="space-y-[max(0.5rem,var(--spacing-breath))]"
    >
      <LiveProgress
        phase={view.state}
        {...liveValues(view)}
        finished={finished}
        onCancel={onCancel}
        onShowResult={finished && view.result ? () => openAndFocusTab('result') : undefined}
      />
      {running && tab !== 'game' && (
        <SecondaryButton
          className="px-4! text-[0.9375rem] narrowest:px-3! narrowest:text-sm"
          onClick={() => openAndFocusTab('game')}
        >
          <Gamepad2 aria-hidden size={20} className="text-primary" />
          {tr(runTexts.playMeanwhile)}
        </SecondaryButton>
      )}
      <PartnerBanner />
      {finished && (
        <PartErrorBoundary>
          <LazyPart code={feedbackCard} props={{}} />
        </PartErrorBoundary>
      )}

      <div
        ref={tabBar}
        className="grid grid-cols-3 gap-1 rounded-3xl border bg-soft p-1.5 landscape-phone:p-0.5"
      >
        <div role="tablist" className="col-span-2 grid grid-cols-2 gap-1">
          <button
            ref={tabs.result}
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
            ref={tabs.game}
            type="button"
            role="tab"
            aria-selected={tab === 'game'}
            onClick={() => onTab('game')}
            className={tabStyle}
          >
            <ZorboAvatar size={20} still />
            Zorbo Climb
          </button>
        </div>
        <button type="button" disabled={running} onClick={onRedo} className={tabStyle}>
          ↻ {tr(runTexts.redo)}
        </button>
      </div>

      {finished && view.result && tab === 'result' && (
        <PartErrorBoundary apology={tr(runTexts.missingResult)}>
          <LazyPart code={resultView} props={{ r: view.result, server: view.server, onRetry: onRedo }} />
        </PartErrorBoundary>
      )}
    </div>
  )
}

const metricByPhase: Partial<Record<TestState, LiveMetric>> = {
  latency: 'ping',
  download: 'download',
  upload: 'upload',
}

/** Returns the current phase's values, and the latest value of each kind. */
function liveValues({ state, values }: TestView) {
  const label = metricByPhase[state]
  const points = label ? values[label] : []
  const value = points.at(-1)
  return {
    points,
    live: label && value !== undefined ? { label, value } : null,
    done: { ping: values.ping.at(-1), download: values.download.at(-1), upload: values.upload.at(-1) },
  }
}
