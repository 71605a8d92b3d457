import type { RefObject } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import type { TestView } from './testController.ts'

/**
 * Explains why the last test has no result. The message is sticky for 8 seconds, so that visitors who are playing
 * further down see it. When a game opens, the page scrolls so that the message is above the game and doesn't cover it.
 */
export function UnfinishedTestMessage({
  view,
  place,
}: {
  view: TestView
  place: RefObject<HTMLDivElement | null>
}) {
  const { t, tr } = useI18n()
  if (view.state !== 'cancelled' && view.state !== 'error') return null
  const isError = view.state === 'error'
  return (
    <div
      ref={place}
      role={isError ? 'alert' : 'status'}
      className={`sticky top-20 landscape-phone:top-2 z-37 mx-auto w-fit max-w-md scroll-mt-16 landscape-phone:scroll-mt-0 scroll-mb-4 animate-scroll-off rounded-2xl bg-card px-4 py-1 text-sm font-semibold text-balance sm:text-base ${isError ? 'border border-rating-1 text-rating-1' : 'text-muted'}`}
    >
      {isError ? view.errorText && tr(view.errorText) : t('cancelled')}
    </div>
  )
}
