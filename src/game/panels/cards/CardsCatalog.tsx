import type { CSSProperties } from 'react'
import { GamePanel } from '#game/kit/GameDialog.tsx'
import { CardPixelIcon } from '#game/kit/icons/CardPixelIcon.tsx'
import { CardVectorIcon } from '#game/kit/icons/CardVectorIcon.tsx'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import type { CardCategory } from '#game/model/cards/cards.data.ts'
import {
  type CardDef,
  type CardLevels,
  cardCategories,
  cardDescText,
  cardDrawbackText,
  cardTable,
} from '#game/model/cards/cards.ts'
import { useLiveConfig } from '#game/model/live/useLiveConfig.ts'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import './cards.css'
import { useCardWheel } from './useCardWheel.ts'

/** The order of the categories on the wheel. */
export const CARD_CATEGORY_ORDER = ['move', 'defense', 'loot', 'cosmic'] as const

const texts = {
  name: trilingual('Cartas', 'Cards', 'Cartas'),
  title: trilingual('CARTAS DA ROGUELIKE', 'ROGUELIKE CARDS', 'CARTAS DE ROGUELIKE'),
  close: trilingual('Fechar cartas', 'Close cards', 'Cerrar cartas'),
  none: trilingual(
    'Nenhuma carta registrada nesta partida.',
    'No cards recorded for this run.',
    'No hay cartas registradas en esta partida.',
  ),
  level: trilingual('Nível', 'Level', 'Nivel'),
  finalLevels: trilingual(
    'Bolinhas = nível final da carta',
    'Dots = final card level',
    'Puntos = nivel final de la carta',
  ),
  allLevels: trilingual(
    'Deslize para cima e para baixo • bolinhas = níveis máximos',
    'Swipe up and down • dots = max levels',
    'Desliza arriba y abajo • puntos = niveles máximos',
  ),
}

interface CardsCatalogProps {
  onClose?: () => void
  /** If set, shows only the cards of a run, each at its level. */
  levels?: CardLevels
  title?: string
}

/** The Roguelike's cards on a wheel: all cards with all their levels, or those of one run. Fills its container. */
export function CardsCatalog({ onClose, levels, title }: CardsCatalogProps) {
  const { tr } = useI18n()
  useLiveConfig()
  const cards = listedCards(levels)
  const { wheel, current, jumpTo } = useCardWheel(cards)
  return (
    <GamePanel
      title={title ?? tr(texts.title)}
      name={tr(texts.name)}
      icon={<GoalIcon kind="cards" size={17} />}
      closeLabel={tr(texts.close)}
      isModal={Boolean(levels && onClose)}
      onClose={onClose}
    >
      <div className="zorbo-cards">
        <div className="zorbo-cards-categories">
          {CARD_CATEGORY_ORDER.map((category) => (
            <button
              key={category}
              type="button"
              aria-pressed={category === current}
              disabled={!cards.some(({ cat }) => cat === category)}
              style={coloursOf(category)}
              onClick={() => jumpTo(category)}
            >
              {tr(cardCategories[category].name)}
            </button>
          ))}
        </div>
        {cards.length === 0 ? (
          <p className="zorbo-cards-none">{tr(texts.none)}</p>
        ) : (
          // biome-ignore lint/a11y/noNoninteractiveTabindex: scrollable areas must be reachable by keyboard
          <ul ref={wheel} tabIndex={0} aria-label={tr(texts.name)} className="zorbo-cards-wheel">
            {cards.map((card) => (
              <li key={card.id}>
                <CatalogCard card={card} reachedLevel={levels && Math.min(levels[card.id]!, card.max)} />
              </li>
            ))}
          </ul>
        )}
        <p className="zorbo-cards-hint">{tr(levels ? texts.finalLevels : texts.allLevels)}</p>
      </div>
    </GamePanel>
  )
}

function listedCards(levels: CardLevels | undefined): CardDef[] {
  const listed = levels ? cardTable.filter(({ id }) => (levels[id] ?? 0) > 0) : cardTable
  return CARD_CATEGORY_ORDER.flatMap((category) => listed.filter(({ cat }) => cat === category))
}

function CatalogCard({ card, reachedLevel }: { card: CardDef; reachedLevel: number | undefined }) {
  const { tr } = useI18n()
  const pixel = usePixelArtMode()
  const Icon = pixel ? CardPixelIcon : CardVectorIcon
  const dots = Array.from({ length: card.max }, (_, index) => index)
  const filled = reachedLevel ?? card.max
  return (
    <article className="zorbo-catalog-card" style={coloursOf(card.cat)}>
      <span className="zorbo-catalog-icon">
        <Icon card={card} size={48} />
      </span>
      <div className="min-w-0 flex-1">
        <h3>{tr(card.name)}</h3>
        <p className="zorbo-catalog-category">{tr(cardCategories[card.cat].name)}</p>
        {(reachedLevel ? [reachedLevel - 1] : dots).map((level) => {
          const drawback = cardDrawbackText(card, level)
          return (
            <p key={level}>
              {card.max > 1 && (
                <b>
                  {tr(texts.level)} {level + 1} ·{' '}
                </b>
              )}
              {tr(cardDescText(card, level))}
              {drawback && <small>− {tr(drawback)}</small>}
            </p>
          )
        })}
      </div>
      <span role="img" aria-label={`${filled}/${card.max}`} className="zorbo-catalog-dots">
        {dots.map((dot) => (
          <i key={dot} data-filled={dot < filled} />
        ))}
      </span>
    </article>
  )
}

function coloursOf(category: CardCategory): CSSProperties {
  const { L, M, D } = cardCategories[category]
  return { '--tint': `${L}33`, '--main': M, '--deep': D } as CSSProperties
}
