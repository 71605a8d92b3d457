import { localStore } from '#shell/storage.ts'

export interface VerifiedAdmin {
  uid: string
  /** When the role was last confirmed, as a Unix timestamp in milliseconds. */
  at: number
}

const verifiedKey = 'zorbo-adm-verified.v1'

/** Returns the administrator who was confirmed last on this device. */
export function readVerifiedAdmin(): VerifiedAdmin | undefined {
  const stored = localStore.readJson(verifiedKey) as Partial<VerifiedAdmin> | null
  if (typeof stored?.uid !== 'string') return undefined
  return { uid: stored.uid, at: Number(stored.at) || 0 }
}

export function writeVerifiedAdmin(admin: VerifiedAdmin): void {
  localStore.writeJson(verifiedKey, admin)
}

export function forgetVerifiedAdmin(): void {
  localStore.remove(verifiedKey)
}
