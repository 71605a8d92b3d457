import { useEffect, useReducer, useState } from 'react'
import { clearAdminCache, rememberVerifiedAdmin } from '#admin/cache/adminCache.ts'
import { readVerifiedAdmin } from '#admin/cache/verifiedAdmin.ts'
import { storedUserId } from '#game/account/session/signedIn.ts'
import { accessTokenRejectedEvent, backend, backendSessionKey } from '#shell/backend.ts'
import { isNetworkError, withTimeout } from '#shell/network.ts'
import { createObservable } from '#shell/observable.ts'
import { useObservable } from '#shell/useObservable.ts'

export type AdminRoleState = 'loading' | 'admin' | 'none'

/**
 * The operator who opened this tab's panel. It stays theirs until they sign out in this tab or lose the role, or another
 * operator signs in.
 */
export const panelOwner = createObservable<string | undefined>(undefined)

/** Returns the user whose session is stored, or `anon` if there is none or the browser refused to store it. */
const storedUserOrAnon = () => storedUserId() ?? 'anon'

/** Returns the operator who can work in this tab now: the panel's owner, while they are signed in. */
export function currentOperator(): string | undefined {
  const owner = panelOwner.view()
  return owner === storedUserOrAnon() ? owner : undefined
}

/**
 * Returns whether the visitor is an administrator. Without a network, the last confirmed administrator still counts
 * as one while they are signed in.
 */
export function useAdminRole(): AdminRoleState {
  const owner = useObservable(panelOwner)
  const [role, setRole] = useState<AdminRoleState>('loading')
  const [checks, checkAgain] = useReducer((count: number) => count + 1, 0)

  // biome-ignore lint/correctness/useExhaustiveDependencies: every count stands for another check
  useEffect(() => {
    const listeners = new AbortController()
    const { signal } = listeners
    const user = storedUserOrAnon()
    void checkAdminRole().then((answer) => {
      if (signal.aborted) return
      setRole(answer)
      if (answer === 'admin') panelOwner.set(user)
      // Check again when the backend rejects the access token. A running check handles the rejection itself.
      window.addEventListener(accessTokenRejectedEvent, checkAgain, { signal })
    })
    return () => listeners.abort()
  }, [checks])

  useEffect(() => {
    const listeners = new AbortController()
    const { signal } = listeners
    window.addEventListener('online', checkAgain, { signal })
    // Other tabs can also end or replace the session.
    window.addEventListener('storage', ({ key }) => key === backendSessionKey() && checkAgain(), { signal })
    // While this page was in the back/forward cache, it received no events.
    window.addEventListener('pageshow', ({ persisted }) => persisted && checkAgain(), { signal })
    backend().then(
      ({ auth }) => {
        if (signal.aborted) return
        const { data } = auth.onAuthStateChange((event) => {
          if (event === 'SIGNED_IN' || event === 'SIGNED_OUT') checkAgain()
        })
        signal.addEventListener('abort', () => data.subscription.unsubscribe())
      },
      () => {},
    )
    return () => listeners.abort()
  }, [])

  // The answer about the panel's owner says nothing about somebody else who has signed in since.
  if (role !== 'admin' || owner === storedUserOrAnon()) return role
  return owner && storedUserId() ? 'loading' : 'none'
}

/** Asks the backend whether an administrator is signed in. */
export async function checkAdminRole(): Promise<'admin' | 'none'> {
  const user = storedUserId()
  // Once the session has ended, the operator's data must not stay on the device, even without a network.
  if (!user) void clearAdminCache()
  const cachedRole = () => (readVerifiedAdmin()?.uid === user ? 'admin' : 'none')
  const denyAccess = async () => {
    // Keep the data of somebody else who has signed in since the question.
    const current = storedUserId()
    if (current === null || current === user) await clearAdminCache()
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
    if (response.error) return cachedRole()
    if (response.data !== true) {
      // An operator who has lost the role also loses the panel.
      if (panelOwner.view() === id) panelOwner.set(undefined)
      return denyAccess()
    }
    // Don't remember an operator who has signed out since the question.
    if (storedUserId() === id) rememberVerifiedAdmin(id)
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
