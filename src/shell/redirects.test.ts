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
])('%s leads to %s', (href, target) => {
  expect(findRedirect('zorbotest.com', href)?.href).toBe(target)
})
