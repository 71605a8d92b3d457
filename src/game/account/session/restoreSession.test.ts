import { afterEach, beforeEach, expect, test, vi } from 'vitest'

const auth = { setSession: vi.fn(), refreshSession: vi.fn() }
const clientKey = 'sb-test-auth-token'
vi.mock('#shell/backend.ts', () => ({
  backend: async () => ({ auth }),
  backendSessionKey: () => clientKey,
}))

const stored = new Map<string, string>()
const page = { onLine: true }
const ana = { access_token: 'a1', refresh_token: 'r1', user: { id: 'ana' } }

beforeEach(() => {
  vi.resetAllMocks()
  stored.clear()
  page.onLine = true
  vi.stubGlobal('navigator', page)
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => void stored.set(key, text),
    removeItem: (key: string) => void stored.delete(key),
  })
})
afterEach(() => vi.unstubAllGlobals())

const { hasKeptSession, keepSession, readKeptSession } = await import('./signedIn.ts')
const { restoreSession } = await import('./restoreSession.ts')
const refuse = (error: object) => auth.setSession.mockResolvedValue({ data: { session: null }, error })

test('restores a stored session, and stores its new tokens', async () => {
  keepSession(ana as never)
  auth.setSession.mockResolvedValue({
    data: { session: { ...ana, access_token: 'a2', refresh_token: 'r2' } },
  })
  expect(await Promise.all([restoreSession(), restoreSession()])).toEqual(['restored', 'restored'])
  expect(auth.setSession.mock.calls).toEqual([[{ access_token: 'a1', refresh_token: 'r1' }]])
  expect(readKeptSession()).toEqual({ at: 'a2', rt: 'r2', uid: 'ana' })
})

test.each([
  ['refused', { name: 'AuthApiError', status: 400 }, 'signed-out'],
  ['account deleted', { name: 'AuthApiError', status: 403 }, 'signed-out'],
  ['no response', { name: 'AuthRetryableFetchError', status: 0 }, 'unknown'],
  ['too many requests', { name: 'AuthApiError', status: 429 }, 'unknown'],
  ['host error', { name: 'AuthApiError', status: 500 }, 'unknown'],
])('drops a stored session only if it is refused for good: %s', async (_, error, outcome) => {
  keepSession(ana as never)
  refuse(error)
  expect(await restoreSession()).toBe(outcome)
  // If the outcome is unknown, the game must keep its copy of the session: without it, the player's progress would be
  // removed from the device.
  expect(hasKeptSession()).toBe(outcome === 'unknown')
})

test('a session may still come back if there is no network or the client cannot be loaded', async () => {
  keepSession(ana as never)
  auth.setSession.mockRejectedValue(new TypeError('Failed to fetch'))
  expect(await restoreSession()).toBe('unknown')
  page.onLine = false
  expect(await restoreSession()).toBe('unknown')
  expect([auth.setSession.mock.calls.length, hasKeptSession()]).toEqual([1, true])
})

test('a refusal affects only the tokens that were tried, not newer ones from another tab', async () => {
  keepSession(ana as never)
  auth.setSession.mockImplementation(async () => {
    keepSession({ ...ana, refresh_token: 'r2' } as never)
    return { data: { session: null }, error: { name: 'AuthApiError', status: 400 } }
  })
  expect(await restoreSession()).toBe('unknown')
  expect(readKeptSession()?.rt).toBe('r2')
})

test('renews an expired token that looks valid because the device’s clock is slow', async () => {
  keepSession(ana as never)
  refuse({ name: 'AuthApiError', status: 403, code: 'bad_jwt' })
  auth.refreshSession.mockResolvedValue({ data: { session: { ...ana, access_token: 'a2' } } })
  expect(await restoreSession()).toBe('restored')
  expect([auth.refreshSession.mock.calls, readKeptSession()?.at]).toEqual([[[{ refresh_token: 'r1' }]], 'a2'])
})

test('without a stored copy, nobody is signed in unless the client still has a session', async () => {
  expect(await restoreSession()).toBe('signed-out')
  stored.set(clientKey, JSON.stringify(ana))
  expect(await restoreSession()).toBe('unknown')
  expect(auth.setSession).not.toHaveBeenCalled()
})
