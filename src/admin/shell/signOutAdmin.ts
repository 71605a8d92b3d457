import { clearAdminCache } from '#admin/cache/adminCache.ts'
import { endSession } from '#game/account/session/signedIn.ts'
import { backend } from '#shell/backend.ts'
import { reportSignOuts } from '#shell/signOuts.ts'

/** Removes the operator's data from this device, even without a network, and ends the session. */
export async function signOutAdmin(): Promise<void> {
  endSession()
  // The device remembers the sign-out until the backend has confirmed it, so there is no need to wait for it.
  void reportSignOuts()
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
