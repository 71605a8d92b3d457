/*
 * Shows the privacy policy: a header with a short introduction, then the sections. Only the
 * header's texts are kept here. The policy's own text comes from `privacySections` with all its
 * languages, and `TextSections` picks the right one while rendering.
 */
import { LocalizedText, useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { PageSection } from '#shell/kit/PageSection.tsx'
import { trilingual } from '#shell/languages.ts'
import { privacySections } from './policies/privacySections.tsx'
import { TextSections } from './TextSections.tsx'

/**
 * Holds every language, since the visitor's is known only inside the component, where `tr` picks
 * one.
 */
const eyebrow = trilingual('Privacidade', 'Privacy', 'Privacidad')
const title = trilingual('Política de privacidade', 'Privacy policy', 'Política de privacidad')

export function PrivacyPage() {
  const { tr } = useI18n()
  // `prose-qx` is set on the section with the policy's text alone, so the header keeps its own
  // styles.
  return (
    <>
      <PageHeader eyebrow={tr(eyebrow)} title={tr(title)}>
        <p>
          <LocalizedText
            pt="O que acontece com os dados técnicos, o histórico local e o progresso no jogo, e quais são as suas escolhas de privacidade."
            en="What happens to technical data, your local history and your game progress, and which privacy choices you have."
            es="Qué pasa con los datos técnicos, el historial local y el progreso en el juego, y cuáles son tus opciones de privacidad."
          />
        </p>
      </PageHeader>
      <PageSection className="prose-qx pb-16">
        <TextSections sections={privacySections} />
      </PageSection>
    </>
  )
}
