import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function MbpsCalculatorPage() {
  const { tr } = useI18n()
  return (
    <PageHeader
      title={tr(
        trilingual(
          'Calculadora Mbps para MB/s — converter grátis',
          'Mbps to MB/s converter — calculator',
          'Calculadora Mbps a MB/s — convertir',
        ),
      )}
    />
  )
}
