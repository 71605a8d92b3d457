import type { RefObject } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import type { TestView } from './testController.ts'

/**
 * Explains why the last test has no result. For 8 seconds, it stays in view even for visitors who are playing further
 * down, but never covers the focused button below it.
 */
export function TestOutcome({ view, place }: { view: TestView; place: RefObject<HTMLDivElement | null> }) {
  const { t, tr } = useI18n()
  if (view.state !== 'cancelled' && view.state !== 'error') return null
  const isError = view.state === 'error'
  return (
    <div
      ref={place}
      role={isError ? 'alert' : 'status'}
      className={`sticky has-[+:focus-visible]:static top-20 landscape-phone:top-2 z-37 mx-auto w-fit max-w-md scroll-mb-4 animate-scroll-off rounded-2xl bg-card px-4 py-1 text-sm font-semibold text-balance sm:text-base ${isError ? 'border border-rating-1 text-rating-1' : 'text-muted'}`}
    >
      {isError ? view.errorText && tr(view.errorText) : t('cancelled')}
    </div>
  )
}
