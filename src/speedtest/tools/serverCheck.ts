import { pause } from '#engine/request.ts'
import { doesSiteRespond, probeServers, type ServerProbe } from '#engine/servers.ts'
import { takeTurn } from '#engine/turn.ts'
import { isOffline } from '#shell/network.ts'
import { onlineCheckIntervalMs, type WaitReason } from './waitReason.ts'

export interface ServerCheck {
  rows: readonly ServerProbe[]
  isChecking: boolean
  waitReason?: WaitReason
}

/**
 * Waits until no other tab is measuring, then checks every server. If none responds, checks again once the site can be
 * reached.
 */
export async function checkServers(
  signal: AbortSignal,
  show: (change: Partial<ServerCheck>) => void,
): Promise<void> {
  while (!signal.aborted) {
    const endTurn = await takeTurn(signal, () => show({ waitReason: 'othersTurn' })).catch(() => undefined)
    show({ waitReason: undefined })
    const rows = await probeServers(signal)
    endTurn?.()
    if (signal.aborted) return
    const isSilent = rows.every(({ latency }) => latency === null)
    // If the device is offline, missing responses say nothing about the servers, so they aren't shown.
    if (!isSilent || !isOffline()) show({ rows, isChecking: false })
    if (!isSilent) return
    show({ waitReason: 'offline' })
    do await pause(onlineCheckIntervalMs, signal)
    while (!signal.aborted && !(await doesSiteRespond(signal)))
  }
}
