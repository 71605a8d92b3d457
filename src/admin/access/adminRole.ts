import { useEffect, useState } from 'react'
import { clearAdminCache, rememberVerifiedAdmin } from '#admin/cache/adminCache.ts'
import { readVerifiedAdmin } from '#admin/cache/verifiedAdmin.ts'
import { signedOutEvent } from '#admin/shell/signOutAdmin.ts'
import { storedUserId } from '#game/account/session/signedIn.ts'
import { backend, backendSessionKey, unknownCallerEvent } from '#shell/backend.ts'
import { isNetworkError, withTimeout } from '#shell/network.ts'
import { localStore } from '#shell/storage.ts'

export type AdminRoleState = 'loading' | 'admin' | 'none'

/** Whether the visitor is an administrator. Without a network, whoever was one here last still is. */
export function useAdminRole(): AdminRoleState {
  const { role } = useAdminAccess()
  return role
}

interface AdminAccess {
  role: AdminRoleState
  /** Whose panel is open, or was until the session ended. */
  operator?: string
  /** The session has ended, though nobody signed out here: who worked here may go on once he has signed in again. */
  isInterrupted: boolean
}

export function useAdminAccess(): AdminAccess {
  const [access, setAccess] = useState<AdminAccess>({ role: 'loading', isInterrupted: false })
  useEffect(() => {
    // Signing out ends every check under way, and so does leaving.
    let checks = new AbortController()
    const listeners = new AbortController()
    let running = 0
    function put(role: 'admin' | 'none') {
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
      if (!signal.aborted) put(role)
    }
    function end() {
      checks.abort()
      checks = new AbortController()
    }
    function endSession() {
      end()
      void clearAdminCache()
      put('none')
    }
    /** Browsers may keep a page that is left, and don't tell it on the way back who has signed out or in meanwhile. */
    function comeBack({ persisted }: PageTransitionEvent) {
      if (!persisted) return
      const user = storedUserId()
      if (!user) return endSession()
      setAccess((before) => (before.operator === user ? before : { role: 'loading', isInterrupted: false }))
      void check()
    }
    void check()
    window.addEventListener('online', check, listeners)
    window.addEventListener('pageshow', comeBack, listeners)
    // A check may be refused itself, which tells it enough.
    window.addEventListener(unknownCallerEvent, () => running > 0 || void check(), listeners)
    window.addEventListener(
      signedOutEvent,
      () => {
        end()
        setAccess({ role: 'none', isInterrupted: false })
      },
      listeners,
    )
    let stopHearing = () => {}
    backend().then(
      ({ auth }) => {
        if (listeners.signal.aborted) return
        const { data } = auth.onAuthStateChange((event) => {
          if (event === 'SIGNED_IN') void check()
          if (event === 'SIGNED_OUT') endSession()
        })
        stopHearing = () => data.subscription.unsubscribe()
      },
      () => {},
    )
    return () => {
      end()
      listeners.abort()
      stopHearing()
    }
  }, [])
  return access
}

/** Changes nothing on the device once the signal says that the answer is not wanted any more. */
export async function checkAdminRole(signal: AbortSignal): Promise<'admin' | 'none'> {
  const trusted = () => (readVerifiedAdmin() ? 'admin' : 'none')
  const refuse = async () => {
    if (!signal.aborted) await clearAdminCache()
    return 'none' as const
  }
  if (navigator.onLine === false) return trusted()
  try {
    const client = await backend()
    const { data, error } = await withTimeout(client.auth.getUser())
    if (error && !isRefusal(error)) return trusted()
    if (!data.user) return refuse()
    const { id } = data.user
    const answer = await withTimeout(client.rpc('has_role', { _user_id: id, _role: 'admin' }))
    if (answer.error) return readVerifiedAdmin()?.uid === id ? 'admin' : 'none'
    if (answer.data !== true) return refuse()
    // Who has signed out meanwhile leaves no mark here.
    if (!signal.aborted && localStore.read(backendSessionKey()) !== null) rememberVerifiedAdmin(id)
    return 'admin'
  } catch (error) {
    return isNetworkError(error) ? trusted() : 'none'
  }
}

/**
 * Whether the backend has said that there is no such user, or no session. Anything else, as a backend that is busy or
 * out of order, says nothing about the operator, who may be in the middle of his work.
 */
function isRefusal(error: { name?: string; status?: number }): boolean {
  return error.name === 'AuthSessionMissingError' || [400, 401, 403, 404].includes(error.status ?? 0)
}
