import { DigitsInput } from '#admin/kit/fields.tsx'
import type { CostRecord, Currency } from '#game/model/cost.ts'
import { CURRENCY_FIELDS } from './currencies.data.ts'

/** An amount of each currency. */
export function CostFields({
  amounts,
  placeholders,
  emptyIs,
  onChange,
  className = '',
}: {
  amounts: CostRecord
  /** What stands in grey where nothing is written; 0 where that has nothing either. */
  placeholders: CostRecord
  /** What an absent amount shows. */
  emptyIs?: number
  onChange: (currency: Currency, amount: number | undefined) => void
  className?: string
}) {
  return (
    <div className={`grid grid-cols-2 gap-3 sm:grid-cols-5 ${className}`}>
      {CURRENCY_FIELDS.map(([currency, label]) => (
        <label key={currency} className="grid gap-1 text-sm">
          {label}
          <DigitsInput
            placeholder={String(placeholders[currency] ?? 0)}
            value={amounts[currency] ?? emptyIs}
            onChange={(amount) => onChange(currency, amount)}
          />
        </label>
      ))}
    </div>
  )
}
