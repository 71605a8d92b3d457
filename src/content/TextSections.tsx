import type { ReactNode } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import type { Localized, LocalizedString } from '#shell/languages.ts'

export interface TextSection {
  title: LocalizedString
  paragraphs: readonly Localized<ReactNode>[]
}

/** Headings with their paragraphs, in the visitor's language. */
export function TextSections({ sections }: { sections: readonly TextSection[] }) {
  const { tr } = useI18n()
  return sections.map(({ title, paragraphs }) => (
    <section key={title.pt} className="first:[&>h2]:mt-0">
      <h2>{tr(title)}</h2>
      {paragraphs.map((paragraph, index) => (
        <p key={index}>{tr(paragraph)}</p>
      ))}
    </section>
  ))
}
