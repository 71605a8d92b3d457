/*
 * Checks `findRedirect` with fixed examples, with a brute-force search over awkward URLs, and with
 * one very long path.
 */
import { expect, test } from 'vitest'
import { findRedirect } from './redirects.ts'

test.each([
  ['/', undefined],
  ['/en?a=/', undefined],
  ['/en/guias/o-que-e-ping', undefined],
  ['/en/', '/en'],
  ['/es/guias///?a=1&a=2', '/es/guias?a=1&a=2'],
  ['/en/comparar-servidores/', '/en/servidores'],
  ['/es/teste-velocidade#a', '/es#a'],
  ['//zorbo.example/', '/zorbo.example'],
  ['//', '/'],
  ['//en//faq', '/faq'],
])('%s leads to %s', (href, target) => {
  expect(findRedirect('zorbotest.com', href)?.href).toBe(target)
})

test('no URL redirects to another site', () => {
  const pieces = [
    '/',
    '//',
    '\\',
    '%2F',
    '%5C',
    '.',
    '..',
    '\t',
    '/en',
    'es',
    'zorbo.example',
    'teste-velocidade',
  ]
  // Joins up to four of the 12 pieces after a slash, 22,620 URLs in all. Each redirect is followed
  // until none is left. A fourth in a row fails the test, which also catches loops.
  let urls = ['/']
  for (let length = 1; length <= 4; length++) {
    urls = urls.flatMap((start) => pieces.map((piece) => start + piece))
    for (const url of urls) {
      let href = url
      for (let hops = 0; hops < 4; hops++) {
        const target = findRedirect('zorbotest.com', href)?.href
        if (target === undefined) break
        const { host } = new URL(target, 'https://zorbotest.com')
        if (host !== 'zorbotest.com' || hops === 3) expect.fail(`${url} leads to ${target}`)
        href = target
      }
    }
  }
})

test('a URL with very many slashes is handled quickly', () => {
  const start = performance.now()
  // The slashes are in the middle, so the pattern for trailing slashes can't match. It must fail
  // without retrying from every slash.
  findRedirect('zorbotest.com', `/a${'/'.repeat(200_000)}b`)
  expect(performance.now() - start).toBeLessThan(1000)
})
