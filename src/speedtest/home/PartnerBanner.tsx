import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { recordSiteEvent } from '#shell/reporting/siteEvents.ts'
import { partnerUrl } from '#shell/settings.ts'

const promise = trilingual(
  'Sua dieta e seu personal no bolso.',
  'Your diet and personal trainer in your pocket.',
  'Tu dieta y tu entrenador en el bolsillo.',
)
const discover = trilingual('Conhecer', 'Discover', 'Conocer')
const campaign = 'utm_source=zorbotest&utm_medium=banner&utm_campaign=site_parceiro'
const [page = '', fragment = ''] = partnerUrl.split(/(?=#)/)
const link = `${page}${page.includes('?') ? '&' : '?'}${campaign}${fragment}`

export function PartnerBanner({ className = '' }: { className?: string }) {
  const { tr } = useI18n()
  return (
    <a
      href={link}
      target="_blank"
      rel="noopener"
      onClick={() => recordSiteEvent('velmora_click')}
      className={`flex items-center gap-3 rounded-2xl border bg-card p-3 text-left transition hover:border-primary ${className}`}
    >
      <img
        src="/partner-logo.png"
        alt="Velmora IA"
        width={36}
        height={36}
        loading="lazy"
        className="size-9 rounded-full"
      />
      <span className="min-w-0 flex-1">
        <span className="block font-semibold">Velmora IA</span>
        <span className="block text-sm text-muted">{tr(promise)}</span>
      </span>
      <span className="rounded-full bg-soft px-4 py-1.5 text-sm font-semibold text-primary">
        {tr(discover)}
      </span>
    </a>
  )
}
