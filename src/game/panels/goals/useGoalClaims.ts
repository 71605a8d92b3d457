import { useState } from 'react'
import { celebrate } from '#game/kit/celebrate.ts'
import { haptic } from '#game/kit/haptics.ts'
import { useKeptFocus } from '#game/kit/useKeptFocus.ts'
import type { Mission } from '#game/model/missions/drawBoard.ts'
import { claimMission, isMissionClaimable } from '#game/model/missions/progress.ts'

/** Claims goals, and celebrates what was paid. `isRefused` means that some goals of the last claim couldn't be paid. */
export function useGoalClaims(onReward: () => void) {
  // A new object every time, so that the component renders again and reads the goals.
  const [{ isRefused }, setOutcome] = useState({ isRefused: false })
  useKeptFocus()

  /** Claims goals, and returns whether none of them is left to claim. */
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
