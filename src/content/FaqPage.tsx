import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function FaqPage() {
  const { tr } = useI18n()
  return (
    <PageHeader
      title={tr(
        trilingual(
          'Perguntas frequentes sobre teste de internet',
          'Internet test FAQ',
          'Preguntas frecuentes sobre pruebas de internet',
        ),
      )}
    />
  )
}
