import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function ServersPage() {
  const { tr } = useI18n()
  return (
    <PageHeader
      title={tr(
        trilingual(
          'Servidores de teste disponíveis',
          'Available test servers',
          'Servidores de prueba disponibles',
        ),
      )}
    />
  )
}
