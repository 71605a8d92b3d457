/*
 * Renders a button that is worn, ready or partial, and enabled just when it is ready. Whether the
 * set is worn comes from the `equipped` prop, so the parent must render the badge again after a
 * change, for which `onWear` gives the signal.
 */
import { audioEngine } from '#game/audio/audioEngine.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { ownedSetPieceCount, wearFullSet } from '#game/model/look/playerSets.ts'
import type { WornLook } from '#game/model/look/wornLook.ts'
import { setOfPiece, setPiecesWorn } from '#game/model/sets/equipmentSets.ts'
import { useI18n } from '#shell/i18n.tsx'
import { wearSetText } from './texts.ts'
import './setBonus.css'

interface WearSetBadgeProps {
  /** The piece's id. */
  id: string
  equipped: WornLook
  onWear: () => void
}

/** Shows how much of a piece's set the player owns. Once the set is complete, pressing the badge puts it on. */
export function WearSetBadge({ id, equipped, onWear }: WearSetBadgeProps) {
  const { tr } = useI18n()
  const set = setOfPiece(id)
  // A piece that belongs to no set has no badge.
  if (!set) return null
  const isWorn = setPiecesWorn(set, equipped) === 4
  const owned = ownedSetPieceCount(set)
  // With 3 pieces owned the badge reads `3/4` and is disabled. With 4 it can be pressed, unless
  // all 4 are already worn.
  const canWear = owned === 4 && !isWorn
  return (
    <button
      type="button"
      disabled={!canWear}
      title={tr(set.name)}
      aria-label={`${tr(set.name)} ${canWear ? tr(wearSetText) : `${owned}/4`}`}
      data-state={isWorn ? 'worn' : canWear ? 'ready' : 'partial'}
      className="zorbo-set-badge"
      onClick={(event) => {
        // Keeps the press from also reaching a click handler on an element around the badge.
        event.stopPropagation()
        // A result of 0 ends the press without a sound or a call to `onWear`.
        if (wearFullSet(set) === 0) return
        audioEngine.sfx('ui')
        onWear()
      }}
    >
      <GoalIcon kind={isWorn ? 'star' : 'bolt'} size={10} />
      <span>{tr(canWear ? wearSetText : set.name)}</span> <b>{isWorn ? '✓' : `${owned}/4`}</b>
    </button>
  )
}
