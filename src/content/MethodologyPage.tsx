import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { institutionalPages } from './institutional/pages.data.ts'

export function MethodologyPage() {
  const { tr } = useI18n()
  return <PageHeader title={tr(institutionalPages.metodologia.title)} />
}
