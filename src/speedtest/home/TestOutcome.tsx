import { useEffect, useRef } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import { scrollToElement } from '#shell/kit/scrollToElement.ts'
import type { TestView } from './testController.ts'

/** Outcomes that have already been scrolled into view. */
const seen = new WeakSet<TestView>()

/**
 * Says why the last test has no result, and scrolls into view, unless the visitor has scrolled past the speed test.
 * Beside a game, it does so only once.
 */
export function TestOutcome({ view, besideGame }: { view: TestView; besideGame: boolean }) {
  const { t, tr } = useI18n()
  const line = useRef<HTMLParagraphElement>(null)
  useEffect(() => {
    if (besideGame && seen.has(view)) return
    seen.add(view)
    if (line.current && line.current.closest('section')!.getBoundingClientRect().bottom < 0) return
    // Waits until a game below has opened or moved. In the same frame, `keepInPlace` would undo this scroll.
    const scroll = () => setTimeout(() => scrollToElement(line.current))
    requestAnimationFrame(() => requestAnimationFrame(scroll))
  }, [view, besideGame])

  if (view.state === 'cancelled')
    return (
      <p ref={line} role="status" className="scroll-mb-4 font-semibold text-muted">
        {t('cancelled')}
      </p>
    )
  if (view.state === 'error')
    return (
      <p
        ref={line}
        role="alert"
        className="mx-auto scroll-mb-4 landscape-phone:scroll-mb-1 max-w-md rounded-2xl border border-rating-1 bg-card p-4 landscape-phone:p-2 font-semibold text-rating-1"
      >
        {view.errorText && tr(view.errorText)}
      </p>
    )
  return null
}
