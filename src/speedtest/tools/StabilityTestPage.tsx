import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function StabilityTestPage() {
  const { tr } = useI18n()
  return (
    <PageHeader
      title={tr(
        trilingual(
          'Teste de estabilidade da internet',
          'Internet stability test',
          'Prueba de estabilidad de internet',
        ),
      )}
    />
  )
}
