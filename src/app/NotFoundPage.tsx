import { Link } from '@tanstack/react-router'
import { useI18n } from '#shell/i18n.tsx'
import { primaryPill } from '#shell/kit/PillButtons.tsx'
import { trilingual } from '#shell/languages.ts'

const heading = trilingual('Página não encontrada', 'Page not found', 'Página no encontrada')
const explanation = trilingual(
  'Essa página não existe ou foi movida.',
  "This page doesn't exist or has moved.",
  'Esta página no existe o fue movida.',
)
const homeLabel = trilingual('Voltar ao início', 'Back to home', 'Volver al inicio')

export function NotFoundPage() {
  const { tr } = useI18n()
  return (
    <div className="mx-auto flex max-w-md flex-col items-center gutter-5 py-20 text-center sm:py-28">
      <p className="font-display text-8xl font-bold text-primary">404</p>
      <h1 className="mt-4 text-2xl">{tr(heading)}</h1>
      <p className="mt-2 text-muted">{tr(explanation)}</p>
      <Link to="/" className={`mt-8 ${primaryPill}`}>
        {tr(homeLabel)}
      </Link>
    </div>
  )
}
