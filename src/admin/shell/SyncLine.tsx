import { requestAdminRefresh } from '#admin/cache/refresh.ts'
import { formatSyncAge, useSyncStatus } from '#admin/cache/syncStatus.ts'
import { checkForUpdate } from '#shell/updates/updateEngine.ts'

/** Shows how old the data is, and whether there is a network. */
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

/** Reloads all data that the panel shows, and checks for a newer version of the panel. */
export function refreshAll(): void {
  requestAdminRefresh()
  void checkForUpdate({ save: true })
}
