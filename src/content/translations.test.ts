/*
 * Checks that the site's content matches across languages without comparing wording. Each content
 * tree is flattened into an ordered list of texts per language, and each list must agree with the
 * first language's in length, figures and question marks. A second check finds long texts that
 * occur twice.
 */
import { expect, test } from 'vitest'
import { type Lang, languages } from '#shell/languages.ts'
import { siteFaq } from './faq.data.ts'
import { institutionalPages } from './institutional/pages.ts'
import { cookieSections } from './policies/cookies.data.ts'
import { termsSections } from './policies/terms.data.ts'
import { calculatorFaq, packetLossFaq, pingFaq, radarFaq } from './toolFaqs.data.ts'
import { toolGuideTexts } from './toolGuides.data.ts'

const contents = {
  'site FAQ': siteFaq,
  'calculator FAQ': calculatorFaq,
  'packet-loss FAQ': packetLossFaq,
  'ping FAQ': pingFaq,
  'radar FAQ': radarFaq,
  'about page': institutionalPages.sobre,
  'methodology page': institutionalPages.metodologia,
  'contact page': institutionalPages.contato,
  'tool guides': toolGuideTexts,
  'cookie policy': cookieSections,
  terms: termsSections,
}

test.each(Object.entries(contents))('%s: the same in every language', (_, content) => {
  const [pt, ...others] = languages.map((lang) =>
    textsIn(content, lang).map((text) => ({
      figures: figuresIn(text, lang),
      isQuestion: text.endsWith('?'),
    })),
  )
  for (const other of others) expect(other).toEqual(pt)
  // Short texts may rightly be identical in two languages, so only those over 60 characters must
  // be unique. A long text repeated within one language fails too.
  const texts = languages.flatMap((lang) => textsIn(content, lang).filter((text) => text.length > 60))
  expect(new Set(texts).size, 'a text is not translated').toBe(texts.length)
})

/** Returns all texts of one language, in order. Translations may occur at any level of the content. */
function textsIn(content: unknown, lang: Lang): string[] {
  // A string outside any language key is returned for each language, so a long one fails the
  // uniqueness check.
  if (typeof content === 'string') return [content]
  const record = content as Record<string, unknown>
  return lang in record
    ? textsIn(record[lang], lang)
    : Object.values(record).flatMap((value) => textsIn(value, lang))
}

/**
 * Returns the numbers in a text. In English, swaps the decimal and thousands separators to match the other languages.
 */
function figuresIn(text: string, lang: Lang): string[] {
  const figures = text.match(/\d+(?:[.,]\d+)*/g) ?? []
  const swapped: Record<string, string> = { ',': '.', '.': ',' }
  // English "1,234.5" becomes "1.234,5". Sorting lets a translation mention its figures in another
  // order.
  return figures
    .map((figure) => (lang === 'en' ? figure.replace(/[.,]/g, (mark) => swapped[mark]!) : figure))
    .sort()
}
