/**
 * Takes a session out of the address, so that neither it nor the history keeps what opens an account. The function
 * stands alone: its text goes into the page.
 */
export function captureSession(): void {
  const { pathname, search, hash } = location
  if (!/[?#&](access|refresh|provider)_token=|[?#&]apk_[ar]t=/.test(search + hash)) return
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
    // Without storage nobody stays signed in anyway.
  }
}

/** Where the tab's storage keeps it until somebody takes it. */
export const arrivedKey = 'zq:signed-in'

/** There it notes the `state` of the sign-in for which somebody has left. */
export const begunKey = 'zq:sign-in'

/** Runs inline before anything else. */
export const sessionCapture = `{const take=${captureSession};take();addEventListener('hashchange',()=>take())}`
