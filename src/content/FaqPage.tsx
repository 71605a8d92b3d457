/*
 * Shows the frequently asked questions in the visitor's language, with `TestCta` below them.
 */
import { useI18n } from '#shell/i18n.tsx'
import { FaqList } from '#shell/kit/FaqList.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { TestCta } from '#shell/kit/TestCta.tsx'
import { trilingual } from '#shell/languages.ts'
import { faqItems } from './faq.ts'

const title = trilingual('Perguntas frequentes', 'Frequently asked questions', 'Preguntas frecuentes')

export function FaqPage() {
  // Two ways to translate: `tr` picks from the three titles, while `faqItems` takes `lang` and
  // gives the list for that language.
  const { lang, tr } = useI18n()
  return (
    <>
      <PageHeader eyebrow="FAQ" title={tr(title)} />
      <PageSection>
        <FaqList items={faqItems(lang)} />
      </PageSection>
      <PageSection className="pb-16">
        <TestCta />
      </PageSection>
    </>
  )
}
