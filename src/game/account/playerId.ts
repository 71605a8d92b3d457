import { localStore } from '#shell/storage.ts'
import { randomUuid } from '#shell/uuid.ts'
import { currentUserId } from './session/signedIn.ts'

const deviceKey = 'zorboclimb.device-id'
const unknownDevice = '00000000-0000-0000-0000-000000000000'

/** Returns this device's random id, created on first use. */
export function getDeviceId(): string {
  const known = localStore.read(deviceKey)
  if (known) return known
  const id = randomUuid()
  return localStore.write(deviceKey, id) ? id : unknownDevice
}

/** Resolves with the short id that players and operators see: `G-…` for a signed-in player, `D-…` for a device. */
export async function getPlayerId(): Promise<string> {
  const account = await currentUserId()
  return account ? formatPlayerId(account, 'G') : formatPlayerId(getDeviceId(), 'D')
}

export function formatPlayerId(id: string, prefix: string): string {
  const letters = id.replaceAll('-', '').slice(0, 8).toUpperCase()
  return `${prefix}-${letters.slice(0, 4)}-${letters.slice(4)}`
}
