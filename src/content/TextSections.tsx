/*
 * Turns sections that carry every language into sections in one language, and renders those.
 * `TextSections` does both steps with the visitor's language; the two steps are also exported, for
 * callers that already have a language or translated texts.
 */
import type { ReactNode } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import type { Lang, Localized, LocalizedString } from '#shell/languages.ts'

/**
 * `Text` is whatever a paragraph holds in one language: by default anything React can render, or a
 * narrower type such as plain strings.
 */
export interface TextSection<Text = ReactNode> {
  title: LocalizedString
  paragraphs: readonly Localized<Text>[]
}

export interface TranslatedSection<Text = ReactNode> {
  title: string
  paragraphs: readonly Text[]
}

export function localizeSections<Text>(
  sections: readonly TextSection<Text>[],
  lang: Lang,
): TranslatedSection<Text>[] {
  // Builds new objects in the same order and leaves the given sections unchanged.
  return sections.map(({ title, paragraphs }) => ({
    title: title[lang],
    paragraphs: paragraphs.map((paragraph) => paragraph[lang]),
  }))
}

/** Shows headings and their paragraphs in the visitor's language. */
export function TextSections({ sections }: { sections: readonly TextSection[] }) {
  const { lang } = useI18n()
  return <TranslatedSections sections={localizeSections(sections, lang)} />
}

export function TranslatedSections({ sections }: { sections: readonly TranslatedSection[] }) {
  // Positions serve as keys, so a change of language updates the same elements instead of
  // replacing them.
  return sections.map(({ title, paragraphs }, section) => (
    <section key={section} className="first:[&>h2]:mt-0">
      <h2>{title}</h2>
      {paragraphs.map((paragraph, index) => (
        <p key={index}>{paragraph}</p>
      ))}
    </section>
  ))
}
