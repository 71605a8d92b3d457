import { clearAdminCache } from '#admin/cache/adminCache.ts'
import { endSession } from '#game/account/session/signedIn.ts'
import { backend } from '#shell/backend.ts'
import { reportSignOut } from '#shell/signOuts.ts'

/** Removes the operator's data from this device, even without a network, and ends the session. */
export async function signOutAdmin(): Promise<void> {
  const session = endSession()
  if (session) {
    // The device remembers the sign-out until the backend has confirmed it, so there is no need to wait for it.
    void reportSignOut(session.access_token)
  } else {
    // If the browser refused to store the session, only this page's backend client has it.
    void backend()
      .then(({ auth }) => auth.signOut({ scope: 'local' }))
      .catch(() => {})
  }
  await clearAdminCache()
}
