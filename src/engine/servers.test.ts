/*
 * Checks how the server list is read from the settings and how probing leads to a choice. The
 * mocked setting adds two servers to the site's own, and listServers feeds all three into the
 * probes. The simulated network decides how quickly each host answers, and the fake timers let
 * those latencies pass without real waiting.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import {
  defaultServer,
  listServers,
  pickBestServer,
  probeServers,
  readConfiguredServers,
  serverLocationLabel,
} from './servers.ts'
import { simulateNetwork } from './simulatedNetwork.fixture.ts'

// Vitest moves this call above the imports, so servers.ts already reads the mocked setting when it
// loads. Spreading the original keeps the real completeUrl.
vi.mock('#shell/settings.ts', async (original) => ({
  ...(await original<object>()),
  testServers: JSON.stringify([
    { server_id: 'far', endpoint: 'https://far.example', capacity: 30 },
    { server_id: 'twin', endpoint: 'https://twin.example' },
  ]),
}))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('configured servers are listed after the site’s, and invalid entries are skipped', () => {
  expect(listServers().map(({ server_id }) => server_id)).toEqual(['edge-principal', 'far', 'twin'])
  const entries = [
    null,
    7,
    { endpoint: '' },
    { server_id: '', endpoint: '' },
    { server_id: 'a', endpoint: 5 },
  ]
  const kept = { server_id: 'b', endpoint: 'https://b.example', note: 'as it is' }
  const typed = { ...kept, endpoint: 'b.example/' }
  const onThisSite = { ...kept, endpoint: '/mirror' }
  expect(readConfiguredServers(JSON.stringify([...entries, kept, typed, onThisSite]))).toEqual([
    kept,
    kept,
    onThisSite,
  ])
  for (const setting of ['', '{"server_id":"a","endpoint":""}', '[broken']) {
    expect(readConfiguredServers(setting)).toEqual([])
  }
})

// A capacity of 30 offsets 15 ms. With 14 ms extra, `far` ranks at 24 - 15 = 9 and beats the
// others at 10. With 15 ms extra, all three rank at 10, and the stable sort keeps the first in the
// list. A latency of 5010 ms exceeds the probe's timeout, so that server counts as silent.
test.each([
  ['capacity makes up for latency', { 'far.example': 14 }, 'far'],
  ['the earlier of equals wins', { 'far.example': 15 }, 'edge-principal'],
  ['a silent server is never chosen', { 'site.example': 5000, 'far.example': 5000 }, 'twin'],
  [
    'there may be no such server',
    { 'site.example': 5000, 'far.example': 5000, 'twin.example': 5000 },
    undefined,
  ],
])('the best server that responds is chosen: %s', async (_, extraLatency, chosen) => {
  simulateNetwork({ latency: ({ hostname }) => 10 + (extraLatency[hostname as never] ?? 0) })
  const best = pickBestServer()
  await vi.advanceTimersByTimeAsync(10_000)
  expect((await best)?.server.server_id).toBe(chosen)
})

test('a probe keeps the quickest of three pings', async () => {
  // The three servers are pinged in parallel and draw from this list in turn, so each gets 60,
  // then 30, then the default of 50.
  const latencies = [60, 60, 60, 30, 30, 30]
  const requests = simulateNetwork({ latency: () => latencies.shift() ?? 50 })
  const probes = probeServers()
  await vi.advanceTimersByTimeAsync(1000)
  const [site] = await probes
  expect(site!.server).toEqual({ ...defaultServer, status: 'online' })
  expect(requests.filter(({ url }) => url.hostname === 'far.example')).toHaveLength(3)
  expect(site!.latency).toBe(30)
})

test('a probe that was cancelled in advance sends nothing and finds every server offline', async () => {
  const requests = simulateNetwork({})
  // No timers need advancing here, because the aborted signal keeps the ping loop from starting.
  // The latency stays null, which makes the status offline.
  const probes = await probeServers(AbortSignal.abort())
  expect(probes.map(({ server, latency }) => [server.status, latency])).toEqual(
    Array(3).fill(['offline', null]),
  )
  expect(requests).toEqual([])
})

// Missing parts are dropped before joining, so a null state leaves no stray comma.
test.each([
  [{ city: 'Recife', state: null, country: 'BR' }, 'Recife, BR'],
  [{ city: '', state: null, country: null }, 'Localização automática (ponto de rede mais próximo)'],
])('the location %o is shown as "%s"', (place, label) => {
  expect(serverLocationLabel({ ...defaultServer, ...place })).toBe(label)
})
