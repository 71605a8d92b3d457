import type { Lang } from '#shell/languages.ts'
import { guideCards } from './guideCards.data.ts'
import { findGuideCard, localizeGuideCard, type ShownCard } from './guideCards.ts'
import { baseSections, type GuideSection, loadGuideText } from './guideText.ts'

/** A whole guide. */
export interface Guide extends ShownCard {
  sections: readonly GuideSection[]
}

/** Pages fetch one text at a time. Here are all at once, for whoever goes through them, as the tests do. */
const texts = new Map(
  await Promise.all(guideCards.map(async ({ slug }) => [slug, await loadGuideText(slug)] as const)),
)

/** In Portuguese, without what only Portuguese readers get further on. */
export const guides: readonly Guide[] = guideCards.map((card) => ({
  ...localizeGuideCard(card, 'pt'),
  sections: baseSections(texts.get(card.slug)!, 'pt'),
}))

export function findGuide(slug: string): Guide | undefined {
  return guides.find((guide) => guide.slug === slug)
}

/** The guide as a language shows it. One without a translation stays as it is. */
export function localizeGuide(guide: Guide, lang: Lang): Guide {
  const card = findGuideCard(guide.slug)
  const text = texts.get(guide.slug)
  if (!card || !text) return guide
  if (lang === 'pt') return { ...guide, sections: [...guide.sections, ...text.extraSectionsPt] }
  const { title, description, cta } = localizeGuideCard(card, lang)
  return {
    ...guide,
    title,
    description,
    cta: { ...guide.cta, label: cta.label },
    sections: baseSections(text, lang),
  }
}

export function listGuides(lang: Lang): Guide[] {
  return guides.map((guide) => localizeGuide(guide, lang))
}
