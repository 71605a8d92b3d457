import { notFound } from '@tanstack/react-router'
import { findGuideCard } from './guideCards.ts'
import { loadGuideText } from './guideText.ts'

/** What the page of one guide needs. An unknown slug ends in the site's not-found page. */
export async function loadGuide(slug: string) {
  const guide = findGuideCard(slug)
  if (!guide) throw notFound()
  return { guide, text: await loadGuideText(guide.slug) }
}
