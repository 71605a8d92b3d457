import { useEffect, useState } from 'react'
import { onWindow } from '#shell/onWindow.ts'
import { lastAdminSync } from './adminCache.ts'

interface SyncStatus {
  /** When data was last fetched from the network, as a Unix timestamp in milliseconds. */
  at: number | null
  online: boolean
}

const updateIntervalMs = 30_000

export function useSyncStatus(): SyncStatus {
  const [status, setStatus] = useState<SyncStatus>({ at: null, online: true })
  useEffect(() => {
    const update = () => setStatus({ at: lastAdminSync() ?? null, online: navigator.onLine !== false })
    update()
    const timer = setInterval(update, updateIntervalMs)
    const stopListening = onWindow(['zorbo-adm-sync', 'online', 'offline'], update)
    return () => {
      clearInterval(timer)
      stopListening()
    }
  }, [])
  return status
}

const time = new Intl.DateTimeFormat('pt-BR', { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' })
const day = new Intl.DateTimeFormat('pt-BR', { day: '2-digit', month: '2-digit' })

export function formatSyncAge(at: number | null, now = Date.now()): string {
  if (!at) return 'Ainda não sincronizado'
  const minutes = Math.floor((now - at) / 60_000)
  if (minutes < 1) return 'Atualizado agora'
  if (minutes < 60) return `Atualizado há ${minutes} min`
  const isToday = new Date(at).toDateString() === new Date(now).toDateString()
  return isToday
    ? `Atualizado hoje às ${time.format(at)}`
    : `Atualizado ${day.format(at)} às ${time.format(at)}`
}
