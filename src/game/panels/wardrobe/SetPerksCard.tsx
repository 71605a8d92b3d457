/*
 * Presents a set's name, bonus and perks as a card, as a single line, or as both. It only displays
 * the set it is given: whether that set is worn is for the caller to know.
 */
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import type { EquipmentSet } from '#game/model/sets/equipmentSets.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import './setBonus.css'

interface SetPerksCardProps {
  set: EquipmentSet
  /** Whether to make the card smaller, and add a one-line version that CSS shows where the card doesn't fit. */
  compact?: boolean
  /**
   * 'line' renders the one-line version alone, and `compact` then has no effect.
   */
  variant?: 'card' | 'line'
}

/**
 * Appears as the footer of the full-size card only.
 */
const classic = trilingual('Ativo no Modo Clássico', 'Active in Classic mode', 'Activo en Modo Clásico')

/** The bonus of a complete set. */
export function SetPerksCard({ set, compact = false, variant = 'card' }: SetPerksCardProps) {
  const { tr } = useI18n()
  // With `compact`, by contrast, the card and the line are both rendered, and the style sheet
  // picks between them.
  if (variant === 'line') return <PerksLine set={set} />
  return (
    <>
      <section className={`zorbo-perks ${compact ? 'zorbo-perks-compact' : ''}`}>
        <header>
          <b>{tr(set.name)}</b>
          <span className="zorbo-perks-chip">4/4</span>
        </header>
        <p className="zorbo-perks-bonus">
          <GoalIcon kind="star" size={14} />
          {tr(set.bonusName)}
        </p>
        <ul>
          {set.perks.map((perk) => (
            <li key={perk.pt}>{tr(perk)}</li>
          ))}
        </ul>
        {!compact && <footer>{tr(classic)}</footer>}
      </section>
      {compact && <PerksLine set={set} />}
    </>
  )
}

/**
 * Leaves out the individual perks and names only the bonus. The "4/4" is fixed text, as in the
 * card: no pieces are counted here.
 */
function PerksLine({ set }: { set: EquipmentSet }) {
  const { tr } = useI18n()
  return (
    <p className="zorbo-perks-line">
      <GoalIcon kind="star" size={10} />
      <b>{tr(set.name)}</b>
      <span className="zorbo-perks-chip">4/4</span>
      <span>{tr(set.bonusName)}</span>
    </p>
  )
}
