/*
 * Builds the metadata of a page's head as plain data: meta entries, links and structured-data
 * scripts. `buildHead` picks the texts for one language, derives the page's URLs from its
 * unprefixed path, and adds a FAQ script if there are questions. `withoutShareImage` can then
 * filter the result. Page links start with `siteUrl` and become root-relative if it is empty, but
 * the share image uses `publicSiteUrl`, which falls back to `defaultSiteUrl`.
 */
import {
  type Lang,
  type LocalizedString,
  languages,
  languageTags,
  localizePath,
  ogLocales,
} from './languages.ts'
import { defaultSiteUrl, siteUrl } from './settings.ts'

export interface FaqItem {
  q: string
  a: string
}

export interface HeadInput {
  title: string | LocalizedString
  description: string | LocalizedString
  /** Without the language prefix. */
  path: string
  type?: string
  /**
   * An empty list counts as none: the head then gets no FAQ script.
   */
  faq?: readonly FaqItem[]
}

type HeadMeta = { title: string } | { name: string; content: string } | { property: string; content: string }
interface HeadLink {
  rel: string
  href: string
  hrefLang?: string
  type?: string
}
interface HeadScript {
  type: string
  children: string
}
export interface PageHead {
  meta: HeadMeta[]
  links: HeadLink[]
  scripts: HeadScript[]
}

export const siteName = 'ZorboTest'
/** The site's absolute URL, even if `siteUrl` is empty. */
export const publicSiteUrl = siteUrl || defaultSiteUrl
/** Part of the share image's URL. It changes with the image, so that caches don't keep showing the old one. */
export const shareImageDate = '2026-11-08'
const shareImageUrl = `${publicSiteUrl}/zorbotest-share-${shareImageDate}.jpg`

/**
 * Joins by plain concatenation, so `path` must start with a slash.
 */
export function absoluteUrl(path: string): string {
  return siteUrl + path
}

export function buildHead(input: HeadInput, lang: Lang = 'pt'): PageHead {
  const { path, faq } = input
  const titleText = textIn(input.title, lang)
  // The home page's title stands alone. Elsewhere the site name follows: `Tools` becomes `Tools |
  // ZorboTest`.
  const title = path === '/' ? titleText : `${titleText} | ${siteName}`
  const description = textIn(input.description, lang)
  const pageUrl = absoluteUrl(localizePath(path, lang))
  return {
    meta: [
      { title },
      { name: 'description', content: description },
      { property: 'og:title', content: title },
      { property: 'og:description', content: description },
      { property: 'og:url', content: pageUrl },
      { property: 'og:locale', content: ogLocales[lang] },
      { property: 'og:type', content: input.type ?? 'website' },
      { property: 'og:image', content: shareImageUrl },
      { property: 'og:image:width', content: '1200' },
      { property: 'og:image:height', content: '630' },
      { property: 'og:image:alt', content: siteName },
      { name: 'twitter:card', content: 'summary_large_image' },
      { name: 'twitter:title', content: title },
      { name: 'twitter:description', content: description },
      { name: 'twitter:image', content: shareImageUrl },
    ],
    links: [
      { rel: 'canonical', href: pageUrl },
      ...languages.map((other) => ({
        rel: 'alternate',
        hrefLang: languageTags[other],
        href: absoluteUrl(localizePath(path, other)),
      })),
      { rel: 'alternate', hrefLang: 'x-default', href: absoluteUrl(path) },
    ],
    scripts: faq?.length ? [faqScript(faq)] : [],
  }
}

/** Returns the head without its share image, for pages whose shared links shouldn't show a preview image. */
export function withoutShareImage(head: PageHead): PageHead {
  // The prefix also catches the image's width, height and alt text, which would otherwise describe
  // an image that is gone. The `twitter:card` entry stays.
  const isShareImage = (entry: HeadMeta) =>
    ('property' in entry && entry.property.startsWith('og:image')) ||
    ('name' in entry && entry.name === 'twitter:image')
  return { ...head, meta: head.meta.filter((entry) => !isShareImage(entry)) }
}

/** Returns a structured-data script. Escaping "<" keeps the data from closing the script element. */
export function jsonLd(data: Record<string, unknown> | Record<string, unknown>[]): HeadScript {
  const content = Array.isArray(data)
    ? data.map((entry) => ({ '@context': 'https://schema.org', ...entry }))
    : { '@context': 'https://schema.org', ...data }
  // JSON has `<` only inside strings, where the escape means the same character. Parsing therefore
  // gives back the original text.
  return { type: 'application/ld+json', children: JSON.stringify(content).replaceAll('<', '\\u003c') }
}

function faqScript(faq: readonly FaqItem[]): HeadScript {
  return jsonLd({
    '@type': 'FAQPage',
    mainEntity: faq.map(({ q, a }) => ({
      '@type': 'Question',
      name: q,
      acceptedAnswer: { '@type': 'Answer', text: a },
    })),
  })
}

/**
 * A plain string is used unchanged in every language.
 */
function textIn(text: string | LocalizedString, lang: Lang): string {
  return typeof text === 'string' ? text : text[lang]
}
