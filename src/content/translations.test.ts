import { expect, test } from 'vitest'
import { type Lang, type Localized, languages } from '#shell/languages.ts'
import { siteFaq } from './faq.data.ts'
import { calculatorFaq, packetLossFaq, pingFaq } from './toolFaqs.data.ts'

const contents: Record<string, Localized<unknown>> = {
  'site FAQ': siteFaq,
  'calculator FAQ': calculatorFaq,
  'packet-loss FAQ': packetLossFaq,
  'ping FAQ': pingFaq,
}

test.each(Object.entries(contents))('the %s says the same in every language', (_, content) => {
  const [pt, ...others] = languages.map((lang) => textsIn(content[lang]).map((text) => outline(text, lang)))
  for (const other of others) expect(other).toEqual(pt)
})

/** Every text inside, in order. */
function textsIn(content: unknown): string[] {
  if (typeof content === 'string') return [content]
  return Object.values(content as object).flatMap(textsIn)
}

/** The figures that a text states: they survive translation, apart from the English point and comma. */
function outline(text: string, lang: Lang): string[] {
  const figures = text.match(/\d+(?:[.,]\d+)*/g) ?? []
  const swapped: Record<string, string> = { ',': '.', '.': ',' }
  return figures
    .map((figure) => (lang === 'en' ? figure.replace(/[.,]/g, (mark) => swapped[mark]!) : figure))
    .sort()
}
