import { backend } from '#shell/backend.ts'
import { withTimeout } from '#shell/network.ts'

export const shortestPassword = 8
/** The host checks few passwords at a time, so a busy one takes a while. */
export const longestPasswordCallMs = 20_000

/** Answers whether the backend took it. */
export async function savePassword(changes: {
  password: string
  current_password?: string
}): Promise<boolean> {
  try {
    const { auth } = await backend()
    const { error } = await withTimeout(auth.updateUser(changes), longestPasswordCallMs)
    return !error
  } catch {
    return false
  }
}
