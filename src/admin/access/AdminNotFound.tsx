import { Link, Navigate } from '@tanstack/react-router'
import { secondaryPill } from '#shell/kit/PillButtons.tsx'
import { adminHost } from '#shell/settings.ts'

/**
 * The page for visitors without the administrator role. On the panel's host name, they go to the login page instead.
 */
export function AdminNotFound() {
  if (location.hostname.toLowerCase() === adminHost) return <Navigate to="/adm/entrar" replace />
  return (
    <div className="mx-auto grid min-h-[70vh] max-w-md content-center justify-items-center px-5 py-16 text-center">
      <p className="font-display text-6xl font-semibold text-primary">404</p>
      <h1 className="mt-3 text-2xl">Página não encontrada</h1>
      <p className="mt-2 text-muted">Essa página não existe ou foi movida.</p>
      <Link to="/" className={`mt-6 ${secondaryPill}`}>
        Voltar ao início
      </Link>
    </div>
  )
}
