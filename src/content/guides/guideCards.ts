import type { Lang } from '#shell/languages.ts'
import { type GuideCard, guideCards } from './guideCards.data.ts'

/** What one language shows of a guide wherever its text isn't needed. */
export type ShownCard = Omit<GuideCard, 'title' | 'description' | 'cta'> & {
  title: string
  description: string
  cta: { to: GuideCard['cta']['to']; label: string }
}

export function findGuideCard(slug: string): GuideCard | undefined {
  return guideCards.find((card) => card.slug === slug)
}

export function localizeGuideCard(card: GuideCard, lang: Lang): ShownCard {
  return {
    ...card,
    title: card.title[lang],
    description: card.description[lang],
    cta: { to: card.cta.to, label: card.cta.label[lang] },
  }
}

/** All guides, or those with the given slugs in their order; a slug without a guide is left out. */
export function listGuideCards(lang: Lang, slugs?: readonly string[]): ShownCard[] {
  const listed = slugs ? slugs.flatMap((slug) => findGuideCard(slug) ?? []) : guideCards
  return listed.map((card) => localizeGuideCard(card, lang))
}
