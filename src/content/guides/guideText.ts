import type { Lang, LocalizedString } from '#shell/languages.ts'
import type { GuideSlug } from './guides.data.ts'

/** A heading and its paragraphs, plain text in one language. */
export interface GuideSection {
  h: string
  p: readonly string[]
}

export interface GuideText {
  /** One paragraph each, in every language. */
  sections: readonly { h: LocalizedString; p: LocalizedString }[]
  /** Further sections that only Portuguese readers get, after the others. */
  extraSectionsPt: readonly GuideSection[]
}

/** Fetches the text of one guide, in all languages so that switching between them needs no request. */
export async function loadGuideText(slug: GuideSlug): Promise<GuideText> {
  const module: { text: GuideText } = await import(`./texts/${slug}.data.ts`)
  return module.text
}

export function guideSections({ sections, extraSectionsPt }: GuideText, lang: Lang): GuideSection[] {
  const translated = sections.map(({ h, p }) => ({ h: h[lang], p: [p[lang]] }))
  return lang === 'pt' ? [...translated, ...extraSectionsPt] : translated
}
