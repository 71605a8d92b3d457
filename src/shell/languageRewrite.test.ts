import { expect, test } from 'vitest'
import { languageRewrite } from './languageRewrite.ts'
import type { Lang } from './languages.ts'

test('routes are matched without the prefix and links get it back', () => {
  const i18n: { lang: Lang } = { lang: 'pt' }
  const rewrite = languageRewrite(i18n)
  const read = (path: string) => rewrite.input({ url: new URL(path, 'http://site') }).pathname
  const write = (path: string) => rewrite.output({ url: new URL(path, 'http://site') }).pathname

  expect(read('/en/faq?x=1')).toBe('/faq')
  expect(i18n.lang).toBe('en')
  expect(['/teste-ping', '/', '/api/test/ping', '/favicon.ico', '/manifest.webmanifest'].map(write)).toEqual([
    '/en/teste-ping',
    '/en',
    '/api/test/ping',
    '/favicon.ico',
    '/manifest.webmanifest',
  ])
  // `output` must not change the URL that it receives: the router also compares that URL with the open page's.
  const own = new URL('/faq', 'http://site')
  rewrite.output({ url: own })
  expect(own.pathname).toBe('/faq')
  expect(read('/faq')).toBe('/faq')
  expect(write('/teste-ping')).toBe('/teste-ping')
})
