import { formatPlayerId, unknownDevice } from '#game/model/playerIds.ts'
import { localStore } from '#shell/storage.ts'
import { randomUuid } from '#shell/uuid.ts'
import { userIdEvenOffline } from './session/signedIn.ts'

const deviceKey = 'zorboclimb.device-id'

/** Returns this device's random id, created on first use. */
export function getDeviceId(): string {
  const known = localStore.read(deviceKey)
  if (known) return known
  const id = randomUuid()
  return localStore.write(deviceKey, id) ? id : unknownDevice
}

/** Resolves with the short id of the signed-in player's account, or of this device if nobody is signed in. */
export async function getPlayerId(): Promise<string> {
  const account = await userIdEvenOffline()
  return account ? formatPlayerId(account, 'G') : formatPlayerId(getDeviceId(), 'D')
}
