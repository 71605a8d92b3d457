import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { CrmRecord } from '#shell/crmSchema.ts'
import { callServerFunction, functionIds } from '#shell/serverFunctions.ts'
import { findNetworkOwner } from '../networkOwner.ts'
import { startTestHost, type TestHost } from '../testHost.fixture.ts'

vi.mock('../networkOwner.ts', () => ({ findNetworkOwner: vi.fn(async () => null) }))

let host: TestHost
const plainFetch = fetch

beforeAll(async () => {
  host = await startTestHost({ trustProxy: true })
  // Sends the page's requests to the test host.
  vi.stubGlobal('fetch', (path: string, request: RequestInit) => plainFetch(new URL(path, host.url), request))
})

beforeEach(async () => {
  host.faults = undefined
  await host.database.admin.exec('truncate public.crm_events')
})

afterAll(async () => {
  vi.unstubAllGlobals()
  await host.close()
})

const record: CrmRecord = {
  id: '5b0e6f0c-3a52-4b3c-9a65-0f3f7c1d2e4a',
  visitor: '9d1cba2e-0000-4a5f-8e0b-1c2d3e4f5a6b',
  session: '9d1cba2e-1111-4a5f-8e0b-1c2d3e4f5a6b',
  event: 'speed_result',
  payload: { download: 512.5, ping: null, server: 'edge-principal' },
}

const report = (sent: unknown) => callServerFunction<{ ok: boolean }>(functionIds.reportCrm, sent)
const stored = async () =>
  (
    await host.database.admin.query(
      'select id, event, visitor_id, session_id, country, payload from crm_events',
    )
  ).rows

test('an event counts once, however often it arrives', async () => {
  host.faults = () => 'lost'
  await expect(report(record)).rejects.toThrow()
  host.faults = () => 'twice'
  expect(await report(record)).toEqual({ ok: true })
  expect(await stored()).toEqual([
    {
      id: record.id,
      event: record.event,
      visitor_id: record.visitor,
      session_id: record.session,
      country: null,
      payload: record.payload,
    },
  ])
})

test.each([
  undefined,
  { ...record, id: 'x' },
  { ...record, country: 'BR' },
  { ...record, payload: { email: 'ana@example.com' } },
  { ...record, payload: { ping: -1 } },
  { ...record, payload: { ping: 1_000_000_001 } },
  { ...record, payload: { server: null } },
  { ...record, payload: { action: 'x'.repeat(61) } },
])('a record that doesn’t match the schema is refused: %j', async (sent) => {
  expect(await report(sent)).toEqual({ ok: false })
  expect(await stored()).toEqual([])
})

test('an event with half an emoji or a NUL in a string can be stored', async () => {
  const payload = { action: 'a\u0000b', provider: 'Rede \ud83d' }
  expect(await report({ ...record, payload })).toEqual({ ok: true })
  expect(await stored()).toMatchObject([{ payload: { action: 'a\ufffdb', provider: 'Rede \ufffd' } }])
})

test('the country comes from the proxy in front', async () => {
  const call = { method: 'POST', body: JSON.stringify({ data: record }), headers: { 'CF-IPCountry': 'BR' } }
  await fetch(`/_serverFn/${functionIds.reportCrm}`, call)
  expect(await stored()).toMatchObject([{ country: 'BR' }])
})

test('the host adds the provider to the results of speed tests', async () => {
  vi.mocked(findNetworkOwner).mockResolvedValue({ asn: 7738, provider: 'Rede Recife', country: 'BR' })
  await report(record)
  expect(await stored()).toMatchObject([{ payload: { ...record.payload, provider: 'Rede Recife' } }])
})

test('a function can only be called by its id and method, with a body of limited size', async () => {
  await expect(callServerFunction('0'.repeat(64), record)).rejects.toThrow('404')
  await expect(callServerFunction('constructor')).rejects.toThrow('404')
  await expect(callServerFunction(functionIds.reportCrm, record, { method: 'GET' })).rejects.toThrow('405')
  await expect(report('x'.repeat(70_000))).rejects.toThrow('413')
})
