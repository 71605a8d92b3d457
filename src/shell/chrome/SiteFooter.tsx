import { Link } from '@tanstack/react-router'
import { useI18n } from '#shell/i18n.tsx'
import { footerColumns } from './navigation.data.ts'
import { SiteLogo } from './SiteLogo.tsx'

export function SiteFooter() {
  const { t, tr } = useI18n()
  return (
    <footer className="mt-auto border-t bg-soft pb-(--banner-room)">
      <div className="mx-auto grid max-w-6xl grid-cols-2 gap-x-6 gap-y-10 gutter-5 py-12 sm:gutter-6 lg:grid-cols-[1.4fr_1fr_1fr_1fr]">
        <div className="col-span-2 lg:col-span-1">
          <SiteLogo />
          <p className="mt-3 text-muted">{t('slogan')}</p>
        </div>
        {footerColumns.map(({ heading, links }) => (
          // On phones and tablets, the last and longest list spans the full width, in two columns.
          <div key={heading.pt} className="last:col-span-2 lg:last:col-span-1">
            <h2 className="text-sm font-bold">{tr(heading)}</h2>
            <ul className={`mt-3 gap-x-6 ${links.length > 4 ? 'columns-2 lg:columns-1' : ''}`}>
              {links.map(({ to, label }) => (
                <li key={to}>
                  <Link to={to} className="inline-block py-1 text-muted transition hover:text-primary">
                    {tr(label)}
                  </Link>
                </li>
              ))}
            </ul>
          </div>
        ))}
      </div>
    </footer>
  )
}
