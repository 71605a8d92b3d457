import { currencyNames } from '#game/kit/currencyNames.ts'
import { formatCount } from '#game/kit/formatCount.ts'
import { CostIcon } from '#game/kit/icons/CostIcon.tsx'
import { type CostRecord, currencies, type GemKind } from '#game/model/cost.ts'
import { getStars } from '#game/model/progress/records.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

const missing = trilingual('Faltam', 'Need', 'Faltan')
const free = trilingual('Grátis', 'Free', 'Gratis')

interface CostLabelProps {
  cost: Readonly<CostRecord>
  /** The player's gems. `coins` is their number of carrots, and `stars` defaults to their stored number of stars. */
  gb: Readonly<Record<GemKind, number>>
  coins: number
  stars?: number
  /** Size of the icons, in CSS pixels. */
  size?: number
}

/** A price. Amounts that the player can't afford are paler. */
export function CostLabel({ cost, gb, coins, stars, size = 12 }: CostLabelProps) {
  const { tr } = useI18n()
  const storedStars = useStored(getStars)
  const purse = { ...gb, coins, star: stars ?? storedStars }
  if (currencies.every((currency) => !cost[currency])) return <span className="zorbo-cost">{tr(free)}</span>
  return (
    <span className="zorbo-cost">
      {currencies.map((currency) => {
        const amount = cost[currency] ?? 0
        if (amount === 0) return null
        return (
          <span
            key={currency}
            role="img"
            aria-label={`${formatCount(amount)} ${tr(currencyNames[currency])}`}
            className={amount > purse[currency] ? 'opacity-60' : ''}
          >
            <CostIcon currency={currency} size={size} still />
            {formatCount(amount)}
          </span>
        )
      })}
    </span>
  )
}

const plenty = 1_000_000_000
const unlimitedGems = { ruby: plenty, emerald: plenty, diamond: plenty }

/**
 * The amounts that the player still needs to afford a price. If nothing is missing, a non-breaking space keeps the
 * line's height.
 */
export function MissingCostLabel({ cost, gb, coins }: Pick<CostLabelProps, 'cost' | 'gb' | 'coins'>) {
  const { tr } = useI18n()
  const purse = { ...gb, coins, star: useStored(getStars) }
  const missingCost: CostRecord = {}
  for (const currency of currencies) {
    const amount = (cost[currency] ?? 0) - purse[currency]
    if (amount > 0) missingCost[currency] = amount
  }
  if (Object.keys(missingCost).length === 0) return '\u00a0'
  return (
    <>
      {tr(missing)}{' '}
      <CostLabel cost={missingCost} gb={unlimitedGems} coins={plenty} stars={plenty} size={10} />
    </>
  )
}
