import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function NeedEstimatorPage() {
  const { tr } = useI18n()
  return (
    <PageHeader
      title={tr(
        trilingual(
          'Qual internet eu preciso? Calculadora de velocidade',
          'What internet speed do I need? Calculator',
          '¿Qué internet necesito? Calculadora de velocidad',
        ),
      )}
    />
  )
}
