/*
 * Renders a small button during a run while a set is active, and a perks card beneath it when
 * pressed. Two independent states drive it: `isExpanded` goes from true to false once and is
 * handed to the CSS as `data-expanded`, while `isOpen` follows the player's presses. Without an
 * active set nothing is drawn.
 */
import { useEffect, useState } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { useActiveSet } from '#game/model/look/playerSets.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { SetPerksCard } from './SetPerksCard.tsx'
import { useAutoClose } from './useAutoClose.ts'
import './setBonus.css'

const texts = {
  title: trilingual('Bônus do conjunto equipado', 'Equipped set bonus', 'Bono del conjunto equipado'),
  active: trilingual('Bônus ativo', 'Bonus active', 'Bono activo'),
}
const expandedMs = 5000

/** Shows during a climb that a set's bonus is active: first in words, then only with a star. */
export function RunSetBonusChip() {
  const { tr } = useI18n()
  const set = useActiveSet()
  const [isExpanded, setIsExpanded] = useState(true)
  const [isOpen, toggle] = useAutoClose(expandedMs)
  // The countdown starts on mount, even if no set is active yet. A set completed 10 seconds later
  // therefore appears collapsed at once.
  useEffect(() => {
    const timer = setTimeout(() => setIsExpanded(false), expandedMs)
    return () => clearTimeout(timer)
  }, [])
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // on each render.
  if (!set) return null
  return (
    <div className="zorbo-run-set" data-expanded={isExpanded}>
      <button
        type="button"
        title={tr(texts.title)}
        aria-label={tr(texts.title)}
        aria-expanded={isOpen}
        onClick={() => {
          audioEngine.sfx('ui')
          toggle()
        }}
      >
        <span>
          <GoalIcon kind="star" size={14} />
        </span>
        <span>
          {tr(texts.active)} · {tr(set.bonusName)}
        </span>
      </button>
      {isOpen && <SetPerksCard set={set} compact />}
    </div>
  )
}
