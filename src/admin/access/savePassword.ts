import type { SessionTokens } from '#game/account/session/androidApp.ts'
import { backend, createTemporaryClient } from '#shell/backend.ts'
import { isNetworkError } from '#shell/network.ts'

export const minPasswordLength = 8

/**
 * Changes the password of the signed-in account, or of a recovery link's account, and then signs in there. Resolves with
 * undefined if the backend accepted the password, or else with a message that begins with `failure`.
 */
export async function savePassword(
  changes: { password: string; current_password?: string },
  failure: string,
  link?: SessionTokens,
): Promise<string | undefined> {
  try {
    const { auth } = await backend()
    const session = link ?? (await auth.getSession()).data.session
    if (!session) return failure
    const saved = await changePassword(changes, session)
    const { error } = link && !saved.error ? await auth.setSession(link) : saved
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

/**
 * Uses a separate client, because the main one would store the session: a link's even if the change fails, and the
 * operator's even if they have signed out in the meantime.
 */
async function changePassword(changes: object, session: SessionTokens): Promise<{ error: unknown }> {
  const { auth } = await createTemporaryClient()
  const { error } = await auth.setSession(session)
  return error ? { error } : auth.updateUser(changes)
}
