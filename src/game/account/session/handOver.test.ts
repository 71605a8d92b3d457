import { afterEach, beforeEach, expect, test, vi } from 'vitest'

const sessionKey = 'sb-test-auth-token'
const tokens = { access_token: 'abcd', refresh_token: 'efgh' }
const auth = { getSession: vi.fn(), setSession: vi.fn(), onAuthStateChange: vi.fn() }
vi.mock('#shell/backend.ts', () => ({
  backend: async () => ({ auth }),
  backendSessionKey: () => sessionKey,
}))
const settings = { apkPackageId: 'com.example.zorbo', backendUrl: '' }
vi.mock('#shell/settings.ts', () => settings)

const stored = new Map<string, string>()
// The previous page is one of this site, which doesn't make a session trustworthy: any site can open two of its pages.
const page = Object.assign(new EventTarget(), { hidden: false, referrer: 'https://zorbo.example/' })
const assign = vi.fn()
const replaceState = vi.fn()

beforeEach(() => {
  vi.resetAllMocks()
  vi.useFakeTimers({ now: 1_000_000_000 })
  stored.clear()
  settings.backendUrl = ''
  Object.assign(page, { hidden: false })
  const storage = {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => void stored.set(key, text),
    removeItem: (key: string) => void stored.delete(key),
  }
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal('document', page)
  vi.stubGlobal('history', { state: null, replaceState })
  vi.stubGlobal('localStorage', storage)
  vi.stubGlobal('sessionStorage', storage)
  auth.getSession.mockResolvedValue({ data: { session: null } })
  auth.setSession.mockResolvedValue({ data: {}, error: null })
  auth.onAuthStateChange.mockReturnValue({ data: { subscription: { unsubscribe() {} } } })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/** Opens a page at the given URL. */
async function open(url: string, { inApp = false, onLine = true } = {}) {
  const { hash, search, pathname, origin } = new URL(url, 'https://zorbo.example')
  vi.stubGlobal('location', { hash, search, pathname, origin, assign })
  vi.stubGlobal('navigator', { userAgent: inApp ? 'ZorboClimbWebApk/12203' : 'Chrome', onLine })
  const { handleApkLoginReturn } = await import('./signInOnLoad.ts')
  handleApkLoginReturn()
  await vi.dynamicImportSettled()
  await vi.advanceTimersByTimeAsync(0)
}

test('the app removes the session from its URL and signs in with it', async () => {
  await open('/jogo?a=1#apk_at=abcd&apk_rt=efgh', { inApp: true })
  expect(replaceState).toHaveBeenCalledWith(null, '', '/jogo?a=1')
  expect(auth.setSession).toHaveBeenCalledWith(tokens)
})

/** Session storage key for the sign-in that this tab has begun. */
const begun = 'zq:sign-in'

test.each([
  ['that this tab began', '#access_token=abcd&refresh_token=efgh&state=mine', 'mine', '', true],
  ['that comes back in the query', '?a=1&access_token=abcd&refresh_token=efgh&state=mine', 'mine', '', true],
  ['that somebody else began', '#access_token=abcd&refresh_token=efgh&state=theirs', 'mine', '', false],
  ['that nobody began here', '#access_token=abcd&refresh_token=efgh', null, 'https://hosted.example', false],
  ['without its `state`', '#access_token=abcd&refresh_token=efgh', 'mine', '', false],
  [
    'at a platform that does not return the `state`',
    '#access_token=abcd&refresh_token=efgh',
    'mine',
    'https://h.example',
    true,
  ],
  ['from an email', '#access_token=abcd&refresh_token=efgh&type=recovery', null, '', false],
  ['for the app', '#apk_at=abcd&apk_rt=efgh', 'mine', '', false],
])(
  'accepts a session from the URL only if this tab asked for it: a sign-in %s',
  async (_, url, state, backendUrl, isTaken) => {
    settings.backendUrl = backendUrl
    if (state) stored.set(begun, state)
    await open(`/jogo${url}`)
    expect(replaceState).toHaveBeenCalledWith(null, '', url.startsWith('?') ? '/jogo?a=1' : '/jogo')
    expect(auth.setSession.mock.calls).toEqual(isTaken ? [[tokens]] : [])
  },
)

test('offline, a sign-in waits for the next page', async () => {
  stored.set(begun, 'mine')
  await open('/#access_token=abcd&refresh_token=efgh&state=mine', { onLine: false })
  expect(auth.setSession).not.toHaveBeenCalled()
  auth.setSession.mockResolvedValue({ data: { session: { ...tokens, user: { id: 'ana' } } }, error: null })
  await open('/faq')
  expect(auth.setSession.mock.calls).toEqual([[tokens]])
  expect([...stored.keys()]).toEqual(['zorboclimb.auth.keep.v1'])
})

test('the app accepts no session that it did not ask for if there is progress to lose', async () => {
  stored.set('zorboclimb.wardrobe.v1', '{}')
  await open('/jogo#apk_at=abcd&apk_rt=efgh', { inApp: true })
  expect(auth.setSession).not.toHaveBeenCalled()
  stored.set('zorboclimb.apkLogin', String(Date.now() - 60_000))
  await open('/jogo#apk_at=abcd&apk_rt=efgh', { inApp: true })
  expect(auth.setSession.mock.calls).toEqual([[tokens]])
})

test('a browser passes on a sign-in that the app began, and keeps its own player signed in', async () => {
  await open('/jogo?apk-login=1#access_token=abcd&refresh_token=efgh&state=of-the-app')
  expect(assign).toHaveBeenLastCalledWith(expect.stringMatching(/^intent:\/\/auth\?access_token=abcd&/))
  expect(auth.setSession).not.toHaveBeenCalled()
})

test('a browser signs in for the app once per tab, and sends it the session', async () => {
  await open('/jogo?apk-login=1')
  await open('/jogo?apk-login=1')
  expect(assign.mock.calls).toEqual([[expect.stringContaining('/~oauth/initiate?')]])
  auth.getSession.mockResolvedValue({ data: { session: tokens } })
  await open('/jogo')
  expect(assign).toHaveBeenLastCalledWith(expect.stringMatching(/^intent:\/\/auth\?access_token=abcd&/))
  expect(stored.size).toBe(2)
  // Simulates the app opening in front of the browser.
  page.hidden = true
  page.dispatchEvent(new Event('visibilitychange'))
  expect(stored.size).toBe(0)
})

test('after 15 minutes, the app no longer waits for the session', async () => {
  stored.set('zorboclimb.apkLogin', String(Date.now() - 900_001))
  auth.getSession.mockResolvedValue({ data: { session: tokens } })
  await open('/jogo')
  expect(assign).not.toHaveBeenCalled()
})

test.each([
  ['refused', { status: 401 }, true, false],
  ['no response', { name: 'AuthRetryableFetchError', status: 0 }, true, true],
  ['too many requests', { status: 429 }, true, true],
  ['offline', null, false, true],
] as const)(
  'drops the client’s stored session only if it is refused for good: %s',
  async (_, error, onLine, isKept) => {
    stored.set(sessionKey, JSON.stringify(tokens))
    auth.setSession.mockResolvedValue({ data: {}, error })
    await open('/', { onLine })
    expect(auth.setSession).toHaveBeenCalledTimes(onLine ? 1 : 0)
    expect(stored.has(sessionKey)).toBe(isKept)
  },
)
