import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function PrivacyPage() {
  const { tr } = useI18n()
  return (
    <PageHeader
      title={tr(trilingual('Política de privacidade', 'Privacy policy', 'Política de privacidad'))}
    />
  )
}
