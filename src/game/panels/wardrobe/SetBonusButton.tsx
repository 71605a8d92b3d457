/*
 * Draws a pill for the active set and, on demand, a tip with the set's perks. `SetBonusButton`
 * holds the state and passes it to `SetBonusTip`, which draws the pill and reports presses and
 * hovering back through callbacks. `Tip` is rendered through a portal outside the pill's own
 * element, so it has to measure the pill and position itself in window coordinates.
 */
import { type RefObject, useLayoutEffect, useRef, useState } from 'react'
import { createPortal } from 'react-dom'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { gameSection } from '#game/kit/gameSection.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { LobbyPill } from '#game/kit/LobbyPill.tsx'
import { useActiveSet } from '#game/model/look/playerSets.ts'
import type { EquipmentSet } from '#game/model/sets/equipmentSets.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { SetPerksCard } from './SetPerksCard.tsx'
import { getTooltipPosition } from './tooltipPosition.ts'
import { useAutoClose } from './useAutoClose.ts'

const label = trilingual('Bônus ativo', 'Bonus on', 'Bono activo')
const openMs = 6000

/** Shows in the lobby that the hero wears a complete set. Pressing or hovering over the button explains the bonus. */
export function SetBonusButton() {
  const { tr } = useI18n()
  const set = useActiveSet()
  const [isOpen, toggle] = useAutoClose(openMs)
  // Kept apart from `isOpen`, since either one is enough to show the tip. A press that closes it
  // has no visible effect until the mouse leaves.
  const [isHovered, setIsHovered] = useState(false)
  if (!set) return null
  return (
    <SetBonusTip
      set={set}
      show={isOpen || isHovered}
      toggle={() => {
        audioEngine.sfx('ui')
        toggle()
      }}
      setHover={setIsHovered}
      label={tr(label)}
      detail={tr(set.bonusName)}
    />
  )
}

interface SetBonusTipProps {
  set: EquipmentSet
  show: boolean
  toggle: () => void
  setHover: (isHovered: boolean) => void
  label: string
  detail: string
}

/**
 * Takes plain props instead of reading the player's look. `show` should turn true only after the
 * pill has mounted, because `Tip` reads `pill.current` while rendering and the ref is null before
 * that.
 */
export function SetBonusTip({ set, show, toggle, setHover, label, detail }: SetBonusTipProps) {
  const pill = useRef<HTMLSpanElement>(null)
  return (
    <>
      <span
        ref={pill}
        className="inline-flex"
        onPointerEnter={({ pointerType }) => pointerType === 'mouse' && setHover(true)}
        onPointerLeave={() => setHover(false)}
      >
        <LobbyPill
          label={label}
          detail={detail}
          badge="4/4"
          available
          className="zorbo-set-pill"
          onClick={toggle}
        >
          <GoalIcon kind="star" size={20} />
        </LobbyPill>
      </span>
      {show && <Tip set={set} pill={pill} />}
    </>
  )
}

/** Opens below the pill, or above it if there is no room. */
function Tip({ set, pill }: { set: EquipmentSet; pill: RefObject<HTMLElement | null> }) {
  const tip = useRef<HTMLDivElement>(null)
  // A layout effect runs after the tip is in the document but before the browser paints. The tip
  // can thus be measured at its real size without being seen in the wrong place first. Both refs
  // are set by then, which the `!` operators rely on.
  useLayoutEffect(() => {
    const place = () => {
      const { left, top } = getTooltipPosition(
        pill.current!.getBoundingClientRect(),
        tip.current!.getBoundingClientRect(),
        document.documentElement.clientWidth,
        window.innerHeight,
      )
      Object.assign(tip.current!.style, { left: `${left}px`, top: `${top}px` })
    }
    place()
    window.addEventListener('resize', place)
    // Without this, `place` would still run on a resize after the tip has closed, when
    // `tip.current` is null.
    return () => window.removeEventListener('resize', place)
  }, [pill])
  return createPortal(
    <div ref={tip} role="status" className="zorbo-set-tip">
      <SetPerksCard set={set} />
    </div>,
    gameSection(pill.current),
  )
}
