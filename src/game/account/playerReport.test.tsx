/*
 * Checks how runs are counted and when a report about the player goes out. The real counting and
 * reporting code runs against local storage, which is emptied before each test, and a report shows
 * up as a call of the mocked server function. The time and owner of the last report are module
 * variables that outlast a test, so later tests force their reports to get past the one-minute
 * pause.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { PlayerReport } from '#game/model/requests/playerReportSchema.ts'
import { arrivedSessionKey } from '#shell/sessionCapture.ts'
import { createSignInState, forgetSignIn } from '#shell/signInReturn.ts'
import { sessionStore } from '#shell/storage.ts'
import { describePlayer, recordUsage, reportPlayerStats } from './playerReport.ts'
import { readUsage } from './usage.ts'

/**
 * Vitest moves the vi.mock calls above the imports, so the mocks that their factories return must
 * already exist by then.
 */
const { isTrackable, call, restoreSession } = vi.hoisted(() => ({
  isTrackable: vi.fn(() => true),
  call: vi.fn(),
  restoreSession: vi.fn(),
}))
vi.mock('#shell/reporting/trackable.ts', () => ({ isTrackable }))
vi.mock('#shell/serverFunctions.ts', () => ({ callServerFunction: call }))
vi.mock('./session/restoreSession.ts', () => ({ restoreSession }))

beforeEach(() => {
  localStorage.clear()
  document.documentElement.lang = 'pt-BR'
})
afterEach(() => vi.resetAllMocks())

test('counts runs and worn items, even if the stored counts are damaged', () => {
  recordUsage(true, 42.6)
  const first = readUsage()
  expect(first).toEqual({
    runsClassic: 0,
    runsAdv: 1,
    playSec: 43,
    firstPlay: expect.stringMatching(/^20.*Z$/),
    skin: { none: 1 },
    acc: { none: 1 },
    trail: { none: 1 },
  })
  recordUsage(false, -3)
  expect(readUsage()).toEqual({
    ...first,
    runsClassic: 1,
    skin: { none: 2 },
    acc: { none: 2 },
    trail: { none: 2 },
  })
  // Wrong types in an object, JSON that isn't an object, and broken JSON: each time, counting
  // starts afresh, so one run of 5 seconds gives 1 and 5.
  for (const damaged of ['{"skin":null,"playSec":"x","trail":[]}', '7', '{']) {
    localStorage.setItem('zorboclimb.usage.v1', damaged)
    recordUsage(false, 5)
    expect(readUsage()).toMatchObject({ runsClassic: 1, playSec: 5, skin: { none: 1 } })
  }
})

test('reports at most once a minute, and after every run', async () => {
  isTrackable.mockReturnValue(false)
  await reportPlayerStats(true)
  expect(call).not.toHaveBeenCalled()
  isTrackable.mockReturnValue(true)
  const now = vi.spyOn(performance, 'now')
  // Minute 10 is sent, 10.2 comes only 12 seconds later and is skipped, 10.4 is forced, and 11.5
  // is 66 seconds after that.
  const minutes = [10, 10.2, 10.4, 11.5]
  for (const [index, minute] of minutes.entries()) {
    now.mockReturnValue(minute * 60_000)
    // A failed report still starts the pause, because its time is noted before the request.
    call.mockRejectedValueOnce(new Error('offline'))
    await reportPlayerStats(index === 2)
  }
  expect(call.mock.calls.map(([, report]) => report.ran)).toEqual([false, true, false])
})

test('reports nothing while the progress belongs to an account that is not signed in', async () => {
  localStorage.setItem('zorboclimb.owner', 'u1')
  await reportPlayerStats(true)
  expect(call).not.toHaveBeenCalled()
  localStorage.removeItem('zorboclimb.owner')
  await reportPlayerStats(true)
  expect(call).toHaveBeenCalledOnce()
})

test('after a sign-in, waits for the session before the first report', async () => {
  const state = createSignInState()
  sessionStore.write(arrivedSessionKey, `access_token=a&refresh_token=r&state=${state}`)
  // This resolves with undefined, so the report goes ahead; 'unknown' would end it.
  restoreSession.mockImplementation(async () => {
    expect(call).not.toHaveBeenCalled()
    forgetSignIn()
  })
  await reportPlayerStats(true)
  expect([restoreSession.mock.calls.length, call.mock.calls.length]).toEqual([1, 1])
})

test('makes reports that the registry accepts, for new and for rich players', () => {
  expect(PlayerReport.safeParse(describePlayer(false)).error).toBeUndefined()
  // The worn skin isn't among the owned ones, so the report must give null for it.
  localStorage.setItem(
    'zorboclimb.gems.v1',
    JSON.stringify({
      ruby: 3,
      emerald: 0,
      diamond: 1,
      relics: ['relic_dice'],
      stored: [],
      skins: ['angel'],
      skin: 'nobody',
    }),
  )
  const report = describePlayer(true)
  expect(PlayerReport.safeParse(report).error).toBeUndefined()
  expect(report).toMatchObject({
    lang: 'pt-BR',
    ran: true,
    stats: { ruby: 3, relics: 1, ownedRelics: ['relic_dice'], equipped: { skin: null } },
  })
})
