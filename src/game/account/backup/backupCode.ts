import { asRecord } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'

/** Excludes I, O, 0 and 1, which are easily confused. */
const alphabet = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'
const group = `[${alphabet}]{4}`
export const BACKUP_CODE_PATTERN = new RegExp(`^${group}-${group}-${group}$`)
const secretLength = 40
const identityKey = 'zorboclimb.backup-id.v1'

/** The maximum length of each stored string in a backup, in characters. */
export const maxBackupTextLength = 59_999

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
  const code = [randomText(4), randomText(4), randomText(4)].join('-')
  const identity = { code, secret: randomText(secretLength) }
  localStore.writeJson(identityKey, identity)
  return identity
}

/** Returns this device's code and secret, or null if it has none yet. */
export function knownBackupIdentity(): BackupIdentity | null {
  const { code, secret } = asRecord(localStore.readJson(identityKey))
  return typeof code === 'string' && typeof secret === 'string' && code && secret ? { code, secret } : null
}

/** Converts a typed code to its standard form, with capitals and hyphens. */
export function normalizeBackupCode(text: string): string {
  const letters = text
    .toUpperCase()
    .replace(/[^A-Z0-9]/g, '')
    .replace(/[I1]/g, 'L')
  return letters.length === 12 ? letters.replace(/(.{4})(.{4})/, '$1-$2-') : letters
}

function randomText(length: number): string {
  const bytes = crypto.getRandomValues(new Uint8Array(length))
  return Array.from(bytes, (byte) => alphabet[byte % alphabet.length]).join('')
}
