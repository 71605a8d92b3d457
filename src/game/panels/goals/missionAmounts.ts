import { formatCount } from '#game/kit/formatCount.ts'
import type { Mission } from '#game/model/missions/drawBoard.ts'

/** Writes what was reached of a goal. Time is stored in seconds and told in whole minutes. */
export function missionAmounts({ tpl, target }: Mission) {
  const isTime = tpl.id === 'time'
  const amount = (value: number) => formatCount(isTime ? Math.floor(value / 60) : value)
  const unit = isTime ? ' min' : ''
  return {
    progress: (value: number) => `${amount(value)}/${amount(target)}${unit}`,
    gain: (value: number) => `+${amount(value)}${unit}`,
  }
}
