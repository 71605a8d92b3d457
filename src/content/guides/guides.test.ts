/*
 * Checks the content of all guides, not just the functions that serve it. Importing `guides.ts`
 * loads every text first, so a text that fails to load stops the whole run. The tests then go from
 * lookup and card data to the sections of each guide in each language. Their limits on counts and
 * lengths are rules for the writers: adding a section or paragraph can require a change here.
 */
import { expect, test } from 'vitest'
import { languages } from '#shell/languages.ts'
import { loadGuide } from './guideRoute.ts'
import { findGuide, guides, listGuides, localizeGuide } from './guides.ts'

test('a guide is found by its exact slug only', () => {
  // `toBe` compares identity, so the lookup must return the listed object itself. The index also
  // fixes this guide as the third card.
  expect(findGuide('o-que-e-ping')).toBe(guides[2])
  // `constructor` would be found if the lookup ever became a plain object indexed by slug, since
  // objects inherit that key.
  for (const slug of ['O-QUE-E-PING', 'o-que-e-ping/', ' o-que-e-ping', '', 'constructor'])
    expect(findGuide(slug)).toBeUndefined()
})

test('guides have different titles, and descriptions of a suitable length in every language', () => {
  expect(new Set(guides.map((guide) => guide.slug)).size).toBe(guides.length)
  for (const lang of languages) {
    const listed = listGuides(lang)
    expect(listed.map((guide) => guide.slug)).toEqual(guides.map((guide) => guide.slug))
    expect(new Set(listed.map((guide) => guide.title)).size).toBe(guides.length)
    for (const { slug, description } of listed) {
      // Both limits are inclusive: 66 and 121 characters pass, 65 and 122 fail. The second
      // argument names the language and slug in a failure.
      expect(description.length, `${lang} ${slug}`).toBeGreaterThanOrEqual(66)
      expect(description.length, `${lang} ${slug}`).toBeLessThanOrEqual(121)
    }
  }
})

test('every guide refers to three others', () => {
  // The slug and three different others make 4. A guide that lists itself, or one of the three
  // twice, gives only 3.
  for (const { slug, related } of guides) expect(new Set([slug, ...related]).size).toBe(4)
})

test('an unknown guide is not found', async () => {
  await expect(loadGuide('nao-existe')).rejects.toMatchObject({ isNotFound: true })
})

/**
 * Paragraphs in each Portuguese-only section, in order. A guide that is not listed must have one
 * paragraph in each of its three.
 */
const extraParagraphCounts: Record<string, number[]> = {
  'como-saber-se-minha-internet-e-boa': [2, 2, 1],
  'como-testar-a-velocidade-da-internet': [2, 2, 1],
  'o-que-e-ping': [2, 1, 1],
}
const slugsWithFiveSections = [
  'como-testar-a-velocidade-da-internet',
  'o-que-e-ping',
  'o-que-e-jitter',
  'o-que-e-perda-de-pacotes',
]

/** Letters and short words that reveal which language a paragraph is in. */
const languagePatterns = { pt: /[ãõç]| (um|os|em) /, en: / the /, es: / (el|la|y) / }

test.each(guides)('the text of $slug is complete in every language, without markup or links', (guide) => {
  const { slug, sections: base } = guide
  expect(base.length).toBe(slugsWithFiveSections.includes(slug) ? 5 : 4)
  // `guide` holds only the shared sections, and the Portuguese version appends the extra ones, so
  // cutting off `base.length` sections leaves just the extras.
  const extras = localizeGuide(guide, 'pt').sections.slice(base.length)
  expect(extras.map(({ p }) => p.length)).toEqual(extraParagraphCounts[slug] ?? [1, 1, 1])
  const paragraphs = languages.flatMap((lang) => {
    const { sections } = localizeGuide(guide, lang)
    // With 4 shared sections, Portuguese has 7 and the other languages have 4.
    expect(sections.length).toBe(lang === 'pt' ? base.length + 3 : base.length)
    expect(new Set(sections.map(({ h }) => h)).size).toBe(sections.length)
    for (const { h, p } of sections) {
      // Allows 6 to 62 characters, with no space at either end.
      expect(h).toMatch(/^\S.{4,60}\S$/)
      for (const paragraph of p) {
        // At least 152 characters: one at the start, 150 or more between, and the closing mark.
        expect(paragraph).toMatch(/^\S.{150,}[.?!]$/)
        expect(paragraph).toMatch(languagePatterns[lang])
        // Besides markup and web addresses, this rejects line breaks, double spaces and site paths
        // such as `/guias` at the start or after a space.
        expect(paragraph).not.toMatch(/[<>{}[\]*`\n]|https?:|www\.|\w\.com\b| {2}|(^|\s)\/\w/)
      }
    }
    return sections.flatMap(({ p }) => p)
  })
  // Compares the paragraphs of all languages together, so a text copied into another language
  // without translation fails, as does one used twice.
  expect(new Set(paragraphs).size).toBe(paragraphs.length)
})
