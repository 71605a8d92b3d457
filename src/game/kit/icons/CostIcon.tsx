import type { Currency } from '#game/model/cost.ts'
import { CurrencyIcon } from './CurrencyIcon.tsx'
import { GoalIcon } from './GoalIcon.tsx'

interface CostIconProps {
  currency: Currency
  /** In CSS pixels. */
  size: number
  still?: boolean
  lazy?: boolean
}

/** The icon next to an amount of a price or a reward. */
export function CostIcon({ currency, size, still, lazy }: CostIconProps) {
  if (currency === 'star') return <GoalIcon kind="star" size={size} />
  return (
    <CurrencyIcon id={currency === 'coins' ? 'carrot' : currency} size={size} still={still} lazy={lazy} />
  )
}
