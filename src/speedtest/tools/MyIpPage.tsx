import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function MyIpPage() {
  const { tr } = useI18n()
  return (
    <PageHeader
      title={tr(
        trilingual(
          'Qual é o meu IP? Veja seu IP público',
          'What is my IP? See your public IP',
          '¿Cuál es mi IP? Mira tu IP pública',
        ),
      )}
    />
  )
}
