import { Dices, Lock, LockOpen } from 'lucide-react'
import { type CSSProperties, Fragment, type KeyboardEvent, useEffect, useRef } from 'react'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { useModal } from '#game/kit/useModal.ts'
import { type CardDef, type CardLevels, cardCategories } from '#game/model/cards/cards.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { DraftCard } from './DraftCard.tsx'
import { useDraftTimer } from './useDraftTimer.ts'

const texts = {
  pick: trilingual('Escolha uma carta', 'Pick a card', 'Elige una carta'),
  pickOpening: trilingual('Escolha sua carta inicial', 'Pick your opening card', 'Elige tu carta inicial'),
  opening: trilingual('Sua carta inicial', 'Your opening card', 'Tu carta inicial'),
  grimoire: trilingual(
    'Grimório: escolha qualquer carta',
    'Grimoire: pick any card',
    'Grimorio: elige cualquier carta',
  ),
  card: trilingual('carta', 'card', 'carta'),
  of: trilingual('de', 'of', 'de'),
  time: trilingual('Tempo', 'Time', 'Tiempo'),
  lock: trilingual('Travar', 'Lock', 'Fijar'),
  locked: trilingual('Travada', 'Locked', 'Fijada'),
  reroll: trilingual('Trocar cartas', 'Reroll', 'Cambiar cartas'),
  tooDear: trilingual('sem cenouras', 'not enough', 'sin zanahorias'),
}

/** The timer turns red when this many seconds are left. */
const alarmSeconds = 5

interface CardDraftDialogProps {
  /** Whether every card is offered, sorted by category. */
  grimoire?: boolean
  offer: readonly CardDef[]
  /** The levels of the cards that the player already has. */
  levels: CardLevels
  rerolls: number
  rerollCost?: number
  /** The run's carrots, which pay for rerolls. */
  coins?: number
  onPick: (cardId: string) => void
  onReroll: () => void
  pixel?: boolean
  /** The locked card, which rerolls keep. */
  locked?: string | null
  onLock?: (cardId: string | null) => void
  /** In seconds. When the time is up, the game picks a card. 0 means no limit. */
  timeLimit?: number
  /** How many opening picks are left, and their total number. Null for cards offered during the climb. */
  opening?: { left: number; total: number } | null
}

/** Offers cards to pick from, before or during a Roguelike climb. */
export function CardDraftDialog({
  grimoire = false,
  offer,
  levels,
  rerolls,
  rerollCost = 0,
  coins = Infinity,
  onPick,
  onReroll,
  pixel = true,
  locked = null,
  onLock,
  timeLimit = 0,
  opening = null,
}: CardDraftDialogProps) {
  const { tr } = useI18n()
  // Escape doesn't close the dialog, because a card has to be picked.
  const dialog = useModal<HTMLDivElement>(undefined)
  const list = useRef<HTMLUListElement>(null)
  const left = useDraftTimer(timeLimit, () => {
    const card = offer.find(({ id }) => id === locked) ?? offer[Math.floor(Math.random() * offer.length)]
    if (card) onPick(card.id)
  })
  // The focused button disappears with the old offer, so the first new card takes the focus.
  const first = offer[0]
  useEffect(() => {
    if (first) list.current?.querySelector<HTMLElement>('.zorbo-card')?.focus({ preventScroll: true })
  }, [first])

  const mayLock = onLock !== undefined && !grimoire
  const heading = opening ? texts.opening : grimoire ? texts.grimoire : texts.pick
  return (
    <div
      ref={dialog}
      role="dialog"
      aria-modal="true"
      tabIndex={-1}
      aria-label={tr(opening ? texts.pickOpening : texts.pick)}
      className={`zorbo-draft ${grimoire ? 'zorbo-grimoire' : ''}`}
    >
      <header>
        {timeLimit > 0 && (
          <p role="timer" aria-live="off" data-alarm={left <= alarmSeconds} className="zorbo-draft-timer">
            {tr(texts.time)} 0:{String(left).padStart(2, '0')}
          </p>
        )}
        <h2>{tr(heading)}</h2>
        {opening && opening.total > 1 && (
          <p>
            {tr(texts.card)} {opening.left} {tr(texts.of)} {opening.total}
          </p>
        )}
      </header>
      <ul
        ref={list}
        data-quick-presses="all"
        style={{ '--draft-count': offer.length } as CSSProperties}
        onKeyDown={moveFocus}
      >
        {offer.map((card, index) => {
          const category = cardCategories[card.cat]
          const isLocked = card.id === locked
          return (
            <Fragment key={card.id}>
              {grimoire && card.cat !== offer[index - 1]?.cat && (
                <li className="zorbo-draft-category" style={{ color: category.L }}>
                  {tr(category.name)}
                </li>
              )}
              <li className="zorbo-draft-place">
                <DraftCard
                  card={card}
                  level={levels[card.id] ?? 0}
                  pixel={pixel}
                  onPick={() => onPick(card.id)}
                />
                {mayLock && (
                  <LockButton
                    isLocked={isLocked}
                    colour={category.M}
                    onClick={() => onLock(isLocked ? null : card.id)}
                  />
                )}
              </li>
            </Fragment>
          )
        })}
      </ul>
      {rerolls > 0 && (
        <RerollButton
          left={rerolls}
          cost={rerollCost}
          isTooExpensive={coins < rerollCost}
          onClick={onReroll}
        />
      )}
    </div>
  )
}

interface LockButtonProps {
  isLocked: boolean
  /** The colour of the card's category. */
  colour: string
  onClick: () => void
}

function LockButton({ isLocked, colour, onClick }: LockButtonProps) {
  const { tr } = useI18n()
  const Icon = isLocked ? Lock : LockOpen
  return (
    <button
      type="button"
      aria-pressed={isLocked}
      className="zorbo-lock"
      style={isLocked ? { background: colour } : undefined}
      onClick={onClick}
    >
      <Icon aria-hidden size={14} />
      {tr(isLocked ? texts.locked : texts.lock)}
    </button>
  )
}

interface RerollButtonProps {
  left: number
  /** In carrots; 0 before the climb. */
  cost: number
  isTooExpensive: boolean
  onClick: () => void
}

function RerollButton({ left, cost, isTooExpensive, onClick }: RerollButtonProps) {
  const { tr } = useI18n()
  return (
    <button type="button" className="zorbo-reroll" disabled={isTooExpensive} onClick={onClick}>
      <Dices aria-hidden size={18} />
      {tr(texts.reroll)} ({left})
      {cost > 0 && (
        <>
          <CurrencyIcon id="carrot" size={18} />
          {cost}
          {isTooExpensive && <small>{tr(texts.tooDear)}</small>}
        </>
      )}
    </button>
  )
}

const steps: Readonly<Record<string, number>> = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 }

/** Moves the focus from card to card with the arrow keys. A key that is still held down from steering is ignored. */
function moveFocus(event: KeyboardEvent<HTMLElement>): void {
  const step = steps[event.key]
  if (!step || event.repeat) return
  const cards = [...event.currentTarget.querySelectorAll<HTMLElement>('.zorbo-card')]
  const place = cards.indexOf(document.activeElement as HTMLElement)
  cards.at((place + step) % cards.length)?.focus()
  event.preventDefault()
}
