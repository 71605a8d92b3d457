import { withLock } from './locks.ts'
import { backendKey, backendUrl } from './settings.ts'
import { localStore } from './storage.ts'
import { whenNoTestRuns } from './testRunning.ts'

/** Local storage key for the access tokens of sessions that ended on this device, but not yet at the backend. */
const pendingKey = 'zq:sign-outs'
const requestTimeoutMs = 8_000
/** The lock for signing the player out, or removing their progress after a session has ended elsewhere. */
export const signOutLock = 'zorboclimb-sign-out'

/** Lists a session as ended on this device, until the backend has confirmed it. */
export function storeSignOut(accessToken: string): void {
  localStore.writeJson(pendingKey, [...pendingSignOuts(), accessToken])
}

/** Reports unconfirmed sign-outs to the backend, now and whenever the network returns. */
export function reportSignOutsWhenOnline(): void {
  void reportSignOuts()
  window.addEventListener('online', reportSignOuts)
}

/** Never rejects. */
export async function reportSignOuts(): Promise<void> {
  if (pendingSignOuts().length === 0) return
  await whenNoTestRuns()
  // Wait for a tab that is signing out, because it still sends the last changes with its session. The lock request
  // fails if this page enters the back/forward cache.
  await withLock(signOutLock, () => {}).catch(() => {})
  for (const token of pendingSignOuts()) await reportSignOut(token)
}

/** Ends a session at the backend. If that fails, `reportSignOuts` tries again later. Never rejects. */
export async function reportSignOut(accessToken: string): Promise<void> {
  try {
    const { status } = await fetch(`${backendUrl}/auth/v1/logout?scope=local`, {
      method: 'POST',
      headers: { apikey: backendKey, Authorization: `Bearer ${accessToken}` },
      signal: AbortSignal.timeout(requestTimeoutMs),
      // Let the request outlive the tab, which many people close right after signing out.
      keepalive: true,
    })
    // Keep the token after a temporary error, to try again later. Any other error means that the session has already
    // ended.
    if (status >= 500 || status === 429) return
    const others = pendingSignOuts().filter((token) => token !== accessToken)
    if (others.length > 0) localStore.writeJson(pendingKey, others)
    else localStore.remove(pendingKey)
  } catch {
    // Offline: the next `online` event tries again.
  }
}

/** Returns whether a session has ended on this device, but the backend hasn't confirmed it yet. */
export function isSignOutPending(accessToken: string): boolean {
  return pendingSignOuts().includes(accessToken)
}

function pendingSignOuts(): string[] {
  const tokens = localStore.readJson(pendingKey)
  return Array.isArray(tokens) ? tokens.filter((token) => typeof token === 'string') : []
}
