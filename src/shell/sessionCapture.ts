/**
 * Moves a session from the URL to the tab's storage, because anybody who finds the URL in the browser history could
 * open the account with it. An expired reset link has no session, but still replaces that of an earlier link. The
 * function must be self-contained, because its source text goes into the page.
 */
export function captureSession(): void {
  const { pathname, search, hash } = location
  if (!/[?#&](access|refresh|provider)_token=|[?#&]apk_[ar]t=|#.*error_code=otp_expired/.test(search + hash))
    return
  const sent = new URLSearchParams(hash.slice(1))
  const query = new URLSearchParams(search)
  for (const [name, value] of [...query]) {
    if (!/^(\w+_token|token_type|expires_\w+|state|type|apk_[ar]t)$/.test(name)) continue
    sent.append(name, value)
    query.delete(name)
  }
  history.replaceState(history.state, '', pathname + (String(query) && `?${query}`))
  try {
    window.sessionStorage.setItem('zq:signed-in', String(sent))
  } catch {
    // Ignored: without storage, nobody can stay signed in anyway.
  }
}

/** Session storage key for a session that was passed to this tab and hasn't been used yet. */
export const arrivedSessionKey = 'zq:signed-in'

/** Session storage key for the `state` of a sign-in that was begun in this tab. */
export const signInStateKey = 'zq:sign-in'

/** Runs inline, before any other script. */
export const sessionCaptureScript = `{const take=${captureSession};take();addEventListener('hashchange',()=>take())}`
