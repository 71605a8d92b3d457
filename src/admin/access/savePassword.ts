import { backend } from '#shell/backend.ts'

export const minPasswordLength = 8

/** Resolves with whether the backend accepted the password. */
export async function savePassword(changes: {
  password: string
  current_password?: string
}): Promise<boolean> {
  try {
    const { auth } = await backend()
    const { error } = await auth.updateUser(changes)
    return !error
  } catch {
    return false
  }
}
