import type { Lang } from '#shell/languages.ts'
import { guideCards } from './guideCards.data.ts'
import { findGuideCard, localizeGuideCard, type TranslatedGuideCard } from './guideCards.ts'
import { baseSections, type GuideSection, loadGuideText } from './guideText.ts'

/** A guide with its text, in one language. */
export interface Guide extends TranslatedGuideCard {
  sections: readonly GuideSection[]
}

/** Loads all guides' texts, for code that needs every guide, such as tests. Pages load one guide's text at a time. */
const texts = new Map(
  await Promise.all(guideCards.map(async ({ slug }) => [slug, await loadGuideText(slug)] as const)),
)

/** All guides in Portuguese, with only the sections that exist in every language. */
export const guides: readonly Guide[] = guideCards.map((card) => ({
  ...localizeGuideCard(card, 'pt'),
  sections: baseSections(texts.get(card.slug)!, 'pt'),
}))

export function findGuide(slug: string): Guide | undefined {
  return guides.find((guide) => guide.slug === slug)
}

/** Returns a guide in the given language. An unknown guide is returned unchanged. */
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
