import { clearAdminCache } from '#admin/cache/adminCache.ts'
import { dropKeptSession } from '#game/account/session/signedIn.ts'
import { backend, backendSessionKey } from '#shell/backend.ts'
import { endSession } from '#shell/signOuts.ts'
import { localStore } from '#shell/storage.ts'

/** Leaves nothing of the operator on this device, whatever the network does, and ends this device's session. */
export async function signOutAdmin(): Promise<void> {
  const key = backendSessionKey()
  const session = localStore.readJson(key) as { access_token?: unknown } | null
  localStore.remove(key)
  dropKeptSession()
  const ended = typeof session?.access_token === 'string' ? endSession(session.access_token) : null
  await clearAdminCache()
  await ended
}

/** Sent on the window when the operator has signed out here, rather than somewhere else. */
export const signedOutEvent = 'zorbo-adm-left'

/** Tells whatever still shows the panel, in this tab and others, that nobody is signed in any more. */
export async function announceSignOut(): Promise<void> {
  window.dispatchEvent(new Event(signedOutEvent))
  try {
    const { auth } = await backend()
    await auth.signOut({ scope: 'local' })
  } catch {
    // Without the client's code nobody here listens to it either.
  }
}
