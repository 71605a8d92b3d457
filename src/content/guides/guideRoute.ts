import { notFound } from '@tanstack/react-router'
import { findGuideCard } from './guideCards.ts'
import { loadGuideText } from './guideText.ts'

/** Loads the guide for its page. An unknown slug leads to the not-found page. */
export async function loadGuide(slug: string) {
  const guide = findGuideCard(slug)
  if (!guide) throw notFound()
  return { guide, text: await loadGuideText(guide.slug) }
}
