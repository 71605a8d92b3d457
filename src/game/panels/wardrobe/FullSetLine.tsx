import { setOfPiece } from '#game/model/sets/equipmentSets.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

const wearing = trilingual(
  'Usando o conjunto completo',
  'Wearing the full set',
  'Usando el conjunto completo',
)

/** Describes the bonus for wearing the complete set that a piece belongs to. */
export function FullSetLine({ id }: { id: string }) {
  const { tr } = useI18n()
  const set = setOfPiece(id)
  if (!set) return null
  return (
    <p className="text-muted">
      {tr(wearing)} «{tr(set.name)}» ({tr(set.bonusName)}): {set.perks.map(tr).join(' · ')}
    </p>
  )
}
