/*
 * Tests the cloud save in a browser against a fake backend. `fetch` is stubbed so that each
 * request goes to `server`, which picks an answer by the path, and `respond` turns that into a
 * response. Tests steer the answers through `cloud`, `grants`, `isDown`, `takesChanges` and
 * `renewal`, and read the recorded calls of `server` to see what was sent. The components and sync
 * functions share their state through `localStorage` and `cloudSave`, which `beforeEach` resets.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { getBackupIdentity } from '#game/account/backup/backupIdentity.ts'
import { reportPlayerStats } from '#game/account/playerReport.ts'
import { endSession, hasKeptSession, keepSession, keptSessionKey } from '#game/account/session/signedIn.ts'
import { announce } from '#game/model/announce.ts'
import { saoPauloDate } from '#game/model/calendar/brasilia.ts'
import { claimDailyReward } from '#game/model/daily/dailyRewards.ts'
import { ownerKey } from '#game/model/progress/keys.ts'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import { backendSessionKey } from '#shell/backend.ts'
import { fillStorage } from '#shell/fullStorage.fixture.ts'
import { markTestRunning } from '#shell/testRunning.ts'
import '#shell/theme.css'
import { afterCloudCheck } from './afterCloudCheck.ts'
import { CloudSaveChip } from './CloudSaveChip.tsx'
import { CloudSyncDriver } from './CloudSyncDriver.tsx'
import { leftAccountKey, loadCloudProgress, signOutAndReset, wipeIfOwnerSignedOut } from './cloudSync.ts'
import { cloudSave, signOut } from './cloudWatch.ts'
import { GiftToast } from './GiftToast.tsx'
import { takeNewGift } from './gifts.ts'

/**
 * `vi.mock` is moved above the imports, so the function that its factory uses has to be created
 * with `vi.hoisted`. It returns false unless a test turns it on.
 */
const isTrackable = vi.hoisted(() => vi.fn(() => false))
vi.mock('#shell/reporting/trackable.ts', async (load) => ({ ...(await load<object>()), isTrackable }))

const user = { id: 'ana', email: 'ana@example.com', app_metadata: { provider: 'google' } }
/**
 * Encodes one part of a token. Tokens leave out the `=` padding that `btoa` adds, so it is cut
 * off.
 */
const encode = (value: object) => btoa(JSON.stringify(value)).replace(/=+$/, '')
const expires_at = Math.floor(Date.now() / 1000) + 3600
/**
 * The token has the three parts of a JWT, with an expiry in seconds, one hour after this file was
 * loaded.
 */
const tokens = {
  access_token: `${encode({ alg: 'HS256' })}.${encode({ sub: user.id, exp: expires_at })}.c2lnbg`,
  refresh_token: 'refresh',
}
/**
 * Stores a session directly, without going through the sign-in button. `secondsLeft` moves only
 * the session's own expiry, and a negative value makes it expired. The `exp` inside the token
 * stays as it is.
 */
const signIn = (secondsLeft = 3600) => {
  const session = { ...tokens, expires_at: Math.floor(Date.now() / 1000) + secondsLeft, user }
  localStorage.setItem(backendSessionKey(), JSON.stringify(session))
}
/**
 * Its refresh token differs from the one in `tokens`, so that a test can tell whether the session
 * was renewed.
 */
const newSession = {
  ...{ ...tokens, user, refresh_token: 'renewed', token_type: 'bearer' },
  ...{ expires_at: 1, expires_in: 3600 },
}

/**
 * `beforeEach` doesn't reset this list, so a test that depends on grants has to set its own.
 */
let grants: object[] = []
let cloud: object
let isDown = false
/**
 * While false, the host refuses batches with status 413.
 */
let takesChanges = true
/** The session returned by the next token refresh. While this is set, the current token counts as expired. */
let renewal: object | null = null
/**
 * A call is recorded even if it throws, so the counts below include requests that failed because
 * of `isDown`. The checks run from top to bottom, and the first matching path decides.
 */
const server = vi.fn((path: string, _body: string) => {
  if (isDown) throw new TypeError('Failed to fetch')
  if (path.includes('/auth/v1/token')) {
    const session = renewal
    renewal = null
    return session
  }
  // As long as a renewal is waiting, the host rejects the current token here and for batches,
  // whatever expiry the device has stored.
  if (path.includes('/auth/v1/user')) return renewal ? { code: 403, error_code: 'bad_jwt' } : user
  if (path.includes('player_progress')) return [{ data: cloud }]
  if (path.includes('player_grants')) return grants
  // Other server functions, such as player reports, get a plain success.
  if (!path.includes(gameFunctionIds.applySyncBatch)) return { ids: [] }
  if (renewal) return { code: 401 }
  // The fake never applies a batch: it returns `cloud` unchanged. A test that needs the host to
  // have the new progress must change `cloud` itself.
  return takesChanges ? { ok: true, data: JSON.stringify(cloud) } : { code: 413 }
})
/**
 * A `code` in the body becomes the HTTP status, so `{ code: 413 }` is a failed response. Without
 * one, or for null, the status is 200.
 */
const respond = (body: unknown) =>
  Response.json(body, { status: (body as { code?: number } | null)?.code ?? 200 })
const renewals = () => server.mock.calls.filter(([path]) => path.includes('/auth/v1/token')).length
const loads = () => server.mock.calls.filter(([path]) => path.includes('player_progress')).length

beforeEach(() => {
  localStorage.clear()
  cloud = { besth: 50 }
  cloudSave.set({ status: 'idle', account: null })
  // The stub is async, so an error thrown by `server` becomes a rejected promise, as with a real
  // network failure. A request without a body is recorded with the text `undefined`.
  vi.stubGlobal('fetch', async (request: RequestInfo | URL, init?: RequestInit) =>
    respond(server(String(request instanceof Request ? request.url : request), String(init?.body))),
  )
})
// `mockClear` forgets the recorded calls but keeps the implementation of `server`.
afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  server.mockClear()
  isDown = false
  takesChanges = true
})

const button = page.getByRole('button', { name: 'Salvar progresso com Google' })

test('shows the account, and loads its progress once at every return to the page', async () => {
  // Only intervals are faked: the test can skip the 30 seconds to the regular check, while the 300
  // ms wait below takes real time.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  signIn()
  const onSynced = vi.fn()
  const screen = await render(<CloudSaveChip onSynced={onSynced} />)
  await expect.element(page.getByText('ana@example.com')).toBeVisible()
  await expect.element(page.getByText('Salvo na nuvem')).toBeVisible()
  await expect.poll(() => onSynced.mock.calls.length).toBe(1)
  // The 50 comes from the `cloud` that `beforeEach` sets, and must reach the device with a single
  // load.
  expect([loads(), localStorage.getItem('zorboclimb.besth.v2'), hasKeptSession()]).toEqual([1, '50', true])

  document.dispatchEvent(new Event('visibilitychange'))
  await expect.poll(() => onSynced.mock.calls.length).toBe(2)
  // Leaves time for a surplus load to show up. The total must stay at two: one for mounting, one
  // for the return.
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(loads()).toBe(2)

  isDown = true
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.element(page.getByText('Falha ao salvar')).toBeVisible()
  // No event announces that the host is back, so only the regular check can clear the error.
  isDown = false
  vi.advanceTimersByTime(30_000)
  await expect.element(page.getByText('Salvo na nuvem')).toBeVisible()
  vi.useRealTimers()

  isDown = true
  // The host is unreachable in both cases, but while the browser reports that it is offline, the
  // chip must say that progress is on the device instead of reporting a failure.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.element(page.getByText('Salvo neste aparelho')).toBeVisible()
  await screen.unmount()
})

test('the settings say whether the latest progress is in the cloud', async () => {
  signIn()
  const game = await render(<CloudSyncDriver onSynced={() => {}} />)
  await expect.poll(loads).toBe(1)
  isDown = true
  // The chip brings a second `CloudSyncDriver`, so two of them are mounted from here on, as when
  // the settings are open during the game.
  const settings = await render(<CloudSaveChip />)
  const status = (text: string) => expect.element(page.getByText(text)).toBeVisible()
  await status('Falha ao salvar')
  // Changes the cloud copy together with the device, because the fake host doesn't add batches to
  // its copy.
  const play = (stars: number) => {
    cloud = { ...cloud, stars }
    localStorage.setItem('zorboclimb.stars.v1', String(stars))
    announce('zorbo-local-progress')
  }
  isDown = false
  play(1)
  await status('Salvo na nuvem')
  isDown = true
  play(2)
  await status('Falha ao salvar')
  // The host is reachable during this step, so the local status comes from the running speed test
  // alone.
  const stopTest = markTestRunning()
  isDown = false
  play(3)
  await status('Salvo neste aparelho')
  stopTest()
  await status('Salvo na nuvem')
  // Another tab plays.
  localStorage.setItem('zorboclimb.stars.v1', '4')
  // Browsers send `storage` events only to other documents, so a write by this page needs one
  // fired by hand.
  window.dispatchEvent(new StorageEvent('storage'))
  await status('Sincronizando…')
  window.dispatchEvent(new Event('offline'))
  await status('Salvo neste aparelho')
  await settings.unmount()
  await game.unmount()
})

test('does not report a failed save if a player signs out during a sync', async () => {
  signIn()
  const settings = await render(<CloudSaveChip />)
  await expect.element(page.getByText('Salvo na nuvem')).toBeVisible()
  // Collects every status that is passed through, even one too short to be seen on the page. The
  // set merges repeats, so the check below allows `busy` any number of times, but no `err`.
  const statuses = new Set<string>()
  const stopWatching = cloudSave.subscribe(() => statuses.add(cloudSave.view().status))
  localStorage.setItem('zorboclimb.stars.v1', '1')
  announce('zorbo-local-progress')
  // Follows the announcement without a pause, so that the sign-out meets the sync that it starts.
  signOut()
  await expect.poll(() => localStorage.getItem(ownerKey)).toBeNull()
  expect([...statuses]).toEqual(['busy'])
  stopWatching()
  await settings.unmount()
})

test('does not add a guest’s progress again if operators have already added it to the account', async () => {
  signIn()
  const wardrobe = { coins: 1000, owned: [], equipped: null, trail: null, color: null }
  // The first eight digits of this id reappear in `from` as `D-AB12-CD34`, which ties a grant to
  // this device.
  localStorage.setItem('zorboclimb.device-id', 'ab12cd34-0000-4000-8000-000000000000')
  localStorage.setItem('zorboclimb.wardrobe.v1', JSON.stringify(wardrobe))
  // Operators have already added 900 of this device's 1000 carrots to the account, which has 30 left.
  cloud = { wardrobe: { ...wardrobe, coins: 30 }, grants: ['m1', 'm2', 'm3'] }
  grants = [
    { id: 'm1', items: { coins: 900, from: 'D-AB12-CD34' }, reversed_at: null },
    { id: 'm2', items: { coins: 50, from: 'D-0000-0000' }, reversed_at: null },
    { id: 'm3', items: { coins: 50, from: 'D-AB12-CD34' }, reversed_at: '2026-01-05' },
  ]
  const screen = await render(<CloudSaveChip />)
  await expect.element(page.getByText('Salvo na nuvem')).toBeVisible()
  const sent = () => server.mock.calls.find(([path]) => path.includes(gameFunctionIds.applySyncBatch))
  await expect.poll(sent).toBeTruthy()
  // Only `m1` counts: `m2` came from another device, and `m3` was taken back. That leaves 1000 −
  // 900 = 100 of the guest's carrots. The account already has 30, so the batch adds 100 − 30 = 70.
  expect(JSON.parse(sent()![1]).data.d.coins).toBe(70)
  await screen.unmount()
})

test('lists the device under its account as soon as the account has its progress', async () => {
  isTrackable.mockReturnValue(true)
  const reports = () => server.mock.calls.filter(([path]) => path.includes(gameFunctionIds.reportPlayer))
  const screen = await render(<CloudSaveChip />)
  // This first report is made as a guest. The second must come by itself after the sync that the
  // `online` event starts.
  await reportPlayerStats()
  expect(reports()).toHaveLength(1)
  signIn()
  window.dispatchEvent(new Event('online'))
  await expect.poll(reports).toHaveLength(2)
  expect(localStorage.getItem(ownerKey)).toBe(user.id)
  await screen.unmount()
  // The mock is shared by the whole file, so it has to be switched off again for the tests that
  // follow.
  isTrackable.mockReturnValue(false)
})

test('keeps a refused batch, and collects later changes until the host accepts it', async () => {
  const stars = 'zorboclimb.stars.v1'
  // The stars in each batch sent so far, in order of sending.
  const sums = () =>
    server.mock.calls
      .filter(([path]) => path.includes(gameFunctionIds.applySyncBatch))
      .map(([, body]) => JSON.parse(body).data.d.stars)
  signIn()
  await loadCloudProgress()
  takesChanges = false
  for (const earned of ['5', '7', '12']) {
    localStorage.setItem(stars, earned)
    expect(await loadCloudProgress()).toBe(false)
  }
  // The refused batch of 5 is sent again unchanged each time, and what was earned later doesn't
  // get mixed into it. The device keeps its 12 stars throughout.
  expect([localStorage.getItem(stars), sums()]).toEqual(['12', [5, 5, 5]])
  takesChanges = true
  server.mockClear()
  await loadCloudProgress()
  // The old batch goes first, then the rest in one batch: 12 − 5 = 7.
  expect(sums()).toEqual([5, 7])
})

test('merges what a guest earned after a failed sign-in, instead of adding it to the account', async () => {
  const carrots = (coins: number) => ({ coins, owned: [], equipped: null, trail: null, color: null })
  signIn()
  isDown = true
  // The sign-in fails before the cloud copy arrives, so the account has never met this device's
  // progress when the player signs out.
  expect(await loadCloudProgress()).toBe(false)
  await signOutAndReset()
  isDown = false
  localStorage.setItem('zorboclimb.wardrobe.v1', JSON.stringify(carrots(500)))
  cloud = { wardrobe: carrots(300) }
  signIn()
  await loadCloudProgress()
  const sent = server.mock.calls.find(([path]) => path.includes(gameFunctionIds.applySyncBatch))
  // Merging raises the account's 300 carrots to the guest's 500, so the batch holds 200. Adding
  // would have sent all 500.
  expect(JSON.parse(sent![1]).data.d.coins).toBe(200)
})

test('credits a new player with everything earned since the last player’s progress was removed', async () => {
  const carrots = (coins: number) => ({ coins, owned: [], equipped: null, trail: null, color: null })
  const earn = (coins: number) =>
    localStorage.setItem('zorboclimb.wardrobe.v1', JSON.stringify(carrots(coins)))
  // The device still holds 900 carrots of another player when this user signs in. None of them may
  // reach the new account.
  localStorage.setItem(ownerKey, 'rui')
  earn(900)
  signIn()
  cloud = { wardrobe: carrots(300) }
  // Earns 120 carrots in the middle of the load, at the first announcement of changed progress.
  window.addEventListener('zorbo-local-progress', () => earn(120), { once: true })
  await loadCloudProgress()
  const sent = server.mock.calls.find(([path]) => path.includes(gameFunctionIds.applySyncBatch))
  // The 120 count as earned by the new player and are sent in full. Merging them like a guest's
  // progress would add nothing, because the account already has 300.
  expect(JSON.parse(sent![1]).data.d.coins).toBe(120)
})

test('sends back progress that the host has lost, even after a sign-out', async () => {
  const copy = (coins: number, jumps: number) => ({
    wardrobe: { coins, owned: [], equipped: null, trail: null, color: null },
    achievements: { counters: { jumps }, unlocked: {} },
  })
  // Takes the latest batch, and returns the carrots that it adds along with the carrots in the
  // record on which device and host last agreed.
  const sent = () => {
    const [, body] = server.mock.calls.findLast(([path]) => path.includes(gameFunctionIds.applySyncBatch))!
    const { d, agreed } = JSON.parse(body).data
    return [d.coins, agreed.wardrobe.coins]
  }
  signIn()
  cloud = copy(300, 9)
  await loadCloudProgress()
  cloud = copy(100, 5)
  await loadCloudProgress()
  // Both sides had agreed on 300, and the host fell back to 100, so the device sends the missing
  // 200.
  expect(sent()).toEqual([200, 300])

  cloud = copy(300, 9)
  await loadCloudProgress()
  await signOutAndReset()
  cloud = copy(250, 5)
  signIn()
  await loadCloudProgress()
  // The sign-out emptied the device, but the agreed 300 are still known for this user. The host
  // now has 250, so 50 are sent.
  expect(sent()).toEqual([50, 300])
})

// With 0 hours the token is still valid. With 2 hours it has expired, and the host accepts the
// batch only after a renewal.
test.each([0, 2])(
  'sends the last changes at a sign-out, even during a speed test: after %i hours',
  async (hours) => {
    signIn()
    await loadCloudProgress()
    const stopTest = markTestRunning()
    localStorage.setItem('zorboclimb.stars.v1', '5')
    // The token expires after an hour.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + hours * 3_600_000 })
    renewal = hours > 0 ? newSession : null
    // The speed test is still marked as running here, so a sign-out that waited for its end would
    // never finish.
    await signOutAndReset()
    // The tab may be closed at any moment now.
    expect(server.mock.lastCall?.[0]).toContain('/auth/v1/logout')
    vi.useRealTimers()
    stopTest()
    // Pairs each result with its call by index. The last batch must have been accepted, not merely
    // sent, since an earlier attempt may have been answered with 401.
    const sent = server.mock.results.filter((_, call) =>
      server.mock.calls[call]![0].includes(gameFunctionIds.applySyncBatch),
    )
    expect(sent.at(-1)?.value.ok).toBe(true)
  },
)

test('a host that doesn’t respond delays a sign-out by about a second if everything has been sent', async () => {
  signIn()
  await loadCloudProgress()
  // Stays pending until the end of the test, like a host that accepts connections but never
  // replies.
  const response = Promise.withResolvers<never>()
  vi.stubGlobal('fetch', () => response.promise)
  // This load is stuck when the sign-out begins, and the sign-out must not wait for it to finish.
  void loadCloudProgress()
  const begun = performance.now()
  await signOutAndReset()
  expect(performance.now() - begun).toBeLessThan(2000)
  // Lets the stuck load fail, so that it doesn't hang on into the next tests.
  response.reject(new TypeError('Failed to fetch'))
})

test('a tab that closes during a sign-out ends the session at the host', async () => {
  signIn()
  // Nothing is awaited before `pagehide`, because a closing tab gets no more time. The logout
  // request must be out by the time the event has been dispatched.
  const signedOut = signOutAndReset()
  window.dispatchEvent(new Event('pagehide'))
  expect(server.mock.lastCall?.[0]).toContain('/auth/v1/logout')
  await signedOut
})

// Each row gives a description, the expected note for the next page, and a change made right
// before the sign-out. The note is `saved` only where the host has accepted everything; refused
// changes, an emptied account, a lost connection or an ended session all give `unknown`.
test.each<[string, 'saved' | 'unknown', () => unknown]>([
  ['nothing unsent', 'saved', () => {}],
  ['new changes', 'saved', () => localStorage.setItem('zorboclimb.stars.v1', '5')],
  [
    'changes that the host refuses',
    'unknown',
    () => {
      takesChanges = false
      localStorage.setItem('zorboclimb.stars.v1', '5')
    },
  ],
  ['an account that another device has emptied', 'unknown', () => (cloud = { epoch: 1 })],
  ['no connection to the host', 'unknown', () => (isDown = true)],
  ['a session that has already ended', 'unknown', endSession],
  [
    'a double click in a browser without locks',
    'saved',
    () => {
      // Without locks, nothing in the browser keeps the two sign-outs apart. The first is left
      // running while the test awaits the second.
      vi.spyOn(navigator, 'locks', 'get').mockReturnValue(undefined as never)
      void signOutAndReset()
    },
  ],
])(
  'promises saved progress after a sign-out only if the host has confirmed it: %s',
  async (_, note, change) => {
    signIn()
    cloud = { wardrobe: { coins: 300, owned: [], equipped: null, trail: null, color: null } }
    await loadCloudProgress()
    // Removes notes of earlier sign-outs, so that the check sees only the one written below.
    sessionStorage.clear()
    // Some changes are asynchronous, such as `endSession`, and must be finished before the
    // sign-out starts.
    await change()
    await signOutAndReset()
    expect(sessionStorage.getItem(leftAccountKey)).toBe(note)
  },
)

test('does not replace a guest’s backup with that of an emptied device', async () => {
  const identity = getBackupIdentity()
  signIn()
  await loadCloudProgress()
  // Signing in keeps the guest's identity. After the sign-out it must be a new one, or the emptied
  // device would save over the backup stored under the old code.
  expect(getBackupIdentity()).toEqual(identity)
  await signOutAndReset()
  expect(getBackupIdentity().code).not.toBe(identity.code)
})

test('checks the cloud before it pays, and pays nothing that another device has claimed', async () => {
  signIn()
  const claim = vi.fn(() => claimDailyReward())
  const screen = await render(<CloudSaveChip />)
  await expect.element(page.getByText('Salvo na nuvem')).toBeVisible()
  // Another device has claimed today's reward, but this one doesn't know it until the next load.
  cloud = { besth: 50, daily: { claims: 1, lastDay: saoPauloDate(new Date()) } }
  const looks = loads()
  const earlierPress = vi.fn()
  const response = Promise.withResolvers<void>()
  // Keeps the stub from `beforeEach`, so that `ask` can delay requests and then pass them on.
  // Inside this test, the name hides the file's own `respond`.
  const respond = fetch
  const ask = vi.fn((...request: Parameters<typeof fetch>) =>
    response.promise.then(() => respond(...request)),
  )
  vi.stubGlobal('fetch', ask)
  afterCloudCheck('day', earlierPress)
  await expect.poll(() => ask).toHaveBeenCalled()
  // Has the same name as the earlier press, and so replaces it while the check is still running.
  afterCloudCheck('day', claim)
  response.resolve()
  expect(claim).not.toHaveBeenCalled()
  // The claim runs after the load and returns null, because the loaded copy already has today as
  // its last day.
  await expect.poll(() => claim.mock.results).toEqual([{ type: 'return', value: null }])
  // The earlier press never pays, and the two calls share one load.
  expect([earlierPress.mock.calls.length, loads()]).toEqual([0, looks + 1])

  // Makes the reward claimable again.
  localStorage.removeItem('zorboclimb.daily.v1')
  // Offline, `afterCloudCheck` claims the reward immediately.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  afterCloudCheck('day', claim)
  expect(claim.mock.lastCall && claim.mock.results.at(-1)!.value).toMatchObject({ amounts: { coins: 120 } })
  await screen.unmount()
})

test('signs in through a separate window if the page is in a frame', async () => {
  const screen = await render(<CloudSaveChip />)
  // `window.open` returns null when the browser blocks a popup. The sign-in must then report an
  // error instead of waiting.
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  // Offline, the click must fail without even trying to open a window.
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  await button.click()
  await expect.element(page.getByText('Não foi possível conectar. Tente de novo.')).toBeVisible()
  expect(open).not.toHaveBeenCalled()
  online.mockRestore()
  await button.click()
  await expect.poll(() => open.mock.calls.length).toBe(1)
  await expect.element(page.getByText('Não foi possível conectar. Tente de novo.')).toBeVisible()

  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  const openWindow = async () => {
    // The window of an iframe plays the popup. Removing the iframe closes that window, and
    // messages can name it as their source.
    const popup = document.body.appendChild(document.createElement('iframe')).contentWindow!
    open.mockReturnValue(popup)
    await button.click()
    await expect.element(button).toBeDisabled()
    const send = (origin: string, data: object) =>
      window.dispatchEvent(new MessageEvent('message', { source: popup, origin, data }))
    // Comes from the right window but a foreign origin, so its tokens must be ignored. The check
    // for `refresh` further down would notice if they had been stored.
    send('https://elsewhere.example', { ...tokens, refresh_token: 'foreign' })
    popup.frameElement!.remove()
    return () => send(location.origin, tokens)
  }
  // This window closes without delivering tokens, so the sign-in has to give up and show the
  // error.
  await openWindow()
  vi.advanceTimersByTime(5_000)
  await expect.element(page.getByText('Não foi possível conectar. Tente de novo.')).toBeVisible()

  // The sign-in window closes before `deliver` sends its message, as can happen in a busy browser.
  const deliver = await openWindow()
  // Two seconds after the window has closed, the sign-in must still be listening, so that a late
  // message counts.
  vi.advanceTimersByTime(2_000)
  deliver()
  await expect.element(page.getByText('Salvo na nuvem')).toBeVisible()
  expect(JSON.parse(localStorage.getItem(backendSessionKey())!).refresh_token).toBe('refresh')
  vi.useRealTimers()
  await screen.unmount()
})

test('restarts once another tab has signed out and removed the progress', async () => {
  signIn()
  const screen = await render(<CloudSaveChip />)
  await expect.element(page.getByText('Salvo na nuvem')).toBeVisible()
  const begin = vi.fn()
  window.addEventListener('zorbo-progress-reset', begin, { once: true })
  // An iframe of the same origin shares `localStorage`, and its changes reach this page as real
  // `storage` events, like those of another tab.
  const { contentWindow: otherTab } = document.body.appendChild(document.createElement('iframe'))
  for (const key of [keptSessionKey, backendSessionKey(), ownerKey]) otherTab!.localStorage.removeItem(key)
  await expect.poll(() => begin.mock.calls.length).toBe(1)
  otherTab!.frameElement!.remove()
  await screen.unmount()
})

test('removes the progress of an ended session only once the tab is visible', async () => {
  signIn()
  const screen = await render(<CloudSaveChip />)
  await expect.element(page.getByText('Salvo na nuvem')).toBeVisible()
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  // Simulates another tab that closes during a sign-out.
  const { contentWindow: otherTab } = document.body.appendChild(document.createElement('iframe'))
  // Only the session is removed. The owner's key stays behind, so the progress is still on the
  // device without anybody being signed in.
  for (const key of [keptSessionKey, backendSessionKey()]) otherTab!.localStorage.removeItem(key)
  // Gives a hidden tab time to remove the progress too early, which the next line would notice.
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(localStorage.getItem(ownerKey)).toBe(user.id)
  hidden.mockRestore()
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.element(button).toBeVisible()
  expect(localStorage.getItem(ownerKey)).toBeNull()
  otherTab!.frameElement!.remove()
  await screen.unmount()
})

/**
 * `persisted` marks a page that enters or leaves the back/forward cache, as opposed to one that is
 * closed or loaded.
 */
const dispatchPageTransition = (type: 'pagehide' | 'pageshow') =>
  window.dispatchEvent(new PageTransitionEvent(type, { persisted: true }))

test('removes the progress on return from the back/forward cache if the page that signed out was closed before that', async () => {
  signIn()
  const screen = await render(<CloudSaveChip />)
  await expect.element(page.getByText('Salvo na nuvem')).toBeVisible()
  dispatchPageTransition('pagehide')
  // Ends the session while this page counts as cached. The owner's key is still there, so the
  // returning page has to do the removal itself.
  endSession()
  dispatchPageTransition('pageshow')
  await expect.element(button).toBeVisible()
  expect(localStorage.getItem(ownerKey)).toBeNull()
  await screen.unmount()
})

test('tries to remove the progress only once per page load if IndexedDB doesn’t work, and doesn’t end the climb', async () => {
  signIn()
  await loadCloudProgress()
  // Leaves progress whose owner is signed out, which is the state that `wipeIfOwnerSignedOut` acts
  // on.
  for (const key of [keptSessionKey, backendSessionKey()]) localStorage.removeItem(key)
  const open = vi.spyOn(indexedDB, 'open').mockImplementation(() => {
    throw new Error('No IndexedDB')
  })
  const endClimb = vi.fn()
  window.addEventListener('zorbo-progress-leaving', endClimb)
  // The calls run one after the other. Both report that nothing was removed, but only the first
  // may try to open the database.
  expect([await wipeIfOwnerSignedOut(), await wipeIfOwnerSignedOut()]).toEqual([false, false])
  // The climb must go on, so the event that announces the removal may not fire if the removal
  // can't happen.
  expect([open.mock.calls.length, endClimb.mock.calls.length]).toEqual([1, 0])
  window.removeEventListener('zorbo-progress-leaving', endClimb)
})

// Runs once with a reachable host and once without, because the restart must not depend on a
// successful sync.
test.each([
  ['Salvo na nuvem', false],
  ['Falha ao salvar', true],
])(
  'restarts on return from the back/forward cache if the player has signed out in the meantime: %s',
  async (shown, isAway) => {
    signIn()
    isDown = isAway
    const screen = await render(<CloudSaveChip />)
    await expect.element(page.getByText(shown)).toBeVisible()
    const begin = vi.fn()
    window.addEventListener('zorbo-progress-reset', begin)
    dispatchPageTransition('pagehide')
    dispatchPageTransition('pageshow')
    // Going into the cache and back changes nothing as long as the same player is signed in.
    expect(begin).not.toHaveBeenCalled()
    dispatchPageTransition('pagehide')
    // Stands for a sign-out in another tab while this page was in the cache.
    localStorage.clear()
    dispatchPageTransition('pageshow')
    expect(begin).toHaveBeenCalledOnce()
    window.removeEventListener('zorbo-progress-reset', begin)
    await screen.unmount()
  },
)

test('cancels loading the progress when the page enters the back/forward cache', async () => {
  signIn()
  cloud = {
    // The getter runs when the fake host turns its answer into JSON, so the page enters and leaves
    // the cache exactly while the load is waiting.
    get besth() {
      dispatchPageTransition('pagehide')
      dispatchPageTransition('pageshow')
      return 50
    },
  }
  // The answer still arrives, but it belongs to a cancelled load, so it must not be written to the
  // device.
  expect([await loadCloudProgress(), localStorage.getItem('zorboclimb.besth.v2')]).toEqual([false, null])
  // The cancellation applies only to the load that was running. A later one works as usual.
  cloud = { besth: 60 }
  expect([await loadCloudProgress(), localStorage.getItem('zorboclimb.besth.v2')]).toEqual([true, '60'])
})

test('renews a token that has expired only by the host’s clock, and renews it only once', async () => {
  signIn()
  // The stored session is good for another hour, so the device learns only from the host's refusal
  // that it needs a new token.
  renewal = newSession
  const screen = await render(<CloudSaveChip />)
  await expect.element(page.getByText('Salvo na nuvem')).toBeVisible()
  expect(await loadCloudProgress()).toBe(true)
  expect(JSON.parse(localStorage.getItem(backendSessionKey())!).refresh_token).toBe('renewed')
  // Still one renewal after the second load, so the new token was kept and used again.
  expect(renewals()).toBe(1)
  await screen.unmount()
})

test('shows the account offline, even with an expired token, and loads it once the network returns', async () => {
  // Intervals stay real, so the regular check isn't moved forward when the test advances the time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  // Expired a minute ago, so the client tries to renew it at once and fails while the host is
  // down.
  signIn(-60)
  // The kept copy of the session lets the chip show the account although the token can't be
  // renewed.
  keepSession({ ...tokens, user } as never)
  renewal = newSession
  isDown = true
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  const screen = await render(<CloudSaveChip />)
  await expect.element(page.getByText('ana@example.com')).toBeVisible()
  await expect.element(page.getByText('Salvo neste aparelho')).toBeVisible()
  await expect.poll(renewals).toBe(1)
  // Wait until the client has given up renewing the session.
  await vi.advanceTimersByTimeAsync(45_000)
  await expect.element(page.getByText('ana@example.com')).toBeVisible()
  isDown = false
  online.mockReturnValue(true)
  window.dispatchEvent(new Event('online'))
  // This timeout is shorter than the 30 seconds after which the regular check would load the progress anyway.
  await expect.element(page.getByText('Salvo na nuvem'), { timeout: 20_000 }).toBeVisible()
  vi.useRealTimers()
  await screen.unmount()
})

test('shows the account while a speed test is running', async () => {
  signIn()
  // Begins before the chip is mounted, so the account must appear without any completed sync.
  const stopTest = markTestRunning()
  const screen = await render(<CloudSaveChip />)
  await expect.element(page.getByText('ana@example.com')).toBeVisible()
  await expect.element(page.getByText('Salvo neste aparelho')).toBeVisible()
  stopTest()
  await expect.element(page.getByText('Salvo na nuvem')).toBeVisible()
  await screen.unmount()
})

test('announces the newest gift once, and none from before the first check', async () => {
  signIn()
  const gift = (id: string, items: object) => ({ id, items: { gift: true, ...items }, reversed_at: null })
  // Starts a check through the event instead of waiting for the timer, and returns once a new
  // request has been made.
  const look = async () => {
    const before = server.mock.calls.length
    announce('zorbo-purchase-applied', [])
    await expect.poll(() => server.mock.calls.length).toBeGreaterThan(before)
  }
  const screen = await render(<GiftToast />)
  const toast = page.getByRole('status')
  // Was there before the first check, so it must not be announced, now or later.
  grants = [gift('old', { coins: 1 })]
  await look()
  grants = [
    gift('taken back', { coins: 9 }),
    gift('new', { coins: 100, ruby: 2, skin: 'hr_eagle', relic: 'unknown' }),
    gift('older', { coins: 5 }),
    ...grants,
  ]
  // The newest gift has been taken back, so the next one in the list has to be announced instead.
  Object.assign(grants[0]!, { reversed_at: '2026-01-05' })
  await look()
  await expect
    .poll(() => toast.element().textContent)
    .toMatch(/^Presente recebido100 cenouras · 2 rubis · [^·]+$/)
  await screen.unmount()

  // A newly mounted toast begins with empty state, so only what the device has recorded can keep
  // it from repeating the gift.
  await render(<GiftToast />)
  await look()
  await new Promise((resolve) => setTimeout(resolve, 100))
  await expect.element(toast).toBeEmptyDOMElement()
})

test('announces a gift only once, even if full storage cannot record it', () => {
  const gift = { id: 'g', items: { gift: true, coins: 1 }, reversed_at: null }
  // The first check announces nothing, so it is made with an empty list while there is still room
  // in storage.
  takeNewGift('u', [])
  fillStorage(0)
  // The second call must return null although nothing could be written, so remembering the gift
  // can't depend on storage alone.
  expect([takeNewGift('u', [gift]), takeNewGift('u', [gift])]).toEqual([gift, null])
  localStorage.clear()
})
