import { CURRENCY_FIELDS } from '#admin/kit/currencies.ts'
import { DigitsInput } from '#admin/kit/fields.tsx'
import type { CostRecord, Currency } from '#game/model/cost.ts'

/** The fields of a price, one per currency. */
export function CostFields({
  amounts,
  originals,
  onChange,
  className = '',
}: {
  amounts: CostRecord
  /**
   * The amounts that apply to empty fields, shown as placeholders. Without `originals`, missing amounts are shown as 0.
   */
  originals?: CostRecord
  onChange: (currency: Currency, amount: number | undefined) => void
  className?: string
}) {
  return (
    <div className={`grid grid-cols-2 gap-3 sm:grid-cols-5 ${className}`}>
      {CURRENCY_FIELDS.map(([currency, label]) => (
        <label key={currency} className="grid gap-1 text-sm">
          {label}
          <DigitsInput
            emptyMeans={originals && (originals[currency] ?? 0)}
            value={amounts[currency] ?? 0}
            onChange={(amount) => onChange(currency, amount)}
          />
        </label>
      ))}
    </div>
  )
}
