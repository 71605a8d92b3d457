/*
 * Shows the terms of use under a header that sums up what they cover. The component joins two
 * sources: the header's texts, written here in three languages, and the terms themselves from
 * `termsSections`, which `TextSections` translates and lays out.
 */
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { trilingual } from '#shell/languages.ts'
import { termsSections } from './policies/terms.data.ts'
import { TextSections } from './TextSections.tsx'

/**
 * The short name, shown by the header along with the full title below. Both are translated by `tr`
 * at each render.
 */
const eyebrow = trilingual('Termos', 'Terms', 'Términos')
const title = trilingual('Termos de uso', 'Terms of use', 'Términos de uso')

export function TermsPage() {
  const { tr } = useI18n()
  return (
    <>
      <PageHeader eyebrow={tr(eyebrow)} title={tr(title)}>
        <p>
          <LocalizedText
            pt="As condições de uso das ferramentas, os limites das medições e o consumo de dados dos testes."
            en="The conditions for using the tools, the limits of the measurements and how much data the tests use."
            es="Las condiciones de uso de las herramientas, los límites de las mediciones y cuántos datos gastan las pruebas."
          />
        </p>
      </PageHeader>
      <PageSection className="prose-qx pb-16">
        <TextSections sections={termsSections} />
      </PageSection>
    </>
  )
}
