import { clearAdminCache } from '#admin/cache/adminCache.ts'
import { endSession } from '#game/account/session/signedIn.ts'
import { backend } from '#shell/backend.ts'
import { reportSignOuts } from '#shell/signOuts.ts'

/** Removes the operator's data from this device, even without a network, and ends the session. */
export async function signOutAdmin(): Promise<void> {
  // If the browser refused to store the session, only this page's backend client has it.
  if (!endSession()) {
    void backend()
      .then(({ auth }) => auth.signOut({ scope: 'local' }))
      .catch(() => {})
  }
  // The device remembers the sign-out until the backend has confirmed it, so there is no need to wait for it.
  void reportSignOuts()
  await clearAdminCache()
}
