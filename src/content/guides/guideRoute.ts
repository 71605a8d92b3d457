import { notFound } from '@tanstack/react-router'
import { absoluteUrl, buildHead, jsonLd, type PageHead, siteName, withoutShareImage } from '#shell/heads.ts'
import { type Lang, languageTags, localizePath, trilingual } from '#shell/languages.ts'
import type { GuideCard } from './guideCards.data.ts'
import { findGuideCard, localizeGuideCard } from './guideCards.ts'
import { guideReviewDate, guideSourceIds, guideSources } from './guideSources.ts'
import { loadGuideText } from './guideText.ts'

const guidesName = trilingual('Guias', 'Guides', 'Guías')

/** What the page of one guide needs. An unknown slug ends in the site's not-found page. */
export async function loadGuide(slug: string) {
  const guide = findGuideCard(slug)
  if (!guide) throw notFound()
  return { guide, text: await loadGuideText(guide.slug) }
}

/** The head of an article; without a guide, that of the not-found page. */
export function guideHead(guide: GuideCard | undefined, lang: Lang): Partial<PageHead> {
  if (!guide) return { meta: [{ title: 'Guia não encontrado' }, { name: 'robots', content: 'noindex' }] }
  const { title, description, slug } = localizeGuideCard(guide, lang)
  const path = `/guias/${slug}`
  const urlOf = (plainPath: string) => absoluteUrl(localizePath(plainPath, lang))
  const organization = { '@type': 'Organization', name: siteName, url: urlOf('/') }
  const head = withoutShareImage(buildHead({ title, description, path, type: 'article' }, lang))
  head.scripts.push(
    jsonLd([
      {
        '@type': 'TechArticle',
        headline: title,
        description,
        inLanguage: languageTags[lang],
        dateModified: guideReviewDate,
        mainEntityOfPage: urlOf(path),
        isAccessibleForFree: true,
        author: organization,
        publisher: {
          ...organization,
          logo: { '@type': 'ImageObject', url: absoluteUrl('/icon-512.png') },
        },
        citation: guideSourceIds[slug].map((id) => guideSources[id].url),
      },
      {
        '@type': 'BreadcrumbList',
        itemListElement: [
          { '@type': 'ListItem', position: 1, name: guidesName[lang], item: urlOf('/guias') },
          { '@type': 'ListItem', position: 2, name: title, item: urlOf(path) },
        ],
      },
    ]),
  )
  return head
}
