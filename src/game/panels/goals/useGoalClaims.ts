import { useState } from 'react'
import { celebrate } from '#game/kit/celebrate.ts'
import { haptic } from '#game/kit/haptics.ts'
import { useFocusRecovery } from '#game/kit/useFocusRecovery.ts'
import type { Mission } from '#game/model/missions/drawBoard.ts'
import { claimMission, isMissionClaimable } from '#game/model/missions/progress.ts'

/**
 * Returns `claim`, which claims goals and celebrates the rewards, and `isRefused`, which is true if some rewards of the
 * last claim couldn't be paid.
 */
export function useGoalClaims(onReward: () => void) {
  // Set to a new object after every claim, to render the component again with the current goals.
  const [{ isRefused }, setOutcome] = useState({ isRefused: false })
  useFocusRecovery()

  /** Claims the goals' rewards. Returns false if some couldn't be paid and can still be claimed. */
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
