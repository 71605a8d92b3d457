/*
 * Checks how `findIpInfo` combines the response of `/api/ip` with that of the lookup service,
 * while `fetch` is replaced so that nothing reaches the network. The cases run from a complete
 * site response through gaps and unusable responses to silence on both sides.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { findIpInfo } from './ipInfo.ts'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

/**
 * Fakes the responses of the site and of the lookup service; an error makes the request fail. Returns the requested
 * URLs.
 */
function serve(own: unknown, lookup: unknown) {
  const asked: string[] = []
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(url)
    const response = url === '/api/ip' ? own : lookup
    if (response instanceof Error) throw response
    return Response.json(response)
  })
  return asked
}

/**
 * The empty `isp` counts as missing, so the provider falls through to `org`.
 */
const found = {
  success: true,
  ip: '9.9.9.9',
  type: 'IPv4',
  country: 'Brasil',
  connection: { isp: '', org: 'Org', asn: 7 },
}

// Provider and country alone make the site's response complete, so the missing city stays null
// instead of being looked up.
test("the lookup service isn't called if the site's response is complete", async () => {
  const asked = serve({ ip: '1.1.1.1', provider: 'P', country: 'BR' }, found)
  expect(await findIpInfo()).toMatchObject({ ip: '1.1.1.1', provider: 'P', city: null })
  expect(asked).toEqual(['/api/ip'])
})

test('the lookup service only fills gaps', async () => {
  serve({ ip: '1.1.1.1', provider: null }, found)
  expect(await findIpInfo()).toMatchObject({
    ip: '1.1.1.1',
    version: 'IPv4',
    provider: 'Org',
    country: 'Brasil',
  })
})

// Only a JSON object is accepted: null, text and an array count as no response, just like a failed
// request.
test.each([[new TypeError()], [null], ['text'], [[1]]])(
  'if the site responds with %o, the result comes from the lookup service, or is null if that fails too',
  async (own) => {
    serve(own, found)
    expect(await findIpInfo()).toMatchObject({ ip: '9.9.9.9', asn: 7 })
    serve(own, { success: false, ip: '9.9.9.9' })
    expect(await findIpInfo()).toBeNull()
  },
)

test('the result is null if neither the site nor the lookup service ever responds', async () => {
  vi.useFakeTimers()
  const untilAborted = (_: string, { signal }: RequestInit) =>
    new Promise((_, reject) => signal?.addEventListener('abort', () => reject(signal.reason)))
  vi.stubGlobal('fetch', untilAborted)
  const info = findIpInfo()
  // Covers both timeouts in a row: 15 s for the site, then 4 s for the lookup service, which is
  // asked only after the first has ended.
  await vi.advanceTimersByTimeAsync(19_000)
  expect(await info).toBeNull()
})
