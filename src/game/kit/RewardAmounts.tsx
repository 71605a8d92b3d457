import type { CostRecord, Currency } from '#game/model/cost.ts'
import { useI18n } from '#shell/i18n.tsx'
import { currencyNames } from './currencyNames.ts'
import { CostIcon } from './icons/CostIcon.tsx'

interface RewardAmountsProps {
  amounts: Readonly<CostRecord>
  /** Size of the icons, in CSS pixels. */
  size?: number
  /** The class that sets the text size of the numbers. */
  text?: string
  compact?: boolean
}

/** The amounts of a reward, each with its currency's icon. */
export function RewardAmounts({ amounts, size = 16, text = 'text-xs', compact = false }: RewardAmountsProps) {
  const { tr } = useI18n()
  const paid = (Object.entries(amounts) as [Currency, number][]).filter(([, amount]) => amount > 0)
  const iconSize = compact ? 11 : size
  return (
    <span
      className={`flex flex-wrap items-center justify-center font-bold tabular-nums ${text} ${compact ? 'gap-x-1.5' : 'gap-x-2.5 gap-y-1'}`}
    >
      {paid.map(([currency, amount]) => (
        <span
          key={currency}
          role="img"
          aria-label={`+${amount} ${tr(currencyNames[currency])}`}
          className={`inline-flex items-center ${compact ? 'gap-0.5' : 'gap-1'}`}
        >
          <CostIcon currency={currency} size={iconSize} />+{amount}
        </span>
      ))}
    </span>
  )
}
