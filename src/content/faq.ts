import type { FaqItem } from '#shell/heads.ts'
import { isLang, type Lang } from '#shell/languages.ts'
import { siteFaq } from './faq.data.ts'

/** The site's frequently asked questions; Portuguese for any language the site doesn't speak. */
export function faqItems(lang: string): readonly FaqItem[] {
  return siteFaq[isLang(lang) ? lang : 'pt']
}

/** Places in the site's questions of those that the home page answers. */
const homePlaces = [0, 1, 2, 3, 4, 5, 10, 11]

export function homeFaq(lang: Lang): readonly FaqItem[] {
  const items = faqItems(lang)
  return homePlaces.flatMap((place) => items[place] ?? [])
}
