import type { ServerRequest } from 'srvx'
import { expect, test } from 'vitest'
import { networkOf, visitorOf } from './visitor.ts'

test.each([
  ['203.0.113.7', '203.0.113.8', false],
  ['203.0.113.7', '::ffff:203.0.113.7', true],
  ['2001:db8:0:1:2:3:4:5', '2001:DB8::1:f:0:0:1', true],
  ['::ffff:cb00:7107', '::ffff:cb00:7108', false],
  ['2001:db8:0:1::', '2001:db8:0:ff::', true],
  ['2001:db8:0:1::', '2001:db8:0:101::', false],
  ['2001:db8::', '2001:db8::1', true],
  ['::1', '2001:db8::1', false],
  ['203.0.113.7:50123', '203.0.113.7:50124', true],
  ['[2001:db8::1]:50123', '2001:db8::2', true],
  ['203.0.113.7:50123', '203.0.113.8:50123', false],
])('%s and %s count as one visitor: %s', (one, other, isSame) => {
  expect(networkOf(one) === networkOf(other)).toBe(isSame)
})

test('no local address is taken for a visitor’s public one', () => {
  const find = (ip: string) =>
    visitorOf({ ip, headers: new Headers() } as ServerRequest, { trustProxy: true }).ip
  const local = ['::ffff:10.0.0.1', '172.31.0.1', '169.254.8.1', '100.64.0.3', '100.127.0.1', 'fd00::2']
  expect(local.map(find)).toEqual(local.map(() => null))
  const open = ['172.32.0.1', '169.253.8.1', '100.63.0.3', '100.128.0.1', '2804:14c::2']
  expect(open.map(find)).toEqual(open)
})
