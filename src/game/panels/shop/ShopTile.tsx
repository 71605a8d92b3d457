import type { ReactNode } from 'react'
import type { Tier } from '#game/model/catalog/prices.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

/** The id of the element that shows the selected piece. */
export const shopDetailsId = 'zorbo-shop-details'

const yours = trilingual('Seu', 'Owned', 'Tuyo')
const available = trilingual('Disponível', 'Available', 'Disponible')

interface ShopTileProps {
  /** The tile's picture. */
  children: ReactNode
  label: string
  selected: boolean
  owned: boolean
  /** Whether the hero wears the piece, or the relic is in use. */
  equipped: boolean
  tier: Tier
  /** Only one of the tiles is a tab stop. Arrow keys move between them. */
  tabIndex?: 0 | -1
  onClick: () => void
}

/** A tile for one of the shop's items. */
export function ShopTile({
  children,
  label,
  selected,
  owned,
  equipped,
  tier,
  tabIndex,
  onClick,
}: ShopTileProps) {
  const { tr } = useI18n()
  return (
    <button
      type="button"
      tabIndex={tabIndex}
      title={label}
      aria-label={`${label} · ${tr(owned ? yours : available)}`}
      aria-pressed={selected}
      aria-controls={shopDetailsId}
      data-tier={tier}
      data-equipped={equipped}
      className="zorbo-tile zorbo-shop-tile"
      onClick={onClick}
    >
      {children}
      {owned && (
        <span aria-hidden="true" className="zorbo-tile-mark">
          ✓
        </span>
      )}
    </button>
  )
}
