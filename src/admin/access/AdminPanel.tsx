import { useRouterState } from '@tanstack/react-router'
import { Activity } from 'react'
import { readVerifiedAdmin } from '#admin/cache/verifiedAdmin.ts'
import { useAdminThemeState } from '#admin/settings/useAdminThemeState.ts'
import { AdminShell } from '#admin/shell/AdminShell.tsx'
import { isAdminPath } from '#shell/paths.ts'
import { useObservable } from '#shell/useObservable.ts'
import { AdminLoginPage } from './AdminLoginPage.tsx'
import { AdminNotFound } from './AdminNotFound.tsx'
import { panelOwner, useAdminRole } from './adminRole.ts'
import { useAdminManifest } from './useAdminManifest.ts'

const emptyPage = <div className="min-h-[60vh]" />

/** An empty page in the panel's theme, for returning administrators while their role is checked. */
function EmptyThemedPage() {
  useAdminThemeState()
  return emptyPage
}

/** Created only once, so that React doesn't render the hidden panel again while nobody is signed in. */
const shell = <AdminShell />

/** The panel for administrators. Others see a 404 page, or a sign-in form if an operator's panel is open in this tab. */
export function AdminPanel() {
  useAdminManifest()
  const role = useAdminRole()
  const owner = useObservable(panelOwner)
  const path = useRouterState({ select: (state) => state.location.pathname })
  // After "Sair", the panel closes immediately, even if the home page takes long to load.
  if (owner && !isAdminPath(path)) return emptyPage
  if (!owner && role === 'none') return <AdminNotFound />
  return (
    <>
      {role === 'loading' && (readVerifiedAdmin() ? <EmptyThemedPage /> : emptyPage)}
      {role === 'none' && (
        <AdminLoginPage note="Sua sessão terminou. Entre de novo para continuar: o que você não salvou ainda está aqui." />
      )}
      {/* Unsaved work stays mounted, hidden, until the same operator signs in again. */}
      {owner && (
        <Activity key={owner} mode={role === 'admin' ? 'visible' : 'hidden'}>
          {shell}
        </Activity>
      )}
    </>
  )
}
