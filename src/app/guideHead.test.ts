import { expect, test } from 'vitest'
import { findGuideCard } from '#content/guides/guideCards.ts'
import { guideHead } from './guideHead.ts'

const inEnglish = { context: { i18n: { lang: 'en' as const } } }

test('a guide is marked up as an article, with its sources and without a share image', () => {
  const guide = findGuideCard('o-que-e-ping')!
  const title = guide.title.en
  const { meta, scripts } = guideHead({ match: inEnglish, loaderData: { guide } })
  expect(meta).toContainEqual({ title: `${title} | ZorboTest` })
  expect(meta).toContainEqual({ property: 'og:type', content: 'article' })
  expect(JSON.stringify(meta)).not.toMatch(/og:image|twitter:image/)
  const [article, trail] = JSON.parse(scripts![0]!.children)
  expect(article).toMatchObject({
    '@type': 'TechArticle',
    inLanguage: 'en',
    dateModified: '2026-11-18',
    mainEntityOfPage: '/en/guias/o-que-e-ping',
    author: { url: '/en' },
    citation: [expect.stringContaining('resource-timing'), expect.stringContaining('rfc7567')],
  })
  expect(trail.itemListElement).toMatchObject([{ name: 'Guides', item: '/en/guias' }, { name: title }])
})

test('an unknown guide asks not to be indexed', () => {
  expect(guideHead({ match: inEnglish })).toEqual({
    meta: [{ title: 'Guia não encontrado' }, { name: 'robots', content: 'noindex' }],
  })
})
