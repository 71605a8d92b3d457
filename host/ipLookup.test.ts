import type { ServerRequest } from 'srvx'
import { afterEach, expect, test, vi } from 'vitest'
import { describeAddress, lookUpAddress } from './ipLookup.ts'
import { visitorOf } from './visitor.ts'

afterEach(() => vi.unstubAllGlobals())

const options = { trustProxy: true, lookupService: 'https://lookup.example/' }
const requestOf = (ip: string, headers = {}) =>
  Object.assign(new Request('http://host/api/lookup?fields=success,ip,country', { headers }), {
    ip,
  }) as ServerRequest

test('returns the requested fields of what the lookup service knows, in the visitor’s language', async () => {
  const asked: string[] = []
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(url)
    return Response.json({ success: true, ip: '198.51.100.1', country: 'Brasil', city: 'Recife' })
  })
  const found = { success: true, ip: '198.51.100.1', country: 'Brasil' }
  const proxied = { 'X-Forwarded-For': '198.51.100.1' }
  expect(await lookUpAddress(requestOf('198.51.100.1', proxied), options)).toEqual(found)
  // The public address of a browser on the host's own machine is the host's.
  const local = requestOf('127.0.0.1', { 'Accept-Language': 'en-GB' })
  expect(describeAddress(visitorOf(local, options))).toMatchObject({ ip: null, version: null })
  expect(await lookUpAddress(local, options)).toEqual(found)
  expect(asked).toEqual(['https://lookup.example/198.51.100.1?lang=pt-BR', 'https://lookup.example/?lang=en'])
})

test('returns what the host knows if the service fails, and asks it only once a minute for each address', async () => {
  const ask = vi.fn(async () => Response.json({ success: false, country: 'X' }))
  vi.stubGlobal('fetch', ask)
  const request = requestOf('198.51.100.2', { 'CF-IPCountry': 'BR' })
  for (const _ of [1, 2]) {
    expect(await lookUpAddress(request, options)).toEqual({
      success: true,
      ip: '198.51.100.2',
      country: 'BR',
    })
  }
  expect(ask).toHaveBeenCalledTimes(1)
})
