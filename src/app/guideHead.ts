import { findGuideCard, localizeGuideCard } from '#content/guides/guideCards.ts'
import { guideReviewDate, guideSourceIds, guideSources } from '#content/guides/guideSources.ts'
import { absoluteUrl, buildHead, jsonLd, type PageHead, siteName, withoutShareImage } from '#shell/heads.ts'
import { languageTags, localizePath, trilingual } from '#shell/languages.ts'
import { routeLanguage } from './routerContext.ts'

type GuideRoute = Parameters<typeof routeLanguage>[0] & { loaderData?: { guide: { slug: string } } }

const guidesName = trilingual('Guias', 'Guides', 'Guías')

/** Returns the head of a guide's page, or that of the not-found page if there is no such guide. */
export function guideHead(route: GuideRoute): Partial<PageHead> {
  const guide = findGuideCard(route.loaderData?.guide.slug ?? '')
  if (!guide) return { meta: [{ title: 'Guia não encontrado' }, { name: 'robots', content: 'noindex' }] }
  const lang = routeLanguage(route)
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
