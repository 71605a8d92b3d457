import { useEffect, useState } from 'react'
import { clearAdminCache, rememberVerifiedAdmin } from '#admin/cache/adminCache.ts'
import { readVerifiedAdmin } from '#admin/cache/verifiedAdmin.ts'
import { signedOutEvent } from '#admin/shell/signOutAdmin.ts'
import { storedUserId } from '#game/account/session/signedIn.ts'
import { accessTokenRejectedEvent, backend, backendSessionKey } from '#shell/backend.ts'
import { isNetworkError, withTimeout } from '#shell/network.ts'
import { localStore } from '#shell/storage.ts'

export type AdminRoleState = 'loading' | 'admin' | 'none'

/**
 * Returns whether the visitor is an administrator. Without a network, the last confirmed administrator still counts
 * as one.
 */
export function useAdminRole(): AdminRoleState {
  const { role } = useAdminAccess()
  return role
}

interface AdminAccess {
  role: AdminRoleState
  /** The operator whose panel is open, or was open until the session ended. */
  operator?: string
  /** Whether the session ended without a sign-out in this tab. The operator can continue after signing in again. */
  isInterrupted: boolean
}

export function useAdminAccess(): AdminAccess {
  const [access, setAccess] = useState<AdminAccess>({ role: 'loading', isInterrupted: false })
  useEffect(() => {
    // Aborted on sign-out and on unmount, to cancel all running checks.
    let checks = new AbortController()
    const listeners = new AbortController()
    let running = 0
    function applyRole(role: 'admin' | 'none') {
      const operator = readVerifiedAdmin()?.uid
      const isSignedIn = localStore.read(backendSessionKey()) !== null
      setAccess((before) => {
        if (role === 'admin') return { role, operator, isInterrupted: false }
        const isInterrupted = !isSignedIn && (before.role === 'admin' || before.isInterrupted)
        return { role, operator: before.operator, isInterrupted }
      })
    }
    async function check() {
      const { signal } = checks
      running += 1
      const role = await checkAdminRole(signal)
      running -= 1
      if (!signal.aborted) applyRole(role)
    }
    function cancelChecks() {
      checks.abort()
      checks = new AbortController()
    }
    function endSession() {
      cancelChecks()
      void clearAdminCache()
      applyRole('none')
    }
    /**
     * Handles a return from the back/forward cache: in the meantime, another tab may have signed out or switched
     * accounts.
     */
    function onPageShow({ persisted }: PageTransitionEvent) {
      if (!persisted) return
      const user = storedUserId()
      if (!user) return endSession()
      setAccess((before) => (before.operator === user ? before : { role: 'loading', isInterrupted: false }))
      void check()
    }
    void check()
    window.addEventListener('online', check, listeners)
    window.addEventListener('pageshow', onPageShow, listeners)
    // Detects sign-outs in other tabs. Such a tab may be closed before its backend client reports the sign-out.
    window.addEventListener(
      'storage',
      ({ key, newValue }) => key === backendSessionKey() && newValue === null && endSession(),
      listeners,
    )
    // Check the role again when the backend rejects the access token, unless a check is already running: it handles the
    // rejection itself.
    window.addEventListener(accessTokenRejectedEvent, () => running > 0 || void check(), listeners)
    window.addEventListener(
      signedOutEvent,
      () => {
        cancelChecks()
        setAccess({ role: 'none', isInterrupted: false })
      },
      listeners,
    )
    let unsubscribe = () => {}
    backend().then(
      ({ auth }) => {
        if (listeners.signal.aborted) return
        const { data } = auth.onAuthStateChange((event) => {
          if (event === 'SIGNED_IN') void check()
          if (event === 'SIGNED_OUT') endSession()
        })
        unsubscribe = () => data.subscription.unsubscribe()
      },
      () => {},
    )
    return () => {
      cancelChecks()
      listeners.abort()
      unsubscribe()
    }
  }, [])
  return access
}

/** Asks the backend whether an administrator is signed in. Changes nothing on the device after `signal` aborts. */
export async function checkAdminRole(signal: AbortSignal): Promise<'admin' | 'none'> {
  const cachedRole = () => (readVerifiedAdmin() ? 'admin' : 'none')
  const denyAccess = async () => {
    if (!signal.aborted) await clearAdminCache()
    return 'none' as const
  }
  if (navigator.onLine === false) return cachedRole()
  try {
    const client = await backend()
    const { data, error } = await withTimeout(client.auth.getUser())
    if (error && !isRefusal(error)) return cachedRole()
    if (!data.user) return denyAccess()
    const { id } = data.user
    const response = await withTimeout(client.rpc('has_role', { _user_id: id, _role: 'admin' }))
    if (response.error) return readVerifiedAdmin()?.uid === id ? 'admin' : 'none'
    if (response.data !== true) return denyAccess()
    // Don't remember an operator who has signed out during the check.
    if (!signal.aborted && localStore.read(backendSessionKey()) !== null) rememberVerifiedAdmin(id)
    return 'admin'
  } catch (error) {
    return isNetworkError(error) ? cachedRole() : 'none'
  }
}

/**
 * Returns whether the backend said that there is no such user or session. Other errors, such as those of a busy
 * backend, don't mean that the operator has lost access.
 */
function isRefusal(error: { name?: string; status?: number }): boolean {
  return error.name === 'AuthSessionMissingError' || [400, 401, 403, 404].includes(error.status ?? 0)
}
