import { useEffect, useState } from 'react'
import { celebrate } from '#game/kit/celebrate.ts'
import { haptic } from '#game/kit/haptics.ts'
import type { Mission } from '#game/model/missions/drawBoard.ts'
import { claimMission, isMissionClaimable } from '#game/model/missions/progress.ts'

/** Claims goals and celebrates what was paid. `isRefused` says that the last claim left some to be claimed. */
export function useGoalClaims(onReward: () => void) {
  // A new record each time: after any claim the goals are read again.
  const [{ isRefused }, setOutcome] = useState({ isRefused: false })
  useEffect(keepFocus)

  /** Answers whether nothing was left behind. */
  function claim(missions: readonly Mission[]): boolean {
    const paid = missions.filter((mission) => claimMission(mission))
    const isComplete = !missions.some((mission) => isMissionClaimable(mission))
    setOutcome({ isRefused: !isComplete })
    if (paid.length > 0) {
      celebrateClaim()
      onReward()
    }
    return isComplete
  }
  return { isRefused, claim }
}

export function celebrateClaim(): void {
  celebrate('claim')
  haptic('claim')
}

/** A button that has paid is gone. The keyboard goes on with the next one, then with the one that leads on. */
function keepFocus(): void {
  if (document.activeElement !== document.body) return
  const dialog = [...document.querySelectorAll<HTMLElement>('[role="dialog"][aria-modal="true"]')].at(-1)
  const find = (selector: string) => dialog?.querySelector<HTMLElement>(selector)
  const next = find('.zorbo-claim:enabled') ?? find('.zorbo-play-btn') ?? dialog
  next?.focus({ preventScroll: true })
}
