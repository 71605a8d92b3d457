/*
 * Draws the frame of a ping-based test and leaves the measuring to its caller. The caller hands
 * over the object it got from usePingRun, and the state in it decides what the card shows:
 * progress and a cancel button during a run, otherwise the options, the start button and messages
 * about the last run. A finished result goes into a live region below the card. The smaller
 * components are building blocks for the progress and result slots.
 */
import { type ReactNode, useRef } from 'react'
import { waitingText } from '#engine/turn.ts'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { Card } from '#shell/kit/Card.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { PrimaryButton, SecondaryButton } from '#shell/kit/PillButtons.tsx'
import { Sparkline } from '#shell/kit/Sparkline.tsx'
import { usePanelFocus } from '#shell/kit/stages.ts'
import type { LocalizedString } from '#shell/languages.ts'
import { useOutcomeInView } from './useOutcomeInView.ts'
import type { usePingRun } from './usePingRun.ts'

/** The layout that the ping, packet-loss and stability tests share: a header, and a card that runs the test. */
export function PingToolLayout({
  eyebrow,
  title,
  intro,
  pings: { state, isWaiting, errorTexts, cancel },
  progress,
  options,
  startLabel,
  onStart,
  afterCancel,
  result,
}: {
  eyebrow: LocalizedString
  title: LocalizedString
  intro: LocalizedString
  /**
   * Must be the same object whose live samples and result the caller reads, not a second call of
   * the hook, or the card would follow a different run from the one being charted.
   */
  pings: ReturnType<typeof usePingRun>
  /** Shown while the test runs. */
  progress: ReactNode
  /** Options that can be chosen before the test starts. */
  options?: ReactNode
  startLabel: LocalizedString
  /**
   * Can't be called from this card during a run, because the start button is only rendered when
   * the state isn't 'running'.
   */
  onStart: () => void
  /**
   * If left out, a cancelled run goes back to the start button without a message.
   */
  afterCancel?: LocalizedString
  /**
   * Ignored until the state is 'done', so callers may pass an empty value before then.
   */
  result: ReactNode
}) {
  const { tr } = useI18n()
  const panel = usePanelFocus(state)
  const outcome = useRef<HTMLDivElement>(null)
  // Picks the result once the run is done and the card in the other states. This is a function
  // because both refs are still null during the first render and are only filled once React has
  // mounted the elements.
  const tool = useOutcomeInView(state, () => (state === 'done' ? outcome : panel).current)
  return (
    <>
      <PageHeader eyebrow={tr(eyebrow)} title={tr(title)}>
        <p>{tr(intro)}</p>
      </PageHeader>
      <PageSection>
        <div ref={tool}>
          <Card
            ref={panel}
            tabIndex={-1}
            role="group"
            aria-label={tr(eyebrow)}
            className="scroll-mb-3 px-breath! py-[max(0.5rem,var(--spacing-breath))]! text-center outline-none"
          >
            {state === 'running' ? (
              <>
                {isWaiting ? <p role="status">{tr(waitingText)}</p> : progress}
                <SecondaryButton className="mt-5" onClick={cancel}>
                  <LocalizedText pt="Cancelar" en="Cancel" es="Cancelar" />
                </SecondaryButton>
              </>
            ) : (
              <>
                <div className="flex flex-wrap items-center justify-center gap-x-5 gap-y-3">
                  {options}
                  <PrimaryButton data-next-focus className="landscape-phone:min-h-11" onClick={onStart}>
                    {tr(startLabel)}
                  </PrimaryButton>
                </div>
                {state === 'cancelled' && afterCancel && (
                  <p role="status" className="mt-4 text-muted">
                    {tr(afterCancel)}
                  </p>
                )}
                {errorTexts && (
                  <p role="alert" className="mt-4 animate-appear font-semibold text-rating-1">
                    {tr(errorTexts)}
                  </p>
                )}
              </>
            )}
          </Card>
          {/* Always rendered, because screen readers may miss a live region that appears with its text. */}
          <div ref={outcome} aria-live="polite" aria-atomic="true" className="scroll-my-4 not-empty:mt-6">
            {state === 'done' && result}
          </div>
        </div>
      </PageSection>
    </>
  )
}

/** Shows a run's progress. Screen readers only announce the percentage from time to time, not after every ping. */
export function RunProgress({
  label,
  count,
  share,
}: {
  label: LocalizedString
  count: string
  /**
   * A fraction from 0 to 1. Callers must cap it, since nothing here does: 1.2 would give a bar
   * 120% wide.
   */
  share: number
}) {
  const name = useI18n().tr(label)
  // Rounded once for both the bar and the announced value, so that they agree: 0.254 becomes 25
  // and a width of 25%.
  const percent = Math.round(share * 100)
  return (
    <>
      <p className="font-semibold tabular-nums">
        {name}… {count}
      </p>
      <div
        role="progressbar"
        aria-label={name}
        aria-valuenow={percent}
        className="mx-auto mt-3 h-1.5 max-w-md overflow-hidden rounded-full bg-line"
      >
        <div
          className="h-full rounded-full bg-primary transition-[width] duration-300"
          style={{ width: `${percent}%` }}
        />
      </div>
    </>
  )
}

/** A chart of the latencies. Its space is reserved from the start, so that nothing moves when the line appears. */
export function LiveSparkline({ data, label }: { data: readonly number[]; label: LocalizedString }) {
  const { tr } = useI18n()
  // One sample can't make a line, so the box stays empty until the second one arrives.
  return (
    <div className="mt-5 min-h-23">
      {data.length > 1 && <Sparkline data={data} label={tr(label)} unit="ms" color="var(--latency)" />}
    </div>
  )
}

export function Verdict({ children }: { children: ReactNode }) {
  return <p className="mb-5 text-center font-display text-2xl font-semibold text-balance">{children}</p>
}
