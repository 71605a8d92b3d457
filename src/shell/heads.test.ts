/*
 * Checks heads built from one shared page input: titles and language links, the home page's
 * exceptions, the removal of the share image, and the escaping of structured data. The expected
 * link URLs are root-relative, so these tests need an empty `siteUrl`, whereas the share image
 * must be absolute even then.
 */
import { expect, test } from 'vitest'
import { buildHead, jsonLd, withoutShareImage } from './heads.ts'
import { trilingual } from './languages.ts'

const tools = {
  title: trilingual('Ferramentas', 'Tools', 'Herramientas'),
  description: 'd',
  path: '/ferramentas',
}

test('an inner page has its title, its canonical URL and one alternate per language', () => {
  const { meta, links, scripts } = buildHead(tools, 'en')
  expect(meta).toContainEqual({ title: 'Tools | ZorboTest' })
  expect(meta).toContainEqual({ property: 'og:locale', content: 'en_US' })
  // `toEqual` compares the whole list, so the order counts too: the canonical link, the languages,
  // then `x-default`.
  expect(links).toEqual([
    { rel: 'canonical', href: '/en/ferramentas' },
    { rel: 'alternate', hrefLang: 'pt-BR', href: '/ferramentas' },
    { rel: 'alternate', hrefLang: 'en', href: '/en/ferramentas' },
    { rel: 'alternate', hrefLang: 'es', href: '/es/ferramentas' },
    { rel: 'alternate', hrefLang: 'x-default', href: '/ferramentas' },
  ])
  expect(scripts).toEqual([])
})

test('the home page’s title has no suffix, and the share image’s URL is always absolute', () => {
  const { meta } = buildHead({ ...tools, path: '/' })
  expect(meta).toContainEqual({ title: 'Ferramentas' })
  const image = meta.find((entry) => 'property' in entry && entry.property === 'og:image')
  expect(image).toMatchObject({
    content: expect.stringMatching(/^https:.*\/zorbotest-share-2026-11-08\.jpg$/),
  })
})

test('a page without a share image keeps the rest of its head', () => {
  const names = withoutShareImage(buildHead(tools)).meta.map((entry) => Object.values(entry).join())
  // Each entry was joined to a text such as `og:image:width,1200`. The colon in the pattern
  // matters: `summary_large_image` has none before `image`, so the card type isn't caught.
  expect(names.filter((name) => /:image/.test(name))).toEqual([])
  expect(names).toContain('twitter:card,summary_large_image')
})

test('text in structured data cannot end its script element', () => {
  const { children } = jsonLd({ name: '</script><b>' })
  expect(children).not.toContain('<')
  expect(JSON.parse(children).name).toBe('</script><b>')
})
