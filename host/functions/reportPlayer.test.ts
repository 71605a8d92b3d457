import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import type { PlayerReport } from '#game/model/requests/playerReportSchema.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { startTestHost, type TestHost } from '../testHost.fixture.ts'

let host: TestHost
const plainFetch = fetch

beforeAll(async () => {
  host = await startTestHost({ trustProxy: true })
  vi.stubGlobal('fetch', (path: string, request: RequestInit) => plainFetch(new URL(path, host.url), request))
})
afterAll(async () => {
  vi.unstubAllGlobals()
  await host.close()
})

const report: PlayerReport = {
  channel: 'itch',
  device: '5b0e6f0c-3a52-4b3c-9a65-0f3f7c1d2e4a',
  lang: 'es',
  installed: false,
  ran: true,
  stats: {
    ...{ runsClassic: 1, runsAdv: 0, playSec: 43, skin: { none: 1 }, acc: {}, trail: {} },
    ...{ browser: 'Firefox', os: 'Linux', device: 'desktop' as const },
    ...{ bestH: 120, bestAdv: 0, bestStreak: 4, coins: 9, ruby: 0, emerald: 0, diamond: 0, stars: 0 },
    ...{ skins: 0, items: 0, relics: 0, ach: 2, ownedSkins: [], ownedItems: [], ownedRelics: [] },
    equipped: { skin: null, acc: null, trail: null },
  },
}
const send = (changes: object) =>
  callServerFunction<{ ok: boolean }>(gameFunctionIds.reportPlayer, { ...report, ...changes })

test('keeps one entry per device, including what later reports leave out', async () => {
  expect(await send({})).toEqual({ ok: true })
  await send({ channel: 'web', ran: false, lang: undefined, installed: true })
  await send({ channel: 'itch', ran: false })
  const { rows } = await host.database.admin.query('select * from players')
  expect(rows).toEqual([
    expect.objectContaining({
      device: report.device,
      channel: 'itch',
      channels: ['itch', 'web'],
      lang: 'es',
      last_run: expect.any(Date),
      stats: report.stats,
    }),
  ])
})

test.each([
  { device: '00000000-0000-0000-0000-000000000000' },
  { device: 'x' },
  { lang: 'de' },
  { stats: { ...report.stats, ownedSkins: Array(201).fill('angel') } },
  { stats: { ...report.stats, skin: { none: -1 } } },
  { stats: { ...report.stats, acc: Object.fromEntries(Array.from({ length: 401 }, (_, id) => [id, 1])) } },
])('refuses %j', async (changes) => {
  expect(await send(changes)).toEqual({ ok: false })
})
