/*
 * Renders the explanatory part under a test: what affects the value, a reference table, numbered
 * steps and further reading. The id picks the entry in two content tables, one with translated
 * texts and one with links that are the same in every language. Nothing is measured or stored
 * here, so the output depends only on the id and the language.
 */
import { Link } from '@tanstack/react-router'
import { BookOpen, ExternalLink, ListChecks } from 'lucide-react'
import { guideSources } from '#content/guides/guideSources.ts'
import { toolGuideLinks, toolGuideTexts } from '#content/toolGuides.data.ts'
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { Card } from '#shell/kit/Card.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { ScrollTable } from '#shell/kit/ScrollTable.tsx'

/** Explains the value that a tool measures and how to find the cause of a poor one, with links to further reading. */
export function ToolGuide({ id }: { id: keyof typeof toolGuideTexts }) {
  const { tr } = useI18n()
  // Translates the whole entry at once, so headings, table and steps come from the same language
  // and are plain values from here on.
  const texts = tr(toolGuideTexts[id])
  // The id must exist in this table as well as in the texts. Each source is a key into
  // guideSources, which holds the address and the label.
  const { slug, sources } = toolGuideLinks[id]
  // Paragraphs, steps and sources serve as their own React keys, so a text must not occur twice in
  // the same list. The visible step number is the index plus one and is hidden from screen
  // readers, as the ordered list already conveys the order. Source links are marked as English
  // whatever the page's language, so that screen readers can pronounce their labels correctly.
  return (
    <>
      <PageSection className="prose-qx">
        <h2>{texts.affectTitle}</h2>
        {texts.affect.map((paragraph) => (
          <p key={paragraph}>{paragraph}</p>
        ))}
      </PageSection>

      <PageSection>
        <Card>
          <h2 className="text-xl">{texts.tableTitle}</h2>
          <p className="mt-1 text-sm text-muted">{texts.tableCaption}</p>
          <ScrollTable name={texts.tableTitle} headers={texts.headers} rows={texts.rows} />
        </Card>
      </PageSection>

      <PageSection>
        <h2 className="flex items-center gap-3 text-2xl">
          <ListChecks aria-hidden className="shrink-0 text-primary" />
          {texts.stepsTitle}
        </h2>
        <ol className="mt-5 space-y-4">
          {texts.steps.map((step, index) => (
            <li key={step} className="flex gap-4">
              <span
                aria-hidden="true"
                className="grid size-8 shrink-0 place-items-center rounded-full bg-primary font-display font-semibold text-on-primary"
              >
                {index + 1}
              </span>
              <span className="pt-0.5 leading-relaxed">{step}</span>
            </li>
          ))}
        </ol>
        <p className="mt-5 text-muted">{texts.note}</p>
      </PageSection>

      <PageSection>
        <div className="rounded-3xl border p-5 sm:p-6">
          <h2 className="flex items-center gap-3 text-xl">
            <BookOpen aria-hidden className="shrink-0 text-primary" />
            <LocalizedText
              pt="Fontes e próximos passos"
              en="Sources and next steps"
              es="Fuentes y próximos pasos"
            />
          </h2>
          <ul className="mt-3 space-y-1 [&_a]:inline-block [&_a]:py-1.5 [&_a]:font-semibold [&_a]:text-primary [&_a:hover]:underline">
            <li>
              <Link to="/guias/$slug" params={{ slug }}>
                {texts.guideLabel} →
              </Link>
            </li>
            <li>
              <Link to="/metodologia">
                <LocalizedText
                  pt="Como o ZorboTest mede e calcula"
                  en="How ZorboTest measures and calculates"
                  es="Cómo mide y calcula ZorboTest"
                />
              </Link>
            </li>
            {sources.map((source) => (
              <li key={source}>
                <a href={guideSources[source].url} lang="en" target="_blank" rel="noopener noreferrer">
                  {guideSources[source].label}{' '}
                  <ExternalLink aria-hidden size={15} className="mb-0.5 inline" />
                </a>
              </li>
            ))}
          </ul>
        </div>
      </PageSection>
    </>
  )
}
