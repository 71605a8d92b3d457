import type { FaqItem } from '#shell/heads.ts'
import { isLang } from '#shell/languages.ts'
import { siteFaq } from './faq.data.ts'

/** The site's frequently asked questions; Portuguese for any language the site doesn't speak. */
export function faqItems(lang: string): readonly FaqItem[] {
  return siteFaq[isLang(lang) ? lang : 'pt']
}
