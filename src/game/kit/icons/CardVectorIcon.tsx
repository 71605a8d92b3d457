/*
 * Renders a card as SVG paths in a 48 by 48 box, coloured by the card's category. Mirrored strokes
 * are flipped about x = 24, so x = 10 lands on 38.
 */
import { type CardDef, cardCategories, cardIconPalette } from '#game/model/cards/cards.ts'
import { cardDrawings, type Ink, type Stroke } from './cardDrawings.ts'

/** A card's picture with smooth edges. */
export function CardVectorIcon({ card, size = 56 }: { card: CardDef; size?: number }) {
  const { L, M, D } = cardCategories[card.cat]
  const inks: Readonly<Record<string, string>> = { ...cardIconPalette, L, M, D }
  // An ink without an entry is used as a colour itself. No ink gives `undefined`, so a path
  // without `fill` inherits `none` from the `svg`.
  const colourOf = (ink: Ink | undefined) => (ink ? (inks[ink] ?? ink) : undefined)
  // `iconFrom` lets a card borrow another's drawing; without a drawing, the `svg` stays empty.
  const drawing: readonly Stroke[] = cardDrawings.get(card.iconFrom ?? card.id) ?? []
  return (
    <svg
      aria-hidden="true"
      viewBox="0 0 48 48"
      width={size}
      height={size}
      fill="none"
      strokeLinecap="round"
      strokeLinejoin="round"
      // The same shadow as in pixel art, so that white parts stand out on a white background.
      style={{ filter: 'drop-shadow(1px 1px 0 rgb(10 6 30 / 0.35))' }}
    >
      {drawing.map(({ d, fill, line, width, opacity, dash, mirrored }, index) => (
        <path
          key={index}
          d={d}
          fill={colourOf(fill)}
          stroke={colourOf(line)}
          strokeWidth={width}
          strokeDasharray={dash}
          opacity={opacity}
          transform={mirrored ? 'matrix(-1 0 0 1 48 0)' : undefined}
        />
      ))}
    </svg>
  )
}
