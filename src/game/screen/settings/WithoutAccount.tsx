/*
 * Hides its children once the session belongs to a lasting account, and follows later sign-ins and
 * sign-outs. Until a session has been read, or if the backend fails, the children are shown.
 */
import type { Session } from '@supabase/supabase-js'
import { type ReactNode, useEffect, useState } from 'react'
import { backend } from '#shell/backend.ts'

/** Shows what only players need whose progress no account keeps. */
export function WithoutAccount({ children }: { children: ReactNode }) {
  const [hasAccount, setHasAccount] = useState(false)
  useEffect(() => {
    let isGone = false
    let unsubscribe = () => {}
    const read = (session: Session | null) => isGone || setHasAccount(isKept(session))
    backend()
      .then(async ({ auth }) => {
        const { data } = auth.onAuthStateChange((_, session) => read(session))
        unsubscribe = () => data.subscription.unsubscribe()
        // The component may unmount before the backend has loaded. The cleanup then had nothing to
        // unsubscribe yet, so it is done here.
        if (isGone) unsubscribe()
        read((await auth.getSession()).data.session)
      })
      // Without the backend nobody is signed in.
      .catch(() => {})
    return () => {
      isGone = true
      unsubscribe()
    }
  }, [])
  return hasAccount ? null : children
}

/**
 * A user counts if Google is among the providers or an email address is present, but never while
 * anonymous.
 */
function isKept(session: Session | null): boolean {
  const user = session?.user
  if (!user || user.is_anonymous) return false
  const { provider, providers = [] } = user.app_metadata
  const used = [provider, ...providers, ...(user.identities ?? []).map((identity) => identity.provider)]
  return used.includes('google') || Boolean(user.email)
}
