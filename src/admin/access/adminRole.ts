import { useEffect, useState } from 'react'
import { clearAdminCache, rememberVerifiedAdmin } from '#admin/cache/adminCache.ts'
import { readVerifiedAdmin } from '#admin/cache/verifiedAdmin.ts'
import { backend, backendSessionKey } from '#shell/backend.ts'
import { isNetworkError, withTimeout } from '#shell/network.ts'
import { localStore } from '#shell/storage.ts'

export type AdminRoleState = 'loading' | 'admin' | 'none'

/** Whether the visitor is an administrator. Without a network, whoever was one here last still is. */
export function useAdminRole(): AdminRoleState {
  const [role, setRole] = useState<AdminRoleState>('loading')
  useEffect(() => {
    // Signing out ends every check under way, and so does leaving.
    let checks = new AbortController()
    const check = () => {
      const { signal } = checks
      void checkAdminRole(signal).then((answer) => signal.aborted || setRole(answer))
    }
    const end = () => {
      checks.abort()
      checks = new AbortController()
    }
    check()
    window.addEventListener('online', check)
    let stopHearing = () => {}
    let isMounted = true
    backend().then(
      ({ auth }) => {
        if (!isMounted) return
        const { data } = auth.onAuthStateChange((event) => {
          if (event === 'SIGNED_IN') check()
          if (event !== 'SIGNED_OUT') return
          end()
          void clearAdminCache()
          setRole('none')
        })
        stopHearing = () => data.subscription.unsubscribe()
      },
      () => {},
    )
    return () => {
      isMounted = false
      end()
      window.removeEventListener('online', check)
      stopHearing()
    }
  }, [])
  return role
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
