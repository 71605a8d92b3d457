/*
 * Draws the cards a player holds, either as a scrolling strip or as wrapped chips with level
 * numbers. Both leave out treasures and cards at level 0, and render nothing if no card is left.
 * The strip measures its list after every render, and the resulting flags decide both the scroll
 * hints and whether pointer moves are kept from elements further up.
 */
import { type PointerEvent, useLayoutEffect, useRef, useState } from 'react'
import { CardPixelIcon } from '#game/kit/icons/CardPixelIcon.tsx'
import { CardVectorIcon } from '#game/kit/icons/CardVectorIcon.tsx'
import {
  type CardDef,
  type CardLevels,
  cardCategories,
  cardIconPalette,
  cardTable,
  findCard,
} from '#game/model/cards/cards.ts'

/** Treasure cards. They are used up as soon as they are picked, so the list of owned cards leaves them out. */
export const STRIP_EXCLUDED_CARDS: readonly string[] = cardTable.flatMap(({ id, treasure }) =>
  treasure ? [id] : [],
)

/** The current run's cards, in the order they were picked. */
export function OwnedCardsStrip({
  levels,
  pixel,
  order,
}: {
  levels: CardLevels
  pixel: boolean
  order: readonly string[]
}) {
  // Has to run before the early return below, because React needs the same hooks on every render.
  // Without cards, the ref stays null and the hook measures nothing.
  const { list, up, down } = useScrollHints()
  // `findCard` gives undefined for an id without a card, which the filter below removes.
  const picked = order.length > 0 ? order.map(findCard) : cardTable
  const cards = picked.filter((card): card is CardDef => {
    return card !== undefined && (levels[card.id] ?? 0) > 0 && !STRIP_EXCLUDED_CARDS.includes(card.id)
  })
  if (cards.length === 0) return null

  const overflows = up || down
  // Lets the mouse scroll a long list without steering the hero.
  const keepFromSteering = (event: PointerEvent) => overflows && event.stopPropagation()
  return (
    <div data-overflow={overflows} className="zorbo-owned" onPointerMove={keepFromSteering}>
      {up && <span aria-hidden="true" className="zorbo-owned-tip" />}
      <ul ref={list} data-zorbo-noscrollbar="">
        {cards.map((card) => (
          <OwnedCard key={card.id} card={card} level={levels[card.id]!} pixel={pixel} />
        ))}
      </ul>
      {down && <span aria-hidden="true" className="zorbo-owned-tip zorbo-owned-tip-down" />}
    </div>
  )
}

function OwnedCard({ card, level, pixel }: { card: CardDef; level: number; pixel: boolean }) {
  const { L, M } = cardCategories[card.cat]
  // At the card's maximum, the fill changes and the pips turn white. At most three pips are drawn,
  // so level 5 shows three.
  const isComplete = level >= card.max
  const Icon = pixel ? CardPixelIcon : CardVectorIcon
  return (
    <li title={card.name.pt} style={{ borderColor: L, background: isComplete ? M : '#07060d' }}>
      <span className="zorbo-pips">
        {Array.from({ length: Math.min(3, level) }, (_, pip) => (
          <i key={pip} style={{ background: isComplete ? '#fff' : L }} />
        ))}
      </span>
      <Icon card={card} size={24} />
    </li>
  )
}

/** Returns a ref for the list, and whether it can be scrolled `up` and `down`. */
function useScrollHints() {
  const list = useRef<HTMLUListElement>(null)
  const [hints, setHints] = useState({ up: false, down: false })
  // Has no dependency array on purpose: another card can make the content longer without resizing
  // the list or scrolling it, so neither the observer nor the listener would notice.
  useLayoutEffect(() => {
    const element = list.current
    if (!element) return
    const updateHints = () => {
      const { scrollTop, clientHeight, scrollHeight } = element
      const up = scrollTop > 2
      // Leaves 2 px of tolerance at both ends. With a height of 200 and a content height of 300,
      // the downward hint disappears at a `scrollTop` of 98, since 298 < 298 is false.
      const down = scrollTop + clientHeight < scrollHeight - 2
      // Keeps the old object if nothing changed, so that React can skip the render. A new object
      // every time would render again, run this effect again, and never end.
      setHints((known) => (known.up === up && known.down === down ? known : { up, down }))
    }
    const observer = new ResizeObserver(updateHints)
    observer.observe(element)
    element.addEventListener('scroll', updateHints, { passive: true })
    updateHints()
    // Runs before the effect's next run as well as on unmount, so there is never more than one
    // observer and one listener.
    return () => {
      observer.disconnect()
      element.removeEventListener('scroll', updateHints)
    }
  })
  return { list, ...hints }
}

/** The cards that the player had at the end of a run. */
export function OwnedCardChips({ levels, pixel = true }: { levels: CardLevels; pixel?: boolean }) {
  const cards = cardTable.filter(({ id, treasure }) => !treasure && (levels[id] ?? 0) > 0)
  if (cards.length === 0) return null
  const { W, K } = cardIconPalette
  return (
    <ul className="flex flex-wrap justify-center gap-2 pb-1.5">
      {cards.map((card) => {
        const { L, D } = cardCategories[card.cat]
        const Icon = pixel ? CardPixelIcon : CardVectorIcon
        return (
          <li
            key={card.id}
            title={card.name.pt}
            className={`relative grid size-8.5 place-items-center ${pixel ? 'rounded-sm' : 'rounded-lg'}`}
            style={{ background: pixel ? D : `linear-gradient(135deg, ${L}, ${D})` }}
          >
            <Icon card={card} size={pixel ? 28 : 26} />
            <b
              className="absolute -right-1.5 -bottom-1.5 min-w-4 rounded-sm px-1 text-center text-[0.6875rem] leading-4"
              style={{ color: W, background: K }}
            >
              {levels[card.id]}
            </b>
          </li>
        )
      })}
    </ul>
  )
}
