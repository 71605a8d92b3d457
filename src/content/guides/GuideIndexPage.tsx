/*
 * Renders the list of guides, each a link with its title and description in the current language.
 * The language steers two paths: tr picks the page's own texts from their three versions, and
 * listGuideCards returns the cards with a single string for each text. The page keeps no state of
 * its own, so it simply renders again when the language changes.
 */
import { Link } from '@tanstack/react-router'
import { ArrowRight } from 'lucide-react'
import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { trilingual } from '#shell/languages.ts'
import { listGuideCards } from './guideCards.ts'

/**
 * The arguments are Portuguese, English and Spanish, in this order. All are plain strings, so a
 * swap would compile and show the wrong language.
 */
const eyebrow = trilingual('Central de guias', 'Guide center', 'Centro de guías')
const title = trilingual(
  'Entenda sua internet sem complicação',
  'Understand your internet, no complications',
  'Entiende tu internet sin complicaciones',
)
const introduction = trilingual(
  'Diagnósticos práticos, exemplos explicados e fontes para entender o que os resultados dizem — e o que não dizem.',
  'Practical diagnostics, worked examples and sources to understand what results tell you — and what they do not.',
  'Diagnósticos prácticos, ejemplos explicados y fuentes para entender qué dicen los resultados y qué no.',
)

export function GuideIndexPage() {
  // The slug serves both as the React key and as the link's parameter. It doesn't depend on lang,
  // so after a change of language React updates the same list items instead of replacing them.
  const { lang, tr } = useI18n()
  return (
    <>
      <PageHeader eyebrow={tr(eyebrow)} title={tr(title)}>
        <p>{tr(introduction)}</p>
      </PageHeader>
      <PageSection className="pb-16">
        <ul className="divide-y overflow-hidden rounded-3xl border bg-card shadow-soft">
          {listGuideCards(lang).map(({ slug, title, description }) => (
            <li key={slug}>
              <Link
                to="/guias/$slug"
                params={{ slug }}
                className="group flex items-center gap-5 px-5 py-4.5 transition hover:bg-soft focus-visible:-outline-offset-4 sm:px-7 sm:py-5"
              >
                <span className="flex-1">
                  <strong className="block font-display text-lg leading-snug font-semibold text-balance transition group-hover:text-primary">
                    {title}
                  </strong>
                  <span className="mt-1 block text-muted">{description}</span>
                </span>
                <ArrowRight
                  aria-hidden
                  size={20}
                  className="shrink-0 text-muted transition group-hover:translate-x-1 group-hover:text-primary"
                />
              </Link>
            </li>
          ))}
        </ul>
      </PageSection>
    </>
  )
}
