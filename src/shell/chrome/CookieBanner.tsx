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
      className="fixed inset-x-3 bottom-3 z-40 mx-auto max-w-2xl rounded-3xl border bg-card p-5 shadow-[0_16px_50px_-12px_rgb(4_20_27/0.45)]"
    >
      <p className="text-[0.95rem] leading-relaxed">
        {t('cookie.text')}{' '}
        <Link to="/cookies" className="font-semibold text-primary underline underline-offset-4">
          {t('cookie.more')}
        </Link>
      </p>
      <div className="mt-4 flex flex-wrap gap-2">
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
