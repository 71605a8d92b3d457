import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function TermsPage() {
  const { tr } = useI18n()
  return <PageHeader title={tr(trilingual('Termos de uso', 'Terms of use', 'Términos de uso'))} />
}
