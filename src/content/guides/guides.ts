import type { Lang } from '#shell/languages.ts'
import { type GuideRecord, guides } from './guides.data.ts'

/** A guide as one language shows it. */
export type Guide = Omit<GuideRecord, 'title' | 'description' | 'cta'> & {
  title: string
  description: string
  cta: { to: GuideRecord['cta']['to']; label: string }
}

export function findGuide(slug: string): GuideRecord | undefined {
  return guides.find((guide) => guide.slug === slug)
}

export function localizeGuide(guide: GuideRecord, lang: Lang): Guide {
  return {
    ...guide,
    title: guide.title[lang],
    description: guide.description[lang],
    cta: { to: guide.cta.to, label: guide.cta.label[lang] },
  }
}

/** All guides, or those with the given slugs in their order; a slug without a guide is left out. */
export function listGuides(lang: Lang, slugs?: readonly string[]): Guide[] {
  const listed = slugs ? slugs.flatMap((slug) => findGuide(slug) ?? []) : guides
  return listed.map((guide) => localizeGuide(guide, lang))
}
