import { afterEach, expect, test, vi } from 'vitest'
import { findNetworkOwner } from './networkOwner.ts'

const records: Record<string, string[]> = {
  '0.7.6.201.origin.asn.cymru.com': [
    '3356 | 201.0.0.0/9 | US | arin | 1992-12-01',
    '28573 7738 | 201.6.0.0/17 | BR | lacnic | 2004-02-12',
  ],
  '0.0.0.0.0.0.0.0.0.0.0.0.0.0.0.0.0.0.0.0.1.0.0.0.c.4.1.0.4.0.8.2.origin6.asn.cymru.com': [
    '28573 | 2804:14c::/31 | BR | lacnic | 2012-09-11',
  ],
  'AS28573.asn.cymru.com': ['28573 | BR | lacnic | 1999-05-07 | Claro NXT Telecomunicacoes Ltda, BR'],
}
const resolveTxt = vi.hoisted(() => vi.fn())
vi.mock('node:dns/promises', () => ({ resolveTxt }))
resolveTxt.mockImplementation(async (name: string) => {
  const found = records[name]
  if (!found) throw new Error(`queryTxt ENOTFOUND ${name}`)
  // Long records arrive in several parts.
  return found.map((record) => [record.slice(0, 20), record.slice(20)])
})

afterEach(() => vi.useRealTimers())

const owner = { asn: 28573, provider: 'Claro NXT Telecomunicacoes Ltda', country: 'BR' }

test.each([
  ['201.6.7.8', owner],
  ['2804:14c:1:2:3:4:5:6', owner],
  ['192.168.1.2', null],
  [null, null],
])('the owner of the network of %s is %o', async (ip, found) => {
  expect(await findNetworkOwner(ip)).toEqual(found)
})

test('a visitor waits at most 1.5 seconds for a DNS that doesn’t respond', async () => {
  vi.useFakeTimers()
  resolveTxt.mockReturnValueOnce(new Promise(() => {}))
  const found = findNetworkOwner('201.6.7.8')
  await vi.advanceTimersByTimeAsync(1500)
  expect(await found).toBeNull()
})
