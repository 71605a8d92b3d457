import { useState } from 'react'
import { pause } from '#engine/request.ts'
import type { LiveMetric } from '#engine/runSpeedTest.ts'
import { waitingText } from '#engine/turn.ts'
import { formatFigure } from '#shell/format.ts'
import { useI18n } from '#shell/i18n.tsx'
import { SecondaryButton } from '#shell/kit/PillButtons.tsx'
import { trilingual } from '#shell/languages.ts'
import { Gauge } from './Gauge.tsx'
import { LiveChart } from './LiveChart.tsx'
import type { TestState } from './testController.ts'

const testSteps = ['preparing', 'server', 'latency', 'download', 'upload', 'analyzing'] as const

const measures = {
  ping: trilingual('Ping', 'Ping', 'Ping'),
  download: trilingual('Download', 'Download', 'Descarga'),
  upload: trilingual('Upload', 'Upload', 'Subida'),
}
const finishedText = trilingual('Concluído ✓', 'Done ✓', 'Listo ✓')
const showResultText = trilingual('Ver resultado', 'See result', 'Ver resultado')

const maxFrameMs = 1000

/** Shows a running test's live values, and stays above the result afterwards. */
export function LiveProgress({
  phase,
  live,
  points,
  done,
  finished,
  onCancel,
  onShowResult,
}: {
  phase: TestState
  live: { label: LiveMetric; value: number } | null
  points: readonly number[]
  done: Partial<Record<LiveMetric, number>>
  finished: boolean
  onCancel: () => void
  onShowResult?: () => void
}) {
  const { t, tr } = useI18n()
  const [isCancelled, setCancelled] = useState(false)
  async function cancel() {
    setCancelled(true)
    // Let the browser show the button as pressed first: a slow phone takes a moment to remove the test and its game.
    // `maxFrameMs` limits the wait, because hidden pages draw no frames.
    const isShown = new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
    await Promise.race([isShown, pause(maxFrameMs)])
    onCancel()
  }
  const isWaiting = phase === 'waiting'
  const stepIndex = finished
    ? testSteps.length - 1
    : (testSteps as readonly TestState[]).indexOf(isWaiting ? 'preparing' : phase)
  const step = testSteps[stepIndex]
  const stepText = step ? t(`s.${step}`) : ''
  const measuring = phase === 'latency' || phase === 'download' || phase === 'upload'
  const showsLive = measuring || (finished && points.length > 1)
  // Reserves the chart's space from the start, so that the cancel button doesn't move when the chart appears.
  const hasChart = showsLive || !finished
  const isLatency = phase === 'latency'
  const unit = isLatency ? 'ms' : 'Mbps'
  const hasUpload = finished || phase === 'upload' || phase === 'analyzing'

  return (
    // Uses two columns in short windows. Otherwise, the button below, which opens the game, would be out of view.
    <div className="grid items-center gap-x-6 rounded-[2rem] border bg-card p-3 shadow-soft laptop:grid-cols-2 landscape-phone:grid-cols-[auto_1fr] sm:px-5">
      <div className="grid grid-cols-3 gap-2 laptop:col-span-2 landscape-phone:col-start-2 sm:gap-3">
        <MetricTile
          label={tr(measures.ping)}
          value={done.ping}
          unit="ms"
          tone="border-latency"
          highlighted={isLatency}
        />
        <MetricTile
          label={tr(measures.download)}
          value={isLatency ? undefined : done.download}
          unit="Mbps"
          tone="border-download"
          highlighted={phase === 'download'}
        />
        <MetricTile
          label={tr(measures.upload)}
          value={hasUpload ? done.upload : undefined}
          unit="Mbps"
          tone="border-upload"
          highlighted={phase === 'upload'}
        />
      </div>

      <div className="mt-breath laptop:row-span-2 landscape-phone:col-start-1 landscape-phone:row-span-2 landscape-phone:row-start-1 landscape-phone:mt-0">
        <Gauge
          value={showsLive && live ? live.value : null}
          unit={unit}
          label={measuring ? tr(measures[isLatency ? 'ping' : phase]) : stepText}
          max={isLatency ? 300 : 1000}
          center={
            onShowResult && (
              // Animates only the circle behind the text, so that the text and the clickable area don't move.
              <button
                type="button"
                onClick={onShowResult}
                className="group relative isolate grid size-[70cqw] place-content-center rounded-full text-center font-display text-[clamp(0.875rem,7cqw,1.125rem)] font-semibold text-on-primary"
              >
                <span className="absolute inset-0 -z-10 animate-breathe rounded-full bg-primary shadow-soft transition group-hover:bg-primary-strong" />
                <span aria-hidden="true" className="text-3xl">
                  📊
                </span>
                <br />
                {tr(showResultText)}
              </button>
            )
          }
        />
      </div>

      {hasChart && (
        <div className="mx-auto aspect-[320/120] w-full max-w-md laptop:self-end landscape-phone:hidden">
          {showsLive && <LiveChart points={points} unit={unit} kind={isLatency ? 'bars' : 'area'} />}
        </div>
      )}

      <div
        className={`mx-auto mt-breath grid min-h-11 w-full max-w-md grid-cols-[1fr_auto] items-center gap-x-4 landscape-phone:mt-0 landscape-phone:max-w-none ${hasChart ? 'laptop:self-start' : 'laptop:row-span-2'}`}
      >
        {/* The full bar also covers the column of the invisible button, or it would look unfinished. */}
        <div className={`col-start-1 row-start-1 ${finished ? 'col-end-3' : ''}`}>
          <div className="h-1.5 overflow-hidden rounded-full bg-line">
            <div
              className="h-full rounded-full bg-primary transition-[width] duration-500"
              style={{ width: `${((stepIndex + 1) / testSteps.length) * 100}%` }}
            />
          </div>
          <p role="status" className="mt-2 text-center text-sm font-semibold text-muted">
            {finished ? tr(finishedText) : isWaiting ? tr(waitingText) : stepText || t('wait')}
          </p>
        </div>
        <SecondaryButton
          className={`col-start-2 row-start-1 ${finished ? 'invisible' : 'active:opacity-50'}`}
          onClick={cancel}
          disabled={finished || isCancelled}
        >
          {t('cancel')}
        </SecondaryButton>
      </div>
    </div>
  )
}

function MetricTile({
  label,
  value,
  unit,
  tone,
  highlighted,
}: {
  label: string
  value?: number
  unit: 'ms' | 'Mbps'
  tone: string
  highlighted: boolean
}) {
  const { lang } = useI18n()
  // While download or upload is being measured, 0 is a live value. Afterwards, it means that nothing was measured.
  const isMissing = value === undefined || (value === 0 && unit === 'Mbps' && !highlighted)
  const text = isMissing ? '—' : formatFigure(value, unit === 'ms' ? 0 : undefined, lang)
  const dimmed = isMissing && !highlighted
  return (
    <div
      className={`rounded-2xl border-2 px-0.5 py-[calc(var(--spacing-breath)*0.75)] text-center transition ${highlighted ? `${tone} bg-soft` : 'border-transparent'} ${dimmed ? 'opacity-40' : ''}`}
    >
      <p className="text-sm font-semibold text-muted narrowest:text-xs">{label}</p>
      <p className="font-display text-2xl font-bold tabular-nums sm:text-3xl">{text}</p>
      <p className="text-xs text-muted">{unit}</p>
    </div>
  )
}
