import { backend, createTemporaryClient } from '#shell/backend.ts'
import { isNetworkError } from '#shell/network.ts'
import type { ArrivedSession } from '#shell/signInReturn.ts'

export const minPasswordLength = 8

interface Changes {
  password: string
  current_password?: string
}

/**
 * Changes the password of the signed-in account, or of the account that a recovery link is for. Resolves with undefined
 * if the backend accepted the password, or else with a message that begins with `failure`.
 */
export async function savePassword(
  changes: Changes,
  failure: string,
  link?: ArrivedSession,
): Promise<string | undefined> {
  try {
    const { auth } = await backend()
    const { error } = await (link ? saveAndSignIn(changes, link) : auth.updateUser(changes))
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

/** Signs in with the link's session only once the password is saved. Until then, this device's user stays signed in. */
async function saveAndSignIn(changes: Changes, link: ArrivedSession): Promise<{ error: unknown }> {
  const { auth } = await createTemporaryClient()
  const opened = await auth.setSession(link)
  const saved = opened.error ? opened : await auth.updateUser(changes)
  return saved.error ? saved : (await backend()).auth.setSession(link)
}
