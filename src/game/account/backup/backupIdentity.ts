import { asRecord } from '#game/model/rawData.ts'
import { randomBackupText } from '#game/model/requests/backupCode.ts'
import { localStore } from '#shell/storage.ts'

const secretLength = 40
const identityKey = 'zorboclimb.backup-id.v1'

export interface BackupIdentity {
  /** Restores this device's backup on any device. */
  code: string
  /** Proves that a later backup comes from the same device. */
  secret: string
}

/** Returns this device's code and secret, created on first use. */
export function getBackupIdentity(): BackupIdentity {
  const known = knownBackupIdentity()
  if (known) return known
  const code = [randomBackupText(4), randomBackupText(4), randomBackupText(4)].join('-')
  const identity = { code, secret: randomBackupText(secretLength) }
  localStore.writeJson(identityKey, identity)
  return identity
}

/** Returns this device's code and secret, or null if it has none yet. */
export function knownBackupIdentity(): BackupIdentity | null {
  const { code, secret } = asRecord(localStore.readJson(identityKey))
  return typeof code === 'string' && typeof secret === 'string' && code && secret ? { code, secret } : null
}
