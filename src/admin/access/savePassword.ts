import { backend } from '#shell/backend.ts'
import { isNetworkError } from '#shell/network.ts'

export const minPasswordLength = 8

/** Resolves with undefined if the backend accepted the password, or else with a message that begins with `failure`. */
export async function savePassword(
  changes: { password: string; current_password?: string },
  failure: string,
): Promise<string | undefined> {
  try {
    const { auth } = await backend()
    const { error } = await auth.updateUser(changes)
    if (!error) return undefined
    // After a network error, suggest saving again. That also works if the first attempt has already changed the
    // password.
    return isNetworkError(error)
      ? `${failure} Sem resposta do servidor: talvez a senha nova já valha. Salve de novo para ter certeza.`
      : failure
  } catch {
    return failure
  }
}
