import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function GuideIndexPage() {
  const { tr } = useI18n()
  return <PageHeader title={tr(trilingual('Guias para entender sua internet', 'Guides to understand your internet', 'Guías para entender tu internet'))} />
}
