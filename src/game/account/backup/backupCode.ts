import { asRecord } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'

/** Without I, O, 0 and 1, which are read as one another. */
const alphabet = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'
const group = `[${alphabet}]{4}`
export const BACKUP_CODE_PATTERN = new RegExp(`^${group}-${group}-${group}$`)
const secretLength = 40
const identityKey = 'zorboclimb.backup-id.v1'

/** The longest text of one key that a backup carries, in characters. */
export const maxBackupTextLength = 59_999

export interface BackupIdentity {
  /** Opens the device's backup anywhere. */
  code: string
  /** Proves that a later copy comes from this device. */
  secret: string
}

/** This device's own, made on first use. */
export function getBackupIdentity(): BackupIdentity {
  const known = knownBackupIdentity()
  if (known) return known
  const code = [randomText(4), randomText(4), randomText(4)].join('-')
  const identity = { code, secret: randomText(secretLength) }
  localStore.writeJson(identityKey, identity)
  return identity
}

/** Null as long as the device has never saved a backup. */
export function knownBackupIdentity(): BackupIdentity | null {
  const { code, secret } = asRecord(localStore.readJson(identityKey))
  return typeof code === 'string' && typeof secret === 'string' && code && secret ? { code, secret } : null
}

/** A code as people type it, in the form in which it is known. */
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
