/*
 * Draws a reward as a single picture, or as a list of amounts if it has nothing to wear. The
 * checks run from the most specific kind to the most general, and the first match wins. Currencies
 * without an amount are left out.
 */
import { currencyNames } from '#game/kit/currencyNames.ts'
import { CostIcon } from '#game/kit/icons/CostIcon.tsx'
import { ItemArt } from '#game/kit/previews/ItemArt.tsx'
import { isFurId } from '#game/model/catalog/itemIds.ts'
import { currencies } from '#game/model/cost.ts'
import type { SeasonPassReward } from '#game/model/pass/levels.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'

interface PassRewardArtProps {
  reward: SeasonPassReward
  /**
   * Amounts use icons of at most half this size: 44 gives 22, while 72 reaches the limits of 28
   * for stars and 30 for the others.
   */
  size?: number
  /** Whether to wait until the picture is visible before drawing it. */
  lazy?: boolean
}

/** A level's reward: an item to wear, or amounts of carrots, gems and stars. */
export function PassRewardArt({ reward, size = 58, lazy = false }: PassRewardArtProps) {
  const { tr } = useI18n()
  const { skin, item, amounts } = reward
  if (skin) return <ZorboAvatar size={size} skin={skin} fur={null} still framed lazy={lazy} />
  // Furs are shown on the avatar, so they must be caught before the general case for items.
  if (item && isFurId(item)) return <ZorboAvatar size={size} fur={item} still framed lazy={lazy} />
  if (item) return <ItemArt id={item} size={size} still framed lazy={lazy} />
  return (
    <span className="zorbo-pass-amounts" style={{ minHeight: size }}>
      {currencies
        .filter((currency) => amounts[currency])
        .map((currency) => (
          <b key={currency} role="img" aria-label={`+${amounts[currency]} ${tr(currencyNames[currency])}`}>
            <CostIcon
              currency={currency}
              size={Math.min(currency === 'star' ? 28 : 30, size / 2)}
              still
              lazy={lazy}
            />
            +{amounts[currency]}
          </b>
        ))}
    </span>
  )
}
