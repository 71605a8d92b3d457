import type { FaqItem } from '#shell/heads.ts'
import { isLang, type Lang } from '#shell/languages.ts'
import { siteFaq } from './faq.data.ts'

/** Returns the site's frequently asked questions, in Portuguese if the site isn't available in the language. */
export function faqItems(lang: string): readonly FaqItem[] {
  return siteFaq[isLang(lang) ? lang : 'pt']
}

const homeFaqIndexes = [0, 1, 2, 3, 4, 5, 10, 11]

export function homeFaq(lang: Lang): readonly FaqItem[] {
  const items = faqItems(lang)
  return homeFaqIndexes.flatMap((place) => items[place] ?? [])
}
