import { requestAdminRefresh } from '#admin/cache/refresh.ts'
import { formatSyncAge, useSyncStatus } from '#admin/cache/syncStatus.ts'
import { checkForUpdate } from '#shell/updates/updateEngine.ts'

/** How old the data is. On a narrow screen it warns while there is no network. */
export function SyncLine({ className }: { className: string }) {
  const { at, online } = useSyncStatus()
  const age = formatSyncAge(at)
  return (
    <p
      data-adm-sync=""
      data-offline={!online}
      className={`text-xs text-muted data-[offline=true]:text-rating-2 ${className}`}
    >
      {online ? age : `Sem internet · ${age.replace(/^Atualizado/, 'dados de')}`}
    </p>
  )
}

/** Reads everything anew that the panel shows, and looks for a newer panel. */
export function refreshAll(): void {
  requestAdminRefresh()
  void checkForUpdate({ save: true })
}
