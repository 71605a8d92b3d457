/*
 * Renders one offered card as a single button, so pressing it anywhere calls `onPick`. The card's
 * category supplies the colours and usually the label, while the player's current level selects
 * the description, the drawback and the number of filled pips. The component keeps no state of its
 * own.
 */
import { CardPixelIcon } from '#game/kit/icons/CardPixelIcon.tsx'
import { CardVectorIcon } from '#game/kit/icons/CardVectorIcon.tsx'
import {
  type CardDef,
  cardCategories,
  cardDescText,
  cardDrawbackText,
  cardIconPalette,
} from '#game/model/cards/cards.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

/**
 * Replaces the category name on treasures, but only in the pixel style.
 */
const treasure = trilingual('Tesouro lendário', 'Legendary treasure', 'Tesoro legendario')
const { W, K } = cardIconPalette

/** A card on offer, with the effect of its next level. */
export function DraftCard({
  card,
  level,
  pixel,
  onPick,
}: {
  card: CardDef
  /** The level that the player already has. */
  level: number
  /**
   * Switches the icon, the gradient and the icon's backdrop together, and also affects the label
   * and the pips.
   */
  pixel: boolean
  onPick: () => void
}) {
  const { tr } = useI18n()
  const { L, M, D, name } = cardCategories[card.cat]
  // When this is falsy, the drawback line is left out.
  const drawback = cardDrawbackText(card, level)
  // In the pixel style, refills and treasures have no pips; in the smooth style every card has
  // them. At level 1 of 3, only pip 0 is below the level, so one is filled and two stay dark.
  const hasPips = !pixel || !(card.refill || card.treasure)
  return (
    <button
      type="button"
      data-cat={card.cat}
      data-pixel={pixel}
      className="zorbo-card"
      style={{
        background: pixel
          ? `linear-gradient(${L} 3px, ${M} 3px calc(100% - 4px), ${D} calc(100% - 4px))`
          : `linear-gradient(135deg, ${L}, ${M} 55%, ${D})`,
      }}
      onClick={onPick}
    >
      <span className="zorbo-card-icon" style={pixel ? { background: K } : undefined}>
        {pixel ? <CardPixelIcon card={card} size={56} /> : <CardVectorIcon card={card} size={48} />}
      </span>
      <span className="zorbo-card-text">
        <small style={{ color: L }}>{tr(pixel && card.treasure ? treasure : name)}</small>
        <strong>{tr(card.name)}</strong>
        <span>{tr(cardDescText(card, level))}</span>
        {drawback && <span className="zorbo-drawback">− {tr(drawback)}</span>}
        {hasPips && (
          <span role="img" aria-label={`Nv ${level}/${card.max}`} className="zorbo-card-pips">
            {Array.from({ length: card.max }, (_, pip) => (
              <i key={pip} style={{ background: pip < level ? W : pixel ? D : 'rgb(0 0 0 / 0.35)' }} />
            ))}
          </span>
        )}
      </span>
    </button>
  )
}
