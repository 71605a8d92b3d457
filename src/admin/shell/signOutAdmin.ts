import { clearAdminCache } from '#admin/cache/adminCache.ts'
import { dropKeptSession } from '#game/account/session/signedIn.ts'
import { backend, backendSessionKey } from '#shell/backend.ts'
import { endSession } from '#shell/signOuts.ts'
import { localStore } from '#shell/storage.ts'

/** Removes the operator's data from this device, even without a network, and ends the session. */
export async function signOutAdmin(): Promise<void> {
  const key = backendSessionKey()
  const session = localStore.readJson(key) as { access_token?: unknown } | null
  localStore.remove(key)
  dropKeptSession()
  // `endSession` stores the sign-out until the backend has confirmed it, so there is no need to wait for it.
  if (typeof session?.access_token === 'string') void endSession(session.access_token)
  await clearAdminCache()
}

/** Dispatched on the window when the operator signs out in this tab, not in another one. */
export const signedOutEvent = 'zorbo-adm-left'

/** Announces a sign-out, so that this tab and others close the panel. */
export async function announceSignOut(): Promise<void> {
  window.dispatchEvent(new Event(signedOutEvent))
  try {
    const { auth } = await backend()
    await auth.signOut({ scope: 'local' })
  } catch {
    // Ignored: if the backend client couldn't be loaded, nothing in this tab is waiting for its sign-out event.
  }
}
