import { Link } from '@tanstack/react-router'
import { useEffect, useState } from 'react'
import { type Consent, isConsentDecided, writeConsent } from '#shell/consent.ts'
import { useI18n } from '#shell/i18n.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { focusHeading } from '#shell/kit/focusHeading.ts'
import { trilingual } from '#shell/languages.ts'
import { canUseLocalStore } from '#shell/storage.ts'

/** The total space above and below the banner. */
const gapPx = 20
/** How long the banner lets presses through when it opens. */
const waitMs = 400

const name = trilingual('Preferências de cookies', 'Cookie preferences', 'Preferencias de cookies')

/**
 * Asks once for consent to optional storage. The banner must never cover a page's main button or a message, so it
 * stands beside the text column if there is room. Otherwise it is at the bottom, and the page scrolls elements into
 * view above it.
 */
export function CookieBanner() {
  const { t, tr } = useI18n()
  const [open, setOpen] = useState(false)
  useEffect(() => setOpen(canUseLocalStore() && !isConsentDecided()), [])
  if (!open) return null

  const choose = (consent: Consent) => () => {
    if (!writeConsent(consent)) return
    setOpen(false)
    focusHeading()
  }
  return (
    <div
      role="dialog"
      aria-label={tr(name)}
      ref={prepareBanner}
      className="fixed inset-x-[max(0.5rem,env(safe-area-inset-left))] bottom-2 z-50 mx-auto flex max-w-4xl flex-wrap items-center gap-x-3 gap-y-2 rounded-2xl border bg-card p-2.5 shadow-[0_16px_50px_-12px_rgb(4_20_27/0.45)] beside:right-4 beside:bottom-3 beside:left-auto beside:w-[calc(50vw-24.5rem)] beside:max-w-80 beside:p-4 print:hidden"
    >
      <p className="flex-999 basis-48 text-xs md:text-sm short:text-xs">
        {t('cookie.text')}{' '}
        <Link to="/cookies" className="font-semibold text-primary underline underline-offset-4">
          {t('cookie.more')}
        </Link>
      </p>
      <div className="flex grow flex-wrap gap-1.5 *:min-h-10 *:grow text-[clamp(0.75rem,3.6vw,0.8125rem)] *:px-0.5 sm:*:px-2.5 [@media(width>=30rem)_and_(height>=30rem)]:*:px-2.5 md:text-sm short:text-xs beside:flex-col">
        <Button onClick={choose({ analytics: true, ads: true })}>{t('cookie.all')}</Button>
        <Button variant="outline" onClick={choose({ analytics: true, ads: false })}>
          {t('cookie.analytics')}
        </Button>
        <Button variant="outline" onClick={choose({ analytics: false, ads: false })}>
          {t('cookie.needed')}
        </Button>
      </div>
    </div>
  )
}

/**
 * Lets presses through when the banner opens, and sets `--banner-room` to the height that it takes up at the bottom of
 * the page. Used as a ref.
 */
function prepareBanner(banner: HTMLDivElement) {
  // Slow phones handle touches late while the page loads. One made before the banner opened must not decide about
  // cookies.
  banner.animate({ pointerEvents: ['none', 'none'] }, waitMs)
  const { style } = document.documentElement
  const observer = new ResizeObserver(() => {
    style.setProperty('--banner-room', `${banner.offsetHeight + gapPx}px`)
  })
  observer.observe(banner)
  return () => {
    observer.disconnect()
    style.removeProperty('--banner-room')
  }
}
