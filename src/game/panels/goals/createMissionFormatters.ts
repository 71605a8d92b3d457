import { formatCount } from '#game/kit/formatCount.ts'
import type { Mission } from '#game/model/missions/drawBoard.ts'

/** Returns functions that format a goal's progress. Time is stored in seconds, but shown in whole minutes. */
export function createMissionFormatters({ tpl, target }: Mission) {
  const isTime = tpl.id === 'time'
  const amount = (value: number) => formatCount(isTime ? Math.floor(value / 60) : value)
  const unit = isTime ? ' min' : ''
  return {
    progress: (value: number) => `${amount(value)}/${amount(target)}${unit}`,
    gain: (value: number) => `+${amount(value)}${unit}`,
  }
}
