/*
 * Checks how many distinct questions each language has, the fallback to Portuguese, and which
 * places of the full list the home page takes.
 */
import { expect, test } from 'vitest'
import { languages } from '#shell/languages.ts'
import { faqItems, homeFaq } from './faq.ts'

test('the site answers thirteen questions, in Portuguese for unknown languages', () => {
  for (const lang of languages) expect(new Set(faqItems(lang).map(({ q }) => q)).size).toBe(13)
  expect(faqItems('fr')).toBe(faqItems('pt'))
  expect(faqItems('es')).not.toBe(faqItems('pt'))
})

test('the home page answers the general questions and leaves the definitions to the FAQ page', () => {
  // Places count from 1, so 0 would mean that a question is missing from the full list.
  const places = homeFaq('en').map(({ q }) => faqItems('en').findIndex((item) => item.q === q) + 1)
  expect(places).toEqual([1, 2, 3, 4, 5, 6, 11, 12])
})
