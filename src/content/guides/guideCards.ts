/*
 * Finds guide cards by slug and turns their multilingual title, description and `cta` label into
 * plain strings of one language. A list is first selected by slug, if slugs are given, and then
 * localized card by card.
 */
import type { Lang } from '#shell/languages.ts'
import { type GuideCard, guideCards } from './guideCards.data.ts'

export type TranslatedGuideCard = Omit<GuideCard, 'title' | 'description' | 'cta'> & {
  title: string
  description: string
  cta: { to: GuideCard['cta']['to']; label: string }
}

export function findGuideCard(slug: string): GuideCard | undefined {
  return guideCards.find((card) => card.slug === slug)
}

export function localizeGuideCard(card: GuideCard, lang: Lang): TranslatedGuideCard {
  // The translated fields must follow the spread, or the multilingual originals would overwrite
  // them.
  return {
    ...card,
    title: card.title[lang],
    description: card.description[lang],
    cta: { to: card.cta.to, label: card.cta.label[lang] },
  }
}

/** Returns all guides, or those with the given slugs in the given order. Skips unknown slugs. */
export function listGuideCards(lang: Lang, slugs?: readonly string[]): TranslatedGuideCard[] {
  // `?? []` lets `flatMap` drop an unknown slug, while a repeated slug gives a repeated card. An
  // empty `slugs` array is truthy, so it gives an empty list and not all cards.
  const listed = slugs ? slugs.flatMap((slug) => findGuideCard(slug) ?? []) : guideCards
  return listed.map((card) => localizeGuideCard(card, lang))
}
