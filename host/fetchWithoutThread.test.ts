/*
 * Checks `fetchWithoutThread` against a real local HTTP server under a name that only the fake DNS
 * can resolve, in steps that build on each other because the tested module keeps one resolver
 * between calls.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, test, vi } from 'vitest'
import { fetchWithoutThread } from './fetchWithoutThread.ts'

/** The machine's DNS. Like a real one, each resolver keeps the servers that it has found at its start. */
const dns = vi.hoisted(() => ({ resolve4: vi.fn() }))
vi.mock('node:dns/promises', () => ({
  Resolver: class {
    resolve4 = dns.resolve4
    resolve6 = () => Promise.reject(new Error('ENODATA'))
  },
}))

test('finds a service without a thread, gives up in time while the DNS is silent, and notices a new DNS', async () => {
  const service = createServer(async (request, response) => {
    for await (const body of request) response.writeHead(201).end(`${request.method} ${body}`)
  })
  await new Promise<void>((resolve) => service.listen(0, '127.0.0.1', resolve))
  const url = `http://service.invalid:${(service.address() as AddressInfo).port}`
  const body = new URLSearchParams({ code: 'a&b' })

  dns.resolve4.mockReturnValueOnce(new Promise(() => {}))
  await expect(fetchWithoutThread(url, { signal: AbortSignal.timeout(50) })).rejects.toThrow('timeout')

  dns.resolve4.mockRejectedValue(new Error('ECONNREFUSED'))
  // The resolver in use took the old function when it was created, so replacing it here changes
  // nothing for the next call: that one finds no address, and only then does a new resolver pick
  // up this function.
  dns.resolve4 = vi.fn(async () => ['127.0.0.1'])
  await expect(fetchWithoutThread(url, {})).rejects.toThrow('no address')
  const response = await fetchWithoutThread(url, { method: 'POST', body })
  expect([response.status, await response.text()]).toEqual([201, 'POST code=a%26b'])
  service.close()
})
