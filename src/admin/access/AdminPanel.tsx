import { AdminShell } from '#admin/shell/AdminShell.tsx'
import { AdminNotFound } from './AdminNotFound.tsx'
import { useAdminRole } from './adminRole.ts'
import { useAdminManifest } from './useAdminManifest.ts'

/** The panel for administrators. To anybody else it is a page that does not exist. */
export function AdminPanel() {
  useAdminManifest()
  const role = useAdminRole()
  if (role === 'loading') return <div className="min-h-[60vh]" />
  return role === 'admin' ? <AdminShell /> : <AdminNotFound />
}
