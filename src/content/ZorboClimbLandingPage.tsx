import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function ZorboClimbLandingPage() {
  const { tr } = useI18n()
  return (
    <PageHeader
      title={tr(
        trilingual(
          'Zorbo Climb — jogue na web ou baixe para Android',
          'Zorbo Climb — play on the web or download for Android',
          'Zorbo Climb — juega en la web o descarga para Android',
        ),
      )}
    />
  )
}
