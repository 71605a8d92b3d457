import { Link } from '@tanstack/react-router'
import { useEffect, useState } from 'react'
import { type Consent, isConsentDecided, writeConsent } from '#shell/consent.ts'
import { useI18n } from '#shell/i18n.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { trilingual } from '#shell/languages.ts'
import { canUseLocalStore } from '#shell/storage.ts'

const name = trilingual('Preferências de cookies', 'Cookie preferences', 'Preferencias de cookies')

/** Asks once what may be stored beyond the necessary. */
export function CookieBanner() {
  const { t, tr } = useI18n()
  const [open, setOpen] = useState(false)
  useEffect(() => setOpen(canUseLocalStore() && !isConsentDecided()), [])
  if (!open) return null

  const choose = (consent: Consent) => () => {
    if (writeConsent(consent)) setOpen(false)
  }
  return (
    <div
      role="dialog"
      aria-label={tr(name)}
      // As low as it can be on a phone, where the page's main button stands right above it.
      className="fixed inset-x-2 bottom-2 z-50 mx-auto max-w-2xl rounded-2xl border bg-card p-3 shadow-[0_16px_50px_-12px_rgb(4_20_27/0.45)] lying:flex lying:max-w-4xl lying:items-center lying:gap-3 lying:p-2.5! sm:inset-x-3 sm:bottom-3 sm:rounded-3xl sm:p-5"
    >
      <p className="text-xs lying:text-xs! lying:leading-4! sm:text-[0.95rem] sm:leading-relaxed">
        {t('cookie.text')}{' '}
        <Link to="/cookies" className="font-semibold text-primary underline underline-offset-4">
          {t('cookie.more')}
        </Link>
      </p>
      <div className="mt-2 flex flex-wrap gap-1.5 max-sm:*:min-h-10 max-sm:*:grow max-sm:*:px-0.5 max-sm:*:text-[0.8125rem] narrowest:*:text-xs lying:mt-0! lying:shrink-0 lying:flex-nowrap lying:*:min-h-10 lying:*:px-2.5 lying:*:text-xs sm:mt-4 sm:gap-2">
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
