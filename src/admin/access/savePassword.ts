import { backend } from '#shell/backend.ts'

export const minPasswordLength = 8

/** Answers whether the backend took it. */
export async function savePassword(changes: {
  password: string
  current_password?: string
}): Promise<boolean> {
  try {
    const { error } = await (await backend()).auth.updateUser(changes)
    return !error
  } catch {
    return false
  }
}
