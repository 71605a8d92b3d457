import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { clearAdminCache, rememberVerifiedAdmin } from '#admin/cache/adminCache.ts'
import { readVerifiedAdmin } from '#admin/cache/verifiedAdmin.ts'
import { signOutAdmin } from '#admin/shell/signOutAdmin.ts'
import { backend, backendSessionKey } from '#shell/backend.ts'
import { checkAdminRole, currentOperator, panelOwner, useAdminRole } from './adminRole.ts'
import { savePassword } from './savePassword.ts'

const session = {
  access_token: `${btoa('{"alg":"ES256"}')}.${btoa('{"sub":"u1","exp":99999999999}')}.c2ln`,
  refresh_token: 'r',
  expires_at: 9_999_999_999,
  token_type: 'bearer',
  user: { id: 'u1' },
}

// Checks may still send requests after their test. If a server answered them, the next test's role would change.
beforeAll(() => void vi.stubGlobal('fetch', () => new Promise(() => {})))
beforeEach(async () => {
  await clearAdminCache()
  localStorage.setItem(backendSessionKey(), JSON.stringify(session))
})
afterEach(() => {
  panelOwner.set(undefined)
  vi.restoreAllMocks()
  localStorage.clear()
})

type FakeResponse = readonly [status: number, body: unknown] | 'no network'

function mockResponses(user: FakeResponse, role: FakeResponse = [200, true]) {
  return vi.spyOn(window, 'fetch').mockImplementation(async (url) => {
    const response = String(url).includes('has_role') ? role : user
    if (response === 'no network') throw new TypeError('Failed to fetch')
    return Response.json(response[1], { status: response[0] })
  })
}

const known = [200, { id: 'u1' }] as const

test.each<[string, FakeResponse, FakeResponse, string | null, 'admin' | 'none', string | null]>([
  ['an administrator', known, [200, true], null, 'admin', 'u1'],
  ['somebody without the role', known, [200, false], 'u1', 'none', null],
  ['a session that has ended', [403, { code: 'session_not_found' }], [200, true], 'u1', 'none', null],
  [
    'a busy backend, for the last confirmed administrator',
    [429, { msg: 'slow down' }],
    [200, true],
    'u1',
    'admin',
    'u1',
  ],
  ['a busy backend, for anybody else', [429, { msg: 'slow down' }], [200, true], null, 'none', null],
  ['no network, for the last confirmed administrator', 'no network', 'no network', 'u1', 'admin', 'u1'],
  ['no network, for somebody else', 'no network', 'no network', 'u2', 'none', 'u2'],
  [
    'a failed check, for the last confirmed administrator',
    known,
    [500, { message: 'x' }],
    'u1',
    'admin',
    'u1',
  ],
  ['a failed check, for somebody else', known, [500, { message: 'x' }], 'u2', 'none', 'u2'],
])('checks the role: %s', async (_, user, role, verified, expected, kept) => {
  if (verified) rememberVerifiedAdmin(verified)
  mockResponses(user, role)
  expect(await checkAdminRole()).toBe(expected)
  expect(readVerifiedAdmin()?.uid ?? null).toBe(kept)
})

test('without a session, nobody is an administrator and no request is sent', async () => {
  localStorage.removeItem(backendSessionKey())
  rememberVerifiedAdmin('u1')
  const asked = mockResponses(known)
  expect(await checkAdminRole()).toBe('none')
  expect([asked.mock.calls.length, readVerifiedAdmin()]).toEqual([0, undefined])
})

const page = (status: number) =>
  new Response('<h1>Wait</h1>', { status, headers: { 'Content-Type': 'text/html' } })

test.each<[string, () => Response, boolean]>([
  ['a busy backend', () => Response.json({ error_code: 'over_request_rate_limit' }, { status: 429 }), true],
  ['an HTML page from a proxy', () => page(403), true],
  [
    'no network',
    () => {
      throw new TypeError('Failed to fetch')
    },
    true,
  ],
  [
    'a backend that does not know the session',
    () => Response.json({ error_code: 'refresh_token_not_found' }, { status: 400 }),
    false,
  ],
])('keeps an expired session only if its renewal may still succeed: %s', async (name, fail, isKept) => {
  localStorage.setItem(
    backendSessionKey(),
    JSON.stringify({ ...session, refresh_token: name, expires_at: 1 }),
  )
  let tries = 0
  vi.spyOn(window, 'fetch').mockImplementation(async () => {
    tries += 1
    return tries === 1 ? fail() : Response.json({ ...session, expires_in: 3600 })
  })
  const { auth } = await backend()
  const { data } = await auth.getSession()
  expect([data.session !== null, localStorage.getItem(backendSessionKey()) !== null]).toEqual([
    isKept,
    isKept,
  ])
})

test('a password change that is confirmed late does not undo a sign-out', async () => {
  const confirmed = Promise.withResolvers<Response>()
  const send = vi.fn(() => confirmed.promise)
  vi.spyOn(window, 'fetch').mockImplementation(async (_, options) =>
    options?.method === 'PUT' ? send() : Response.json(known[1]),
  )
  const change = savePassword({ password: 'outra senha longa' }, 'Erro.')
  await expect.poll(() => send.mock.calls.length).toBe(1)
  localStorage.removeItem(backendSessionKey())
  confirmed.resolve(Response.json(known[1]))
  await change
  expect(localStorage.getItem(backendSessionKey())).toBeNull()
})

function Role() {
  return useAdminRole()
}

/** Stores a session as another tab would, or removes it. */
function storeSession(user: string | null) {
  if (user) localStorage.setItem(backendSessionKey(), JSON.stringify({ ...session, user: { id: user } }))
  else localStorage.removeItem(backendSessionKey())
}

test.each([
  ['signed out', null, true, null],
  ['handed over to another operator', 'u2', false, 'u2'],
])('a late answer changes nothing once the operator has %s', async (_, next, answer, kept) => {
  const role = Promise.withResolvers<Response>()
  const hasAsked = vi.fn()
  vi.spyOn(window, 'fetch').mockImplementation(async (url) => {
    if (!String(url).includes('has_role')) return Response.json(known[1])
    hasAsked()
    return role.promise
  })
  const check = checkAdminRole()
  await expect.poll(() => hasAsked.mock.calls.length).toBe(1)
  await signOutAdmin()
  storeSession(next)
  if (next) rememberVerifiedAdmin(next)
  role.resolve(Response.json(answer))
  await check
  expect(readVerifiedAdmin()?.uid ?? null).toBe(kept)
})

test('a late refusal of an old session does not end the one that another tab has stored since', async () => {
  vi.spyOn(window, 'fetch').mockImplementation(async () => {
    storeSession('u2')
    return Response.json({ error_code: 'session_not_found' }, { status: 403 })
  })
  await checkAdminRole()
  expect(localStorage.getItem(backendSessionKey())).toContain('u2')
})

test.each([
  ['immediately', () => new StorageEvent('storage', { key: backendSessionKey() })],
  ['after the back/forward cache', () => new PageTransitionEvent('pageshow', { persisted: true })],
])('follows the session that other tabs store: %s', async (_, createEvent) => {
  const signInElsewhere = (user: string | null) => {
    storeSession(user)
    window.dispatchEvent(createEvent())
  }
  mockResponses(known)
  const screen = await render(<Role />)
  await expect.element(screen.getByText('admin')).toBeVisible()
  signInElsewhere(null)
  await expect.element(screen.getByText('none')).toBeVisible()
  signInElsewhere('u1')
  await expect.element(screen.getByText('admin')).toBeVisible()
  expect(currentOperator()).toBe('u1')
  vi.spyOn(window, 'fetch').mockReturnValue(new Promise(() => {}))
  signInElsewhere('u2')
  expect(currentOperator()).toBeUndefined()
  await expect.element(screen.getByText('loading')).toBeVisible()
})
