import { Activity } from 'react'
import { readVerifiedAdmin } from '#admin/cache/verifiedAdmin.ts'
import { useAdminThemeState } from '#admin/settings/useAdminThemeState.ts'
import { AdminShell } from '#admin/shell/AdminShell.tsx'
import { AdminLoginPage } from './AdminLoginPage.tsx'
import { AdminNotFound } from './AdminNotFound.tsx'
import { useAdminAccess } from './adminRole.ts'
import { useAdminManifest } from './useAdminManifest.ts'

const ground = <div className="min-h-[60vh]" />

/** Whoever is about to see the panel waits in its own theme. */
function OwnGround() {
  useAdminThemeState()
  return ground
}

/** One and the same, so that it isn't drawn anew while nobody is signed in. */
const shell = <AdminShell />

/** The panel for administrators. To anybody else it is a page that does not exist. */
export function AdminPanel() {
  useAdminManifest()
  const { role, operator, isInterrupted } = useAdminAccess()
  if (role === 'loading') return readVerifiedAdmin() ? <OwnGround /> : ground
  if (role === 'none' && !isInterrupted) return <AdminNotFound />
  return (
    <>
      {isInterrupted && (
        <AdminLoginPage note="Sua sessão terminou. Entre de novo para continuar: o que você não salvou ainda está aqui." />
      )}
      {/* What was begun waits for its own operator. */}
      <Activity key={operator} mode={isInterrupted ? 'hidden' : 'visible'}>
        {shell}
      </Activity>
    </>
  )
}
