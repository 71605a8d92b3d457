import { backend } from '#shell/backend.ts'
import { withTimeout } from '#shell/network.ts'

export const minPasswordLength = 8
/** Long, because the host checks only a few passwords at a time. */
export const passwordTimeoutMs = 20_000

/** Resolves with whether the backend accepted the password. */
export async function savePassword(changes: {
  password: string
  current_password?: string
}): Promise<boolean> {
  try {
    const { auth } = await backend()
    const { error } = await withTimeout(auth.updateUser(changes), passwordTimeoutMs)
    return !error
  } catch {
    return false
  }
}
