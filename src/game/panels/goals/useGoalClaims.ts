import { useState } from 'react'
import { celebrate } from '#game/kit/celebrate.ts'
import { haptic } from '#game/kit/haptics.ts'
import { useKeptFocus } from '#game/kit/useKeptFocus.ts'
import type { Mission } from '#game/model/missions/drawBoard.ts'
import { claimMission, isMissionClaimable } from '#game/model/missions/progress.ts'

/** Claims goals and celebrates what was paid. `isRefused` says that the last claim left some to be claimed. */
export function useGoalClaims(onReward: () => void) {
  // A new record each time: after any claim the goals are read again.
  const [{ isRefused }, setOutcome] = useState({ isRefused: false })
  useKeptFocus()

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
