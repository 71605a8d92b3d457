import type { FaqItem } from '#shell/heads.ts'
import type { Lang } from '#shell/languages.ts'

export function faqItems(_lang: Lang): readonly FaqItem[] {
  return []
}
