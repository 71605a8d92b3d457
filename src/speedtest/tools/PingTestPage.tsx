import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function PingTestPage() {
  const { tr } = useI18n()
  return (
    <PageHeader
      title={tr(
        trilingual(
          'Teste de ping e jitter online para jogos e chamadas',
          'Online ping & jitter test for gaming and calls',
          'Test de ping y jitter en línea para juegos y llamadas',
        ),
      )}
    />
  )
}
