import type { Lang, LocalizedString } from '#shell/languages.ts'
import type { GuideSlug } from './guideCards.data.ts'

/** A heading and its paragraphs, as plain text in one language. */
export interface GuideSection {
  h: string
  p: readonly string[]
}

export interface GuideText {
  /** The sections that exist in every language, each with one paragraph. */
  sections: readonly { h: LocalizedString; p: LocalizedString }[]
  /** More sections at the end, which only exist in Portuguese. */
  extraSectionsPt: readonly GuideSection[]
}

/** Fetches the text of one guide, in all languages so that switching between them needs no request. */
export async function loadGuideText(slug: GuideSlug): Promise<GuideText> {
  const module: { text: GuideText } = await import(`./texts/${slug}.data.ts`)
  return module.text
}

export function guideSections(text: GuideText, lang: Lang): GuideSection[] {
  return [...baseSections(text, lang), ...(lang === 'pt' ? text.extraSectionsPt : [])]
}

/** Returns the sections that exist in every language. */
export function baseSections({ sections }: GuideText, lang: Lang): GuideSection[] {
  return sections.map(({ h, p }) => ({ h: h[lang], p: [p[lang]] }))
}
