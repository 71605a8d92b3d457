import { useI18n } from '#shell/i18n.tsx'
import { PageHeader } from '#shell/kit/PageHeader.tsx'
import { trilingual } from '#shell/languages.ts'

export function RadarPage() {
  const { tr } = useI18n()
  return (
    <PageHeader
      title={tr(
        trilingual(
          'Teste de ping para jogos: Valorant, LoL, CS2, Roblox e Fortnite',
          'Gaming ping test: Valorant, LoL, CS2, Roblox and Fortnite',
          'Test de ping para juegos: Valorant, LoL, CS2, Roblox y Fortnite',
        ),
      )}
    />
  )
}
