import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function PacketLossTestPage() {
  const { tr } = useI18n()
  return (
    <PageHeader
      title={tr(trilingual('Teste de perda de pacotes', 'Packet loss test', 'Prueba de pérdida de paquetes'))}
    />
  )
}
