import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function ToolsHubPage() {
  const { tr } = useI18n()
  return (
    <PageHeader
      title={tr(
        trilingual(
          'Ferramentas para entender sua internet',
          'Tools to understand your internet',
          'Herramientas para entender tu internet',
        ),
      )}
    />
  )
}
