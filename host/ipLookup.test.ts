/*
 * Runs `lookUpAddress` with mocks for the network's owner and for outgoing requests, so that the
 * URLs passed to `ask` show exactly what the lookup service would learn. Both tests share the
 * module's memory of recent responses, which is kept by URL, so the second one must use a network
 * that the first didn't ask about.
 */
import type { ServerRequest } from 'srvx'
import { expect, test, vi } from 'vitest'
import { lookUpAddress } from './ipLookup.ts'

// Without an address there is no owner either, so the country and provider can then come only from
// the service.
vi.mock('./networkOwner.ts', () => ({
  findNetworkOwner: async (ip: string | null) => ip && { asn: 7738, provider: 'Rede Recife', country: 'BR' },
}))
/**
 * Vitest moves `vi.mock` above the imports, so its factory needs a variable that is created just
 * as early.
 */
const ask = vi.hoisted(() => vi.fn())
vi.mock('./fetchWithoutThread.ts', () => ({ fetchWithoutThread: ask }))

const options = { trustProxy: true, lookupService: 'https://lookup.example/' }
/**
 * The query leaves out `type` and `city`, so the expected results lack them too.
 */
const requestOf = (ip: string, headers = {}) =>
  Object.assign(
    new Request('http://host/api/lookup?fields=success,ip,country,region,connection', { headers }),
    {
      ip,
    },
  ) as ServerRequest

test('asks the lookup service in the visitor’s language, and never for their full address', async () => {
  const asked: string[] = []
  ask.mockImplementation(async (url: string) => {
    asked.push(url)
    const place = { country: 'Brasil', region: 'Pernambuco', connection: { isp: 'Rede', asn: 7738 } }
    return Response.json({ success: true, ip: '198.51.100.0', type: 'IPv4', ...place })
  })
  const found = {
    success: true,
    country: 'Brasil',
    region: 'Pernambuco',
    connection: { isp: 'Rede', asn: 7738 },
  }
  expect(await lookUpAddress(requestOf('198.51.100.7'), options)).toEqual({ ...found, ip: '198.51.100.7' })
  // A local address is the proxy's, or that of a browser in the host's network, which has the host's public address.
  const openPage = (url: string, siteUrl = '', proxyHeaders = {}) => {
    const headers = { 'Accept-Language': 'en-GB', Referer: `${url}/meu-ip`, ...proxyHeaders }
    return lookUpAddress(requestOf('127.0.0.1', headers), { ...options, siteUrl })
  }
  const localNames = [
    'localhost:3000',
    '[::1]:3000',
    '192.168.1.2',
    'raspberrypi',
    'ZORBO.local',
    'pc.home.arpa',
  ]
  for (const name of localNames)
    expect(await openPage(`http://${name}`), name).toEqual({ ...found, ip: '198.51.100.0' })
  // `10.example` only starts like a private address: it is a name with a dot, and its ending isn't
  // a local one.
  const publicNames = ['zorbotest.com', 'zorbo.xn--p1ai', '10.example', '203.0.113.5', '[2001:db8::5]']
  for (const name of publicNames)
    expect(await openPage(`https://${name}`), name).toMatchObject({ success: false, ip: null })
  // Strangers can forge the page's URL, but they don't visit a site whose own URL is local.
  const forwarded = { 'X-Forwarded-For': '127.0.0.1' }
  // Without a site URL, the forwarding header alone rules out a local visitor. With a local site
  // URL, as in the last of these three cases, that header no longer matters.
  expect(await openPage('http://zorbo.lan', '', forwarded)).toMatchObject({ ip: null })
  expect(await openPage('http://zorbo.lan', 'https://zorbotest.com')).toMatchObject({ ip: null })
  expect(await openPage('http://zorbo.lan', 'http://zorbo.lan', forwarded)).toMatchObject({ success: true })
  await lookUpAddress(requestOf('2804:14c:1:2::3'), options)
  // All successful lookups without an address share one URL, so they add a single entry. The IPv6
  // address keeps only its first three groups, and requests without `Accept-Language` fall back to
  // Portuguese.
  expect(asked).toEqual([
    'https://lookup.example/198.51.100.0?lang=pt-BR',
    'https://lookup.example/?lang=en',
    'https://lookup.example/2804:014c:0001:0000:0000:0000:0000:0000?lang=pt-BR',
  ])
})

test('only lacks the region if the service fails, and asks it once a minute for each network', async () => {
  // The reset clears the calls of the first test, which would otherwise be counted below. The
  // region `X` must not appear, because nothing from an unsuccessful response is used.
  ask.mockReset().mockImplementation(async () => Response.json({ success: false, region: 'X' }))
  for (const ip of ['203.0.113.1', '203.0.113.2']) {
    expect(await lookUpAddress(requestOf(ip), options)).toEqual({
      success: true,
      ip,
      country: 'BR',
      region: null,
      connection: { asn: 7738, isp: 'Rede Recife' },
    })
  }
  expect(ask).toHaveBeenCalledTimes(1)
})
